#pragma once
// Why the game server refuses a command. The table errmsg has the messages for the player.

#include "engine/core/enum.hpp"

// clang-format off
ENUM(ErrCode, int,
    ok = 0,
    err_unknownn = 1001, err_innerfault = 1002, err_db = 1003, err_mem = 1004, err_assert = 1005, err_illegal = 1011,
    err_signo = 1012, err_outtime = 1021, err_retry = 1024, clientversionlow_err = 1031, clientnewversion_msg = 1032,
    clientPrintMsg_Halt = 1033, ope_err = 1210, cmd_err = 1211, paras_err = 1212, parasnotenough_msg = 1213,
    sensword_msg = 1234, err_server_maintaining = 1301, err_server_updating = 1302, err_anotherlogin = 1303,
    function_notopen_msg = 1801, err_method_notimplement = 1802, err_method_obsoleted = 1803, err_const_no = 1825,
    notenough_gold_msg = 3014, notenough_cash_msg = 3015, notenough_friendshippoint = 3016, user_reward_typeno = 3031,
    notenough_honour = 3032, notenought_yuanbao = 3040, notenough_tili = 3046, notenough_spar = 3047,
    notenough_resPoint = 3048, notenough_item = 3049,
    user_login_err = 3101, user_no_err = 3102, user_data_broken_err = 3103, user_contigiftno_msg = 3104,
    user_contigiftfalse_msg = 3105, user_settutorialscompletedfail_err = 3106, user_levelnotenough_msg = 3107,
    user_interact_no_err = 3108, user_zoneinfo_no_err = 3109, user_nicknameexist = 3110,
    gate_NoUserGateInfo = 3201, gate_GateNoUnlock = 3202, gate_GatePriceHasReceive = 3203, gate_NoSweep = 3204,
    gate_SweepMaxNum_limit = 3205, tower_timeNo = 3210, tower_refreshNo = 3211, tower_rewardNo = 3212,
    tower_layerNum = 3213, rankReward_HasReceive = 3214,
    user_store_NoEquip = 3301, user_store_NoItem = 3302, user_store_GemCanotSet = 3303,
    user_store_NoExistGemReplace = 3304, user_store_SameGemCanotEquip = 3305, user_store_GemCanotCompose = 3306,
    user_store_NotExistGem = 3307, user_store_XilianStoneNoEnough = 3308, user_store_NoFindPredicate = 3309,
    user_shop_NotRepeatBuy = 3401, user_shop_LimitNum = 3402, user_shop_activeExpire = 3403,
    user_shop_FreeNumLimit = 3404, user_shop_buyTiliNumLimit = 3405, user_shop_GuanggaoGetTiliNumLimit = 3406,
    user_shop_GuanggaoFreeNumLimit = 3407, user_shop_DownTsLimit = 3408,
    active_hasgetted = 3501, active_day7_expired = 3502,
    task_NoExist = 3601, task_CanotPriceReviced = 3602, task_PriceRepeatReviced = 3603,
    email_wrongid = 3701, email_not_found = 3702, email_no_appendix = 3703, email_appendix_drawed = 3704,
    pay_firstpayno_err = 8801, pay_firstpaygetted = 8802, pay_systembusy_err = 8803, pay_vipnewerno = 8804,
    pay_m_amtzero_err = 8805, pay_price_err = 8806, pay_m_type_err = 8807, pay_shopItem_cosnt_goods_err = 8808,
    pay_refresh_times = 8809, pay_secretshop_buytimes = 8810, pay_secretshop_noitem_err = 8811, pay_order_no = 8812,
    pay_order_paystatus = 8813, pay_order_drawed = 8814, pay_order_uid = 8815,
    pay_secretshopt_freeRefresh_Time = 8816, pay_order_product_id = 8817, pay_fail = 8818, pay_repeatbuy = 8819,

    // Set by the client itself when no valid reply comes.
    exchange_failed = 303, http_status = 408);
// clang-format on

// True where the server may have done the command all the same: its reply was lost, the game was closed before it came,
// or the server was restarted since.
inline bool mayHaveRun(int refusal) {
    return !refusal || refusal == int(ErrCode::exchange_failed) || refusal == int(ErrCode::http_status) ||
           refusal == int(ErrCode::err_anotherlogin);
}

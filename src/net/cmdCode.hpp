#pragma once
// The numbers of the game server's commands, by feature. The proxies show which ones the client sends, and how.

#include "engine/core/enum.hpp"

// clang-format off
ENUM(CmdCode, int,
    user_getzonelist = 6000, user_loginuserinfo = 6001, user_gameconstinfo = 6002, user_registerNewRole = 6003,
    user_setAnimation = 6004, user_replaceHeadImg = 6005, user_delUserUid = 6006, user_removeNewHeadImgTip = 6007,
    user_readAnnouncement = 6008, user_clearFunUnlockInfo = 6009, user_setNewNickname = 6010,
    user_completeNewbieGuide = 6011, user_clearGuideInfo = 6012,
    active_day7_drawreward = 6101, active_drawPackageByCode = 6102, active_lottery_Tree = 6103,
    active_lottery_Tree_cashExchange = 6104, active_lotteryNumBox_RewardReceived = 6105,
    active_LotteryExchangeItem = 6106, active_day7_accumulateDrawreward = 6107, cmd_active_limitTsBuy = 6108,
    cmd_active_battlePassDrawReward = 6109, active_day7_drawreward_newPlayer = 6110,
    active_getTodayOnlineInfos = 6111, active_draw_onlinegift = 6112, active_YanBaoBuyItemActive_drawReward = 6113,
    active_FlipCardLottery_DrawCardReward = 6114, active_FlipCardLottery_BuyTickets = 6115,
    active_FlipCardLottery_DrawGrandReward = 6116, active_FlipCardLottery_DrawAccumulateReward = 6117,
    active_FlipCardLottery_Exchange = 6118,
    task_getInfo = 6201, task_getReward = 6202, cmd_task_receiveActiveTaskReward = 6204,
    cmd_task_receiveActivePointBoxReward = 6205, cmd_task_prizesAllreceived = 6206, cmd_task_lookGuangGao = 6207,
    store_put = 6401, store_gemSet = 6402, store_gemRemove = 6403, store_equipUpgrade = 6404,
    store_equipUpgrade_MaxLv = 6405, store_gemCompose = 6406, store_comsumeTili = 6407, store_switchEquipPag = 6408,
    store_gemLockState = 6409, store_equip_removeEquipUpgradeTip = 6410, store_equip_removeNewGemTip = 6411,
    store_allEquipUpgrade = 6412, store_gemXiLian = 6413, store_equiped = 6414, store_remove_equip = 6415,
    store_equip_gemSlotBuy = 6416, store_equip_compose = 6417, store_equip_OnekeyCompose = 6418,
    store_equip_downGradingLevel = 6419, store_equip_downGradingQual = 6420, store_pet_removeNewTip = 6421,
    store_pet_changeFightPosition = 6422, store_pet_selectShowPet = 6423, store_pet_levelUpgrade = 6424,
    store_pet_compose = 6425, store_pet_OnekeyCompose = 6426, store_pet_downGradingLevel = 6427,
    store_pet_downGradingQual = 6428, store_pet_breedEgg = 6429, store_pet_fastBreedEgg = 6430,
    store_pet_receiveBreedPet = 6431, store_pet_unlockBreedLocation = 6432, store_pet_areaLevelUpgrade = 6433,
    store_pet_replaceDispatchPet = 6434, store_pet_removeDispatchPet = 6435, store_pet_receiveReward = 6436,
    store_pet_dispatchPet = 6437, store_pet_resetDispatchPet = 6438, store_pet_removeFightPosition = 6439,
    shop_BuyGift = 6501, shop_BuyTili = 6502, shop_GateGift_ShowGateId = 6503,
    hero_switch = 6601, hero_unlock = 6602, hero_strengthenStar = 6603, hero_resetUnlockHero = 6604,
    cmd_mail_getmaillist = 6701, cmd_mail_readmail = 6702, cmd_mail_DrawReward = 6703, cmd_mail_DrawAllRewards = 6704,
    cmd_mail_delMailReaded = 6705, cmd_mail_notReadMailNum = 6706, cmd_mail_SendTestItems = 6707,
    fight_settle = 6801, fight_passGateTsPrizeReceive = 6802, fight_selectGate = 6803,
    fight_gateChallengeRewards = 6804, fihgt_ReliveCost = 6805, fight_plotSav = 6806, fight_sweep = 6807,
    fight_startFight = 6808, fight_tower_RefreshSkills = 6809, fight_tower_ChangeTowerGateSkillLock = 6810,
    fight_rankInfo = 6811, fight_rank_uidEquipInfo = 6812, fight_rank_GetMainGateRankRewardInfo = 6813,
    fight_rank_GetFightPowerRankRewardInfo = 6814, fight_rank_ReceiveRankReward_MainGate = 6815,
    fight_rank_ReceiveRankReward_FightPower = 6816, fight_rank_IsExistRankReward = 6817, fight_evolveUnlock = 6818,
    fight_MainTZPass = 6819, fight_MainTZGetReward = 6820, fight_ResetChallange_RedMask = 6821,
    fight_SkillLock = 6822, fight_BuySkillLockerCount = 6823, fight_rank_ReceiveRankReward = 6824,
    fight_PvP_GetPlayerData = 6825, fight_WorldBoss_rankInfo = 6826, fight_WorldBoss_getRankDamageVal = 6827,
    fight_WorldBoss_getSelfRank = 6828, fight_WorldBoss_ClaimRewards = 6829, fight_WorldBoss_settle = 6830,
    cmd_sysemHeartbeat = 6901, cmd_systemMessage = 6902,
    pay_getfirstpaygift = 8802, pay_resetFirstRechargeUI_OpenTip = 8803, pay_accumulateRechargeRewardReceived = 8804,
    mpay_CheckOrder = 8811, mpay_DeliverGoods = 8813, pay_buyDay7_Sign_High = 8816);
// clang-format on

// Commands of the sign-in itself. All others are sent for the player who is signed in.
constexpr bool signsIn(CmdCode command) {
    return command == CmdCode::user_getzonelist || command == CmdCode::user_loginuserinfo;
}
// Commands that may be executed twice, since they only ask or report that the player is there.
constexpr bool mayRepeat(CmdCode command) {
    return signsIn(command) || command == CmdCode::cmd_sysemHeartbeat || command == CmdCode::cmd_systemMessage;
}

#pragma once
#include "engine/core/record.hpp"

// Progress and claims of every feature. Times are Unix seconds of the server's clock. A list of claims holds an id as
// many times as it was claimed.
struct Info_PrivateState {
    RECORD(Info_PrivateState);
    using Ints = std::vector<int>;
    using Texts = std::vector<std::string>;

    // Shop
    FIELD(Ints, gateGiftReceived);
    FIELD(Ints, dailyShopReceived);
    FIELD(Ints, dailyShopRandItems);  // what it sells today
    FIELD(Ints, goldShopReceived);
    FIELD(Ints, cashShopReceived);  // packs bought so far: the first time one gives double

    // Seven-day sign-in
    FIELD(Ints, LoginDays);  // 1, 2 … up to today's sign-in day
    FIELD(Ints, day7_drawed);
    FIELD(int, day7_accumulate);
    FIELD(int, day7_accumulate_loopNum, 1);
    FIELD(Ints, day7_accumulateDrawed);  // by their number of days

    FIELD(int64_t, lastFreeGetTs_ShopBoxCommon);  // last free draw of box 1
    FIELD(int64_t, lastFreeGetTs_ShopBoxBright);  // of box 2
    FIELD(int, buyNum_ShopBoxCommon);             // draws of box 1
    FIELD(int, buyNum_ShopBoxBright);
    FIELD(int, dailyShop_GuangGaoNum);  // adverts (GuangGao) watched today
    FIELD(int64_t, dailyShop_GuangGaoTs);
    FIELD(int64_t, goldShop_CoolDownTs_1);
    FIELD(int, goldShop_GuangGaoNum);
    FIELD(int64_t, goldShop_CoolDownTs_2);
    FIELD(int64_t, goldShop_CoolDownTs_3);
    FIELD(int64_t, monthCardShop_ts);   // bought at; 0 or less: the player has none
    FIELD(int64_t, honourCardShop_ts);  // the same; this card raises the stamina that time restores
    FIELD(int, guanggaoGetTiliNum);
    FIELD(int, buyTiliNum);
    FIELD(int64_t, guanggaoGetTili_ts);

    FIELD(Ints, rankReward_drawed_MainGate);
    FIELD(Ints, rankReward_drawed_fightPower);
    FIELD(Ints, announcement_drawed);  // read ones
    FIELD(int, redTip_Mail);
    FIELD(int, redTip_RewardMainGateRank);
    FIELD(int, redTip_RewardFightPowerRank);

    FIELD(Ints, funUnlockRecord);    // unlocked functions that no pop-up has announced yet
    FIELD(Ints, skillUnlockRecord);  // the same for skills
    FIELD(int, skillLockerNumber);   // places to seal a skill
    FIELD(Ints, skillReLocked);      // sealed kinds
    FIELD(int, oldLevel);            // before the level-ups that no pop-up has shown yet; 0 without any
    FIELD(int, upLevel);
    FIELD(int, challange_RedMask);  // 1: the red dot was dismissed

    FIELD(int, firstRecharge_receiveTag);  // days of the first top-up that can be claimed
    FIELD(Ints, firstRechargeRewardRecord);
    FIELD(Texts, HistoryNames);  // one for each rename; their number sets the next price
    FIELD(int64_t, lastRenameTs);
    FIELD(Ints, accumulateRechargeRewardRecord);  // by their amount
    FIELD(int, firstRechargeUI_OpenTip);          // 1: its window opens by itself

    // Lucky wheel
    FIELD(int, lotteryNum);
    FIELD(int, lotteryNum_free);              // today
    FIELD(int, activity_lottery_guanggaoTs);  // unused
    FIELD(int, lottery_qualGem_4);            // 1: the player has drawn a gem of quality 4 or more
    FIELD(Ints, lotteryNumRewardReceived);
    FIELD(Ints, lotteryExchange);

    FIELD(Ints, funUnlockRecord_2);        // unlocked functions
    FIELD(Ints, funUnlockRecord_3);        // guides that are due
    FIELD(int, shop_gateGift_showGateId);  // 0 none
    FIELD(Ints, limitTsBuy_RandIds);       // what the limited-time shop sells today
    FIELD(Ints, limitTsBuy_RewardRecord);
    FIELD(int64_t, nextDayLogin);  // next daily reset

    // Season passes: claims are "pass-1-typeId" of the free tier and "pass-2-typeId" of the paid one
    FIELD(Texts, battlePassRewardReceived);
    FIELD(int64_t, battlePass_gate_cost_ts);         // pass 11 bought at, 0 never
    FIELD(int64_t, battlePass_activePoint_cost_ts);  // pass 9
    FIELD(int64_t, battlePass_tili_cost_ts);         // pass 10
    FIELD(int64_t, battlePass_activePoint_refersh_ts);
    FIELD(int64_t, battlePass_tili_refersh_ts);
    FIELD(int, battlePass_taskPoint);
    FIELD(int, battlePass_tili);  // stamina spent

    // Sign-in of new players, ten days long
    FIELD(Ints, day7_drawed_newPlayer);
    FIELD(int64_t, day7_drawed_newPlayer_startTs);  // below 1: not begun
    FIELD(Ints, day7_drawed_newPlayer_LoginDays);

    FIELD(int, buyNum_ShopBoxCommon_equip);
    FIELD(int, buyNum_ShopBoxBright_equip);
    FIELD(int64_t, lastFreeGetTs_ShopBoxCommon_equip);  // box 3
    FIELD(int64_t, lastFreeGetTs_ShopBoxBright_equip);  // box 4
    FIELD(int64_t, onlineGiftts);                       // seconds spent online
    FIELD(Ints, onlineGiftIDs);
    FIELD(Ints, YuanbaoBuy_RewardRecord);
    FIELD(int64_t, YuanbaoBuy_RefershTs);  // unused

    // Flip cards
    FIELD(Texts, flipCard_RewardRecord);    // "id-item-count"
    FIELD(Ints, flipCard_randGrandReward);  // of this turn, by place
    FIELD(int, flipCardNum_all);
    FIELD(int, flipCardNum_daily);
    FIELD(int, flipCardLottery_endTs);  // unused
    FIELD(Ints, flipCardLottery_AccumulateReward);
    FIELD(Ints, flipCardLottery_exchange);
    FIELD(int, flipCardNum_turnNum);
    FIELD(Ints, worldBoss_received);
};

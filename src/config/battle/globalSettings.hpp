#pragma once
#include "foundation/listTexts.hpp"

// The first record of game-wide constants. "Cash" is the premium currency.
struct sm_globalsettings {
    RECORD(sm_globalsettings);
    FIELD(Text, key);               // unused
    FIELD(Text, equipLeveUpTuzhi);  // unused
    // Groups of qualities, "q,q,…;q,…": a downgrade falls back to the first of its group.
    FIELD(Groups, equipQualUnlockSkillId);
    FIELD(Pairs, equipQualAdd);                 // quality,n;…: a compose material's name is followed by "+n"
    FIELD(Ints, ClosedMapSmallBoxFreq);         // wood boxes on a closed map: every s seconds 1 to n of them, "s,n"
    FIELD(int, Game_MaxPlayerLevel);            // unused
    FIELD(Ints, OpenMapSmallBoxFreq);           // the same on an open map
    FIELD(int, Item_Packet_MaxNum);             // unused
    FIELD(int, tili_RecoverrMax);               // stamina that time alone restores at most
    FIELD(Text, FirstRechargePrice);            // unused
    FIELD(Text, EquipFallQualCommonItem);       // unused
    FIELD(Text, clientVer);                     // unused
    FIELD(int, Game_Pay_Open);                  // unused
    FIELD(int, updatingBeginTs);                // unused
    FIELD(int, updatingEndTs);                  // unused
    FIELD(int, tili_RecoverTS);                 // seconds for one point of stamina, 0 restores none
    FIELD(int, GetSuperSkillProbability);       // below 0: a skill box doesn't prefer super forms
    FIELD(Text, EquipComposeCostGold);          // unused
    FIELD(Text, DailyShopRefreshCostGold);      // unused
    FIELD(Labels, GemQualName);                 // quality:name;… read by position, from quality 1
    FIELD(Labels, XILianGemlNeedXILianStone);   // quality:item,count;… that refining a gem costs
    FIELD(Text, BuyTili_DailyMaxNum);           // one number
    FIELD(Text, GuanggaoGetTili);               // stamina for one advert, one number
    FIELD(Text, GuanggaoGetTili_DailyMaxNum);   // one number
    FIELD(Ints, BuyTiliCost);                   // cash,stamina
    FIELD(int, sweepMaxNum);                    // sweeps a day without an advert
    FIELD(int, sweep_cost_tili);                // stamina for one sweep
    FIELD(Text, Init_Packet_Items);             // unused
    FIELD(int, tower_daily_chanceNum);          // tower attempts a day
    FIELD(int, tower_daily_refreshChanceNum);   // free refreshes of the tower's skill offer a day
    FIELD(Chances, tower_refreshCost);          // of further ones, "type:amount": 1 gold, 2 cash
    FIELD(float, fightPower_MulHp);             // weight of hit points in fight power
    FIELD(int, FirstGateId);                    // the tutorial gate
    FIELD(int, Rank_MainGateIndex_ShowRank);    // rows shown
    FIELD(int, Rank_MainGateIndex_OnListRank);  // unused
    FIELD(int, Rank_FightPower_ShowRank);       // rows shown
    FIELD(int, Rank_FightPower_OnListRank);     // unused
    FIELD(Text, Rank_MainGateIndex_Explain);
    FIELD(Text, Rank_FightPower_Explain);
    FIELD(int, Init_Player_gold);                 // a new player's
    FIELD(int, Init_Player_cash);                 // a new player's
    FIELD(Ints, Relive_cost);                     // cash for the first, second, … revive of one fight
    FIELD(int, tili_RecoverrMax_Add_HonourCard);  // added to tili_RecoverrMax by the honour card
    FIELD(int, CreateUserGame_defaultHeroId);     // a new player's
    FIELD(int, skillRefreshNum_Limit);            // free refreshes of the level-up choice in one fight
    FIELD(int, skillRefreshNum_Limit_Guanggao);   // further ones for an advert each
    FIELD(int, FirstMainTaskId);                  // unused
    FIELD(int, Skill_LockBtn_EnableCount);        // unlocked skills needed before skills can be sealed
    FIELD(Chances, Skill_LockBtn_BuyCount_Cost);  // seal points for sale, "count:cash,…": the step up to that count
    FIELD(int, Skill_LockBtn_InitCount);          // unused
    FIELD(Text, FirstRechargeDesc);
    FIELD(Ints, Rename_Cost);                      // cash for the first, second, … rename; the last price stays
    FIELD(int, Rename_Cooldown);                   // seconds
    FIELD(Pairs, activity_lottery_tree_one_cost);  // item,count for one draw of the lucky wheel
    FIELD(Pairs, activity_lottery_tree_ten_cost);  // and for ten
    FIELD(int, activity_lottery_oneCost_cash);     // for each draw item that is missing
    FIELD(int, activity_lottery_allNum);           // draws in all
    FIELD(int, TowerGateId);
    FIELD(int, activity_limitTsBuy_giftTypeNum);  // unused
    FIELD(int, MailData_RemainSeconds);           // unused
    FIELD(Labels, equipQualName);                 // quality:name;… for the first quality of each band
    FIELD(Ints, equipQual_NotDownGrading);        // qualities that can't be downgraded
    FIELD(float, fightPower_MulAtk);              // weight of attack in fight power
};

#pragma once
#include "foundation/listTexts.hpp"

// The second record of game-wide constants, beside sm_globalsettings.
struct sm_glc2 {
    RECORD(sm_glc2);
    FIELD(int, activity_lottery_FreeNum);              // draws of the lucky wheel that are free
    FIELD(float, fightPower_bitHitParas);              // weight of heavy hits in fight power
    FIELD(int, activity_lottery_GuanggaoNum);          // unused
    FIELD(int, activity_lottery_GuanggaoDownTs);       // unused
    FIELD(int, guide_equipLevel_triggerGateId);        // unused
    FIELD(int, guide_equipLevel_triggerGateBoxIndex);  // unused
    FIELD(Ints, guide_skillids);                // "id,id,…" offered first, one a level-up, in a player's first fight
    FIELD(int, HideGateId);                     // unused
    FIELD(Pairs, FlipCardLottery_CardRewards);  // item,count;… below the cards of each turn, shuffled; the server's
    FIELD(int, FlipCardLottery_ResetNum);       // grand rewards unlocked that end a turn
    FIELD(int, FlipCardLotteryNum_Daily);       // flips a day
    FIELD(int, FlipCardLottery_Yuanbao_BuyOneTickets);   // cash for one ticket
    FIELD(int, FlipCardLottery_BuyTickets_MaxNumLimit);  // unused
    FIELD(Text, FlipCardLotteryTask);                    // unused
    FIELD(int, WorldBoss_RankShow);                      // ranks shown
    FIELD(int, WorldBoss_RankStatistics);                // unused
    FIELD(int, WorldBoss_RankRewardStatistics);          // unused
    FIELD(int, Pet_MainShowPetList);                     // unused
    FIELD(Pairs, Pet_BreedLocationUnlockInfo);           // slot,cash;… 0 is free
    FIELD(Pairs, Pet_ExploreArea_UnlockInfo);            // area,gate;… the gate to pass, one entry for every area
};

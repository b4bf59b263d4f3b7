#pragma once
// What the lobby opens to the player step by step. Tables and replies carry the numbers, so they never change. They
// stand apart from the other kinds since a new one shouldn't build the whole game again.
#include "engine/core/enum.hpp"

ENUM(E_FunUnlockType, int, None = 0,
     SheZhi = 1,  // settings
     Announcement = 2, Mail = 3, Rank = 4, ActiveTask = 5, Happy_7Day = 6, GateBox = 7, SweepBotton = 8,
     FightBotton = 9, Gold_Buy = 10, Cash_Buy = 11, Tili_Buy = 12, Shop = 13, Equip = 14, Challange = 15,
     Qiling = 16,  // evolve
     FirstRecharge = 17,
     YaoWuChongXian = 18,  // the tower: the demon mist returns
     Experience = 19, Lottery = 20, Day7_Sign_NewPlayer = 21, OnlineInfos = 22,
     YuanBaoBuyItemInfos = 23,  // goods for cash
     FlipCardLottery = 24, WorldBoss = 25, Pet = 26)
// Tabs of the activity hub and panels of the passes.
ENUM(E_SubFunUnlockType, int, None = 0, AccumulateRecharge = 1, Day7_Sign = 2, Day7_Happy = 3, DailyTask = 4,
     WeekTask = 5, FirstRecharge = 6, Lottory = 7, LimitTsSale = 8, ActivePoint_BattlePass = 9, Tili_BattleBass = 10,
     Gate_BattleBass = 11, Day7_Sign_NewPlayer = 12, Lottory_Accumulate = 13, Lottory_Exchange = 14, OnlineInfos = 15,
     YuanBaoBuyItemInfos = 16, FlipCardLottery = 17, FlipCardLottery_task = 18, FlipCardLottery_exchange = 19,
     WorldBoss = 20)
ENUM(E_GuideTypeState, int, None = 0, Skill_Guide = 1, Qingling_Guide = 2, Shop_Guide = 3, EquipWear_Guide = 4,
     GateFight_Guide = 5, MainTaskRewardReceived_Guide = 6, EquipLvUp_Guide = 7, GateBoxReceived_Guide = 8,
     HeroChange_Guide = 9)

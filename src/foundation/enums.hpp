#pragma once
// Kinds that design tables, the server, the player's records, the fight and the windows share. Tables and replies carry
// the numbers, so they never change.
#include "engine/core/enum.hpp"

// --- Fights ---

// The first digit of a gate's id.
ENUM(E_FightModel, uint8_t, MainPlot = 1, MainChallenge = 2, WorldBoss = 7, PvP = 8, Tower = 9)

// What a bullet does when it hits.
FLAGS(EF_BulletHitType, uint8_t, None = 0, Dispear = 1, BlowUp = 2, PassThrough = 4, Repulse = 8, ReboundOnEdge = 16,
      ReboundOnEdgeOrMonster = 32, AutoLockTarget = 64)
// Reads "PassThrough,Repulse". An unknown first name makes a bullet that its first hit ends; an unknown further one is
// logged and left out.
EF_BulletHitType parseAsBulletHitType(std::string_view bullet_hitType);

// Whom a buff acts on.
FLAGS(E_BuffTagetType, int, none = 0, hero = 1, smallMonster = 2, bigMonster = 4, boss = 8, gate = 16, monster = 14)
ENUM(E_BuffEffectType, int, none = 0, invincible = 1, bleed = 2, bleed2 = 3, moderate = 4, fixation = 5, attract = 6,
     addAtk = 7, mulAtk = 8, addSpeed = 9, mulSpeed = 10, regainHP = 11, variable = 12)
// How it looks while it lasts. Mabi: paralysed; pofa: spell broken; jiansu: slowed.
ENUM(E_BuffDisplayType, int, none = 0, frozen = 1, burning = 2, bleeding = 3, attract = 4, frostbittenBleeding = 5,
     slowness = 6, stun = 7, mabi = 8, pofa = 9, jiansu = 10)
ENUM(E_MonsterDisplayEffect, int, none = 0, LeiJia = 1)  // armour of thunder

ENUM(E_SkillType, int, None = 0, Auto = 1, Passive = 2, Immediate = 3)
// Which value of a skill an effect changes.
ENUM(E_SkillEffectType, int, None = 0, BulletSpeed = 1, Bullet_num = 2, BulletSize = 3, Bullet_SustainTime = 4,
     CoolTime = 5, Damage = 6, Bullet_EjectInterval = 7, DamageTimes = 8, Repulse_Distance = 9)
// How the skills offered at a level-up can be drawn again: for free, for an advert (GuangGao), or not.
ENUM(E_SkillRefershType, int, None = 0, NoGuanggaoRefersh = 1, GuangGao = 2, NotRefersh = 3)

// --- Items, equipment, pets ---

ENUM(EnumItemType, int, Gold = 1, Cash = 2,
     Tili = 3,  // stamina
     Exp = 4, ActivePoint = 5,
     LingZhi = 6,  // a mushroom of long life
     Tuzhi = 100,  // blueprint that equipment levels cost
     Equip = 101, Pet = 102,
     YaoShi = 103,  // key
     BreedCard = 104, PetEgg = 105, Gem = 201,
     XiLianStone = 301,  // refines gems
     QiLingStone = 401,  // pays for evolve nodes
     HeroDebri = 501,    // shard of a hero
     RoleCard = 502,
     RenShenGuo = 601,  // ginseng fruit
     LingSheGuo = 602,  // spirit snake fruit
     BoxItem = 701, LotteryItem = 801, LotteryItem_FlipCard = 802, ComposeMaterial_Equip = 901,
     ComposeMaterial_Pet = 902)

// The positions of equipment, and the older ones, which have other names.
ENUM(E_EquipPositionNew, int, None = 0, Weapon = 1, Helmet = 2, Glove = 3, Breastplate = 4, Necklace = 5, Shoes = 6)
ENUM(E_EquipPosition, int, None = 0, Hat = 1, Robe = 2, Boots = 3, Weapon = 4, Ring = 5, Necklace = 6)
ENUM(E_EquipSelecType, int, Qual = 1, Position = 2, TaoZhuang = 3, Level = 4)  // TaoZhuang: set
ENUM(E_DownGradingType, int, DownGrading_Level = 1, DownGrading_Qual = 2)
ENUM(E_PetType, int, All = 0, Fo = 1, Dao = 2, Yao = 3)  // Buddha, Tao, demon

ENUM(E_AttrType, int, None = 0, Level_MaxLimit = 1, Hp = 2, Attck = 3)

// What players read.
std::string_view GetName(E_AttrType);
std::string_view GetName(E_EquipPositionNew);
std::string_view GetName(E_EquipPosition);

ENUM(E_FightPowerChangeReason, int, None = 0, Hero_switch = 1, Hero_strengthenStar = 2, Equip_equiped = 3,
     Equip_remove_equip = 4, Equip_compose = 5, Equip_downGradingQual = 6, Equip_Upgrade = 7,
     Equip_downGradingLevel = 8, Gem_Set = 9, Gem_Remove = 10, Gem_Compose = 11,
     Gem_XiLian = 12,      // refined
     QiLing_UpLevel = 13)  // evolve node

// --- Shops, tasks, rewards ---

// Shelves. JunBei: equipment supplies; Buji: supplies.
ENUM(EnumShopGift, int, GateGift_Shop = 1, Daily_Shop = 2, SJunBeiBox_Shop = 3, BujiBox_Shop = 4, Cash_Shop = 5,
     Gold_Shop = 6, GemBox_Shop = 7, MonthCard_Shop = 8, EquipBox_Shop = 9)
ENUM(EnumShopCost, int, Free = 1, Gold = 2, Cash = 3, item = 4)
// How a good can be taken now: for free (MianFei), for an advert (GuangGao), for its price, when a countdown ends, or
// not at all.
ENUM(E_ShopBuyType, int, None = 0, MianFei = 1, GuangGao = 2, CostBuy = 3, DownTs = 4, NotSale = 5)
ENUM(Enum_ItemExchange, int, CanExchange = 1, NotExchange = 2, SellOut = 3)

ENUM(Enum_TaskType, int, Day7_Sign = 1, DailyTask = 2, WeekTask = 3, MainTask = 4, FlipCardLotteryTask = 5)
ENUM(Enum_ActiveType, int, happy_Day7 = 1, DailyTask = 2, weekTask = 3)  // whose activity points
// Where a task's button leads.
ENUM(Enum_GotoType, int, Unknown = 0, MainGate_Fight = 1, Equip = 2, Shop = 3, ChallengeGate_Fight = 4, BuyTiliUI = 5,
     QiLing = 6,  // evolve
     Rank = 7,
     FengYin = 8,  // sealing skills
     DailyTask = 9, WeekTask = 10)

// Of ranks; of first top-ups, passes and the world boss: not earned yet, to be taken, taken.
ENUM(Enum_RankRewardReceiveType, int, NotCompleted = 1, Finish = 2, Draw = 3)
ENUM(Enum_RewardReceiveType, int, NotCompleted = 1, Finish = 2, Draw = 3)
ENUM(Enum_TaskCardStateType, int, all = 0, notopen = 1, ing = 2, finish = 3, drawed = 4)  // of summed top-ups
ENUM(Enum_ExploreButtonType, int, Explore = 1, Replace = 2, Receive = 3)  // of an area that pets explore

// What a broadcast tells: a player got an orange gem or better, and where.
ENUM(EnumSysMessageType, int, GetGem_GreaterOrangeQual_MainGate = 1, GetGem_GreaterOrangeQual_SweepMainGateIndex = 2,
     GetGem_GreaterOrangeQual_Active = 3, GetGem_GreaterOrangeQual_ShopBox = 4, GetGem_GreaterOrangeQual_GemCompose = 5)

// --- Numbers of tables and server that the client reads nowhere ---

ENUM(EnumBaseAttr, int, hp = 1, attack = 2)
ENUM(EnumAttrType, int, LevelLimit = 1, Hp = 2, Attack = 3)
ENUM(EnumHeroAttrType, int, hpMax = 1, recover = 2, defense = 3, speed = 4, inc_demage = 5, flySpeed = 6,
     durationTs = 7, attackRange = 8, coolTs = 9, shootNum = 10, pickup_radius = 11, develop = 12, greed = 13)
ENUM(Enum_ExploreRewardShowType, int, WaitExplore = 1, Exploring = 2, ShowReward = 3)
ENUM(Enum_GateType, int, MainStoryGate = 1, MainChallengeGate = 2)
ENUM(E_PredicatePreconditionType, int, none = 0, attack = 1, attackTimesOver = 2, killMonster = 3, killNum = 4,
     toBeDeath = 5, death = 6, reborn = 7, beAttacked = 8, beAttackedTimes = 9, hpGreatThan = 10, hpBelowThan = 11)
ENUM(E_SignRewardType, int, None = 0, Sign_Already = 1, Sign = 2, NotOpen = 3)

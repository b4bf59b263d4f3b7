#pragma once
// Predicates: what skills, heroes, equipment, gems, pets and challenges change in a fight. Tables carry the names, so
// they never change. They stand apart from the other kinds since a new one shouldn't build the whole game again.
#include "engine/core/enum.hpp"

FLAGS(EF_PredicateAttachedTarget, uint8_t, none = 0, hero = 1, monster = 2, skill = 4, equip = 8, gate = 16)
// clang-format off
// From 200: what reacts to a fight; from 400: challenges of a gate.
ENUM(E_PredicateActionType, int, none = 0, addHp = 1, andHp = 2, mulHp = 3, addEatFood = 4, mulEatFood = 5,
     addHpRecover = 6, mulHpRecover = 7, addMoveSpeed = 8, mulMoveSpeed = 9, addHeroCollectRadius = 10,
     mulHeroCollectRadius = 11, addModerate = 12, mulModerate = 13, addAtk = 14, mulAtk = 15, addDamage = 16,
     mulDamage = 17, addDecDamage = 18, mulDecDamage = 19, addAtkRange = 20, mulAtkRange = 21, mulBulletSize = 22,
     mulCoolTime = 23, addBulletSpeed = 24, mulBulletSpeed = 25, addBulletEjectInterval = 26,
     mulBulletEjectInterval = 27, addBullet_SustainTime = 28, mulBullet_SustainTime = 29, addBullet_num = 30,
     mulExpGain = 31, mulGoldGain = 32, addBigHitRate = 33, addBigHitVal = 34, addSantHitRate = 35,
     addBigHitRateAndVal = 36, addInstantKillMonsterRate = 37, mulEquipBasicProps = 38,
     mulExpGainByLevel = 100, mulDamageByLevel = 101, mulAtkRangeByLevel = 102, mulCoolTimeByLevel = 103,
     mulBulletSpeedByLevel = 104,
     recoverHpPerSecs = 200, recoverHPOnLevelUP = 201, recoverHpOnKillNumber = 202, addSheildOnKillNumber = 203,
     addDamageOnKillNumber = 204, addDecDamageOnKillNumber = 205, addSkillCooldownOnKillNumber = 206,
     addHeroBuffOnKillNumber = 207, addHeroBuffOnKillBossOrSpecial = 208, releaseSkillOnKillNumber = 209,
     releaseSkillAfterHurt = 210, releaseSkillAfterRecoverHP = 211, releaseSkillAfterEatMeat = 212,
     mulRecoverHpAfterEatMeat = 213, mulSpeedAfterEatMeat = 214, addBuffAfterHurt = 215, extraReliveTime = 216,
     extraBulletNum = 217, extraSkillSelect = 218, extraSkillRefresh = 219, extraInvincibleOnDeath = 220,
     setPlayerSheildProtectTime = 221,
     mulAtkWhenHpGreatThanX = 300, mulAtkWhenHpLittleThanX = 301, mulSpeedWhenHpGreatThanX = 302,
     mulDecDamageWhenHpLittleThanX = 303, mulAtkRangeWhenHpLittleThanX = 304, mulCoolDownWhenHpLittleThanX = 305,
     mulBulletSustainWhenHpLittleThanX = 306, extraAtkByLvl = 307, addSkillEffect = 308, mulSkillEffect = 309,
     addSkillBuff = 310, mulSpecialAndBossDamage = 311, mulDamageOnMonster = 312,
     gateBuff_MulMonsterSpeed = 400, gateBuff_MulMonsterHpAtk = 401, gateBuff_MulPlayerGainExpGold = 402,
     gateBuff_MonsterNoRepulse = 403, gateBuff_addMonsterShields = 404, gateBuff_DoubleBoss = 405,
     gateBuff_Darkness = 406, gateBuff_MulMonsterSize = 407, gateBuff_MulMonsterNum = 408)

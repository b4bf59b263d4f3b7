#pragma once
// Every system of the fight; systems.cpp has them in their order.
#include <span>

#include "engine/world/world.hpp"

std::span<const System> battleSystems();

#define SYSTEM(Name) void Name(World&, float dt)
// contacts
SYSTEM(PlayerCollisionSystem); SYSTEM(PlayerTriggerSystem); SYSTEM(AIPlayerCollisionSystem); SYSTEM(AIPlayerTriggerSystem);
// bullets
SYSTEM(HKQSystem); SYSTEM(HJQLV6System); SYSTEM(BZSystem); SYSTEM(BZ2System); SYSTEM(BZ3System); SYSTEM(BingFengBaoSystem);
SYSTEM(SkillFeiJianSystem); SYSTEM(SkillFeijianSuperSystem); SYSTEM(SkillFHLSystem); SYSTEM(SkillYHYHSystem);
SYSTEM(LiuShaManTianSystem); SYSTEM(LiuShaManTianXiaoSystem); SYSTEM(LiuShaManTianSuperSystem);
SYSTEM(LiuShaManTianSuper2System); SYSTEM(SkillJGBSystem); SYSTEM(SkillJGB99System); SYSTEM(MoZhangSystem);
SYSTEM(SkillSDSystem); SYSTEM(SkillBoomSystem);
SYSTEM(SkilllQKQSystem); SYSTEM(SkillZXDSystem); SYSTEM(SkillHLZXJSystem); SYSTEM(SkillXYFWSystem); SYSTEM(SkillXYFWSuperSystem);
SYSTEM(SkillXYFWSonSystem); SYSTEM(SkillQZSystem); SYSTEM(SkillSFKDYSystem); SYSTEM(SkillXZLJSystem); SYSTEM(SkillZLJLV6System);
SYSTEM(NewQYJSystem); SYSTEM(SDLSystem);
SYSTEM(XiGuaZhaDanSystem); SYSTEM(SkillYHZSystem); SYSTEM(SkillTrapSystem); SYSTEM(SkillSHZSystem); SYSTEM(SkillZJFBSystem);
SYSTEM(SDXXSystem); SYSTEM(SkillBZSystem);
// heroes
SYSTEM(PlayerCreateSystem); SYSTEM(PlayerMoveSystem); SYSTEM(AIPlayerMoveSystem); SYSTEM(PlayerNearMonsterSystem); SYSTEM(PlayerDeleteSystem);
SYSTEM(MainCameraSystem); SYSTEM(MainCameraManager); SYSTEM(ShakeCameraSystem);
// the pet
SYSTEM(PetCreateSystem); SYSTEM(PetMoveSystem); SYSTEM(PetCollisionSystem); SYSTEM(PetTriggerSystem);
SYSTEM(PetSkillCreateSystem); SYSTEM(PetSkillTSLHSystem); SYSTEM(PetSkillXuanFengSystem); SYSTEM(PetSkillBingCiSystem);
// emitters
SYSTEM(CreateSDSystem); SYSTEM(CreateHuoJianQiangSystem); SYSTEM(CreateBingZhuiSystem);
SYSTEM(CreateSkilllQKQSystem); SYSTEM(CreateZXDSystem); SYSTEM(CreateXYFWSystem); SYSTEM(CreateQZSystem); SYSTEM(CreateZLJSystem);
SYSTEM(CreateNewQYJSystem); SYSTEM(CreateSDLSystem);
SYSTEM(CreateXiGuaZhaDanSystem); SYSTEM(CreateYHZSystem); SYSTEM(CreateSHZSystem); SYSTEM(CreateZJFBSystem);
SYSTEM(CreateShuangDongXinXingSystem); SYSTEM(CreateBaoZhuSystem);
SYSTEM(CreateFeiJianSystem); SYSTEM(CreateSkillFHLSystem); SYSTEM(CreateYaoHuYiHuoSystem); SYSTEM(CreateLiuShaManTianSystem);
SYSTEM(CreateSkillJGBSystem); SYSTEM(CreateMoZhangSystem);
// monsters
SYSTEM(SkillHitSystem); SYSTEM(MonsterDieSystem); SYSTEM(MonsterBehaviorSystem); SYSTEM(MonsterSkillSystem_Bullet);
SYSTEM(MonsterSkillSystem_Charge); SYSTEM(MonsterSkillSystem_JumpAttack); SYSTEM(MonsterSkillSystem_DelayBullet);
SYSTEM(MonsterSkillSystem_ShanDian); SYSTEM(DestroyBulletSystem); SYSTEM(MonsterRepelSystem); SYSTEM(MonsterSelfExplosionSystem); SYSTEM(MonsterWaveUpdateSystem);
SYSTEM(MonsterWaveCreateSystem); SYSTEM(MonsterEventCreateSystem); SYSTEM(MonsterMoveSystem); SYSTEM(AIMonsterCreateSystem); SYSTEM(AIMonsterMoveSystem);
// the ground and what lies on it
SYSTEM(EffectCreateSystem); SYSTEM(EffectDeleteSystem); SYSTEM(FollowSystem); SYSTEM(WarningSystem); SYSTEM(DroppedItemCreateSystem); SYSTEM(WorldBossGemSpawnerSystem);
SYSTEM(DroppedItemAnimationSystem);
SYSTEM(DroppedItemPickupSystem); SYSTEM(MagnetPickupSystem); SYSTEM(BombBoomSystem); SYSTEM(AttractBuffSystem);
SYSTEM(BleedBuffSystem); SYSTEM(ImmovableBuffSystem); SYSTEM(ModerateBuffSystem); SYSTEM(MapCreateSystem); SYSTEM(MapUpdateSystem);
SYSTEM(BossFenceSystem); SYSTEM(BossFenceDeleteSystem); SYSTEM(WoodBoxSpawnerSystem);
SYSTEM(JiGuanCreateSystem); SYSTEM(JiGuanTriggerSystem); SYSTEM(PenHuoJiGuanSystem);
// what is seen and heard
SYSTEM(RoleAnimationSwitchSystem); SYSTEM(RoleColorSystem); SYSTEM(DamageTextSystem); SYSTEM(AudioSystem);
#undef SYSTEM

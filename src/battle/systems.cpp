#include "battle/systems.hpp"

#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/pets/pet.hpp"
#include "battle/entities/world/pickups.hpp"
#include "battle/fight.hpp"
#include "battle/report.hpp"

// One for each side. Every kill sends two more.
static void sendFirstMonsters(World& world) {
    for (int side : {0, 1}) sendMonsters(world, side, 1);
}

// Names a system once: its name for the log and for measurements, and the function, which stands in the file of its
// subject.
#define ROW(Name) \
#Name, [] { void Name(World&, float dt); return Name; }()
// A request made in one step is served in the next. The order decides when a volley's bullets show and a touch hurts.
static constexpr System battle[] = {
    {ROW(PlayerNearMonsterSystem)},
    {ROW(PlayerCollisionSystem), needs<PlayerData>},
    {ROW(PlayerTriggerSystem), needs<PlayerData>},
    {ROW(AIPlayerCollisionSystem), needs<AIPlayerData>},
    {ROW(AIPlayerTriggerSystem), needs<AIPlayerData>},
    {ROW(PetCollisionSystem)},
    {ROW(PetTriggerSystem)},
    {ROW(HKQSystem)},
    {ROW(HJQLV6System)},
    {ROW(BZSystem)},
    {ROW(BZ2System)},
    {ROW(BZ3System)},
    {ROW(BingFengBaoSystem)},
    {ROW(SkillFeiJianSystem)},
    {ROW(SkillFeijianSuperSystem)},
    {ROW(SkillFHLSystem)},
    {ROW(SkillYHYHSystem)},
    {ROW(LiuShaManTianSystem)},
    {ROW(LiuShaManTianXiaoSystem)},
    {ROW(LiuShaManTianSuperSystem)},
    {ROW(LiuShaManTianSuper2System)},
    {ROW(SkillJGBSystem)},
    {ROW(SkillJGB99System)},
    {ROW(MoZhangSystem)},
    {ROW(SkillSDSystem)},
    {ROW(SkilllQKQSystem)},
    {ROW(SkillZXDSystem)},
    {ROW(SkillHLZXJSystem)},
    {ROW(SkillXYFWSystem)},
    {ROW(SkillXYFWSuperSystem)},
    {ROW(SkillXYFWSonSystem)},
    {ROW(SkillQZSystem)},
    {ROW(SkillSFKDYSystem)},
    {ROW(SkillXZLJSystem)},
    {ROW(SkillZLJLV6System)},
    {ROW(NewQYJSystem)},
    {ROW(SDLSystem)},
    {ROW(XiGuaZhaDanSystem)},
    {ROW(SkillBZSystem)},
    {ROW(SkillYHZSystem)},
    {ROW(SkillTrapSystem)},
    {ROW(SkillSHZSystem)},
    {ROW(SkillZJFBSystem)},
    {ROW(SDXXSystem)},
    {ROW(SkillBoomSystem)},
    {ROW(PetSkillTSLHSystem), needs<PetData>},
    {ROW(PetSkillXuanFengSystem), needs<PetData>},
    {ROW(PetSkillBingCiSystem), needs<PetData>},
    {ROW(MonsterSelfExplosionSystem)},

    {ROW(PlayerCreateSystem)},
    {ROW(PlayerMoveSystem)},
    {ROW(AIPlayerMoveSystem), needs<AIPlayerData>},
    {ROW(PetCreateSystem)},
    {ROW(PetMoveSystem)},
    {ROW(PetSkillCreateSystem)},
    {ROW(SkillEmitterSystem)},
    {ROW(DrillBladeSystem)},
    {ROW(PlayerDeleteSystem)},
    {ROW(MainCameraSystem)},
    {ROW(ShakeCameraSystem)},

    {ROW(SkillHitSystem)},
    {ROW(MonsterDieSystem)},
    {ROW(MonsterBehaviorSystem)},
    {ROW(MonsterSkillSystem_Bullet)},
    {ROW(MonsterSkillSystem_Charge)},
    {ROW(MonsterSkillSystem_JumpAttack)},
    {ROW(MonsterSkillSystem_DelayBullet)},
    {ROW(MonsterSkillSystem_ShanDian)},
    {ROW(DestroyBulletSystem)},
    {ROW(MonsterRepelSystem)},
    {ROW(RoleColorSystem)},
    {ROW(DamageTextSystem)},
    {ROW(EffectCreateSystem)},
    {ROW(EffectDeleteSystem)},
    {ROW(FollowSystem)},
    {ROW(WarningSystem)},
    {ROW(DroppedItemCreateSystem), [](World&) { return fight.map.mapType != 0; }},
    {ROW(WorldBossGemSpawnerSystem), needs<PlayerData>},  // of every gate's events
    {ROW(DroppedItemAnimationSystem)},
    {ROW(DroppedItemPickupSystem), needs<PlayerData>},
    {ROW(MagnetPickupSystem)},
    {ROW(BombBoomSystem)},
    {ROW(AttractBuffSystem)},
    {ROW(BleedBuffSystem)},
    {ROW(ImmovableBuffSystem)},
    {ROW(ModerateBuffSystem)},
    {ROW(MapCreateSystem)},
    {ROW(MapUpdateSystem), needs<PlayerData>},
    {ROW(BossFenceSystem)},
    {ROW(BossFenceDeleteSystem)},
    {ROW(WoodBoxSpawnerSystem)},
    {ROW(JiGuanCreateSystem), [](World&) { return fight.map.mapType != 0; }},
    {ROW(JiGuanTriggerSystem)},
    {ROW(PenHuoJiGuanSystem)},
    {ROW(MonsterWaveUpdateSystem)},
    {ROW(MonsterWaveCreateSystem), needs<PlayerData>},
    {ROW(MonsterEventCreateSystem), needs<PlayerData>},
    {ROW(AIMonsterCreateSystem), needs<AIPlayerData>, sendFirstMonsters},

    // After everything else has happened: what is seen of this step.
    {ROW(MonsterMoveSystem), needs<PlayerData>},
    {ROW(SheetSystem)},
    {ROW(AudioSystem)},
};
#undef ROW

std::span<const System> battleSystems() { return battle; }

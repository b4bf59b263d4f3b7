#include "battle/systems.hpp"

#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/world/pickups.hpp"
#include "battle/fight.hpp"

#define ROW(System) #System, System
// A request made in one step is served in the next. The order decides when a volley's bullets show and a touch hurts.
static constexpr System battle[] = {
    {ROW(PlayerCollisionSystem), needs<PlayerData>},
    {ROW(PlayerTriggerSystem), needs<PlayerData>},
    {ROW(HKQSystem)},
    {ROW(HJQLV6System)},
    {ROW(BZSystem)},
    {ROW(BZ2System)},
    {ROW(BZ3System)},
    {ROW(BingFengBaoSystem)},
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
    {ROW(SkillBoomSystem)},
    {ROW(MonsterSelfExplosionSystem)},

    {ROW(PlayerCreateSystem)},
    {ROW(PlayerMoveSystem)},
    {ROW(PlayerNearMonsterSystem)},
    {ROW(CreateSDSystem)},
    {ROW(CreateHuoJianQiangSystem)},
    {ROW(CreateBingZhuiSystem)},
    {ROW(CreateSkilllQKQSystem)},
    {ROW(CreateZXDSystem)},
    {ROW(CreateXYFWSystem)},
    {ROW(CreateQZSystem)},
    {ROW(CreateZLJSystem)},
    {ROW(CreateNewQYJSystem)},
    {ROW(CreateSDLSystem)},
    {ROW(PlayerDeleteSystem)},
    {ROW(MainCameraSystem)},
    {ROW(ShakeCameraSystem)},

    {ROW(SkillHitSystem)},
    {ROW(MonsterDieSystem)},
    {ROW(MonsterBehaviorSystem)},
    {ROW(MonsterSkillSystem_Bullet)},
    {ROW(DestroyBulletSystem)},
    {ROW(MonsterRepelSystem)},
    {ROW(RoleColorSystem)},
    {ROW(DamageTextSystem)},
    {ROW(EffectCreateSystem)},
    {ROW(EffectDeleteSystem)},
    {ROW(FollowSystem)},
    {ROW(DroppedItemCreateSystem), [](World&) { return fight.map.mapType != 0; }},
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
    {ROW(MonsterWaveUpdateSystem)},
    {ROW(MonsterWaveCreateSystem), needs<PlayerData>},
    {ROW(MonsterEventCreateSystem), needs<PlayerData>},
    {ROW(RoleAnimationSwitchSystem)},

    // After everything else has happened: what is seen of this step.
    {ROW(MonsterMoveSystem), needs<PlayerData>},
    {ROW(MainCameraManager)},
    {ROW(SheetSystem)},
    {ROW(AudioSystem)},
};
#undef ROW

std::span<const System> battleSystems() { return battle; }

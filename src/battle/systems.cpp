#include "battle/systems.hpp"

#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/pets/pet.hpp"
#include "battle/fight.hpp"

static bool groundLies(World&) { return fight.map.mapType != NotLaid; }

// Names a system once: its name for the log and for measurements, and the function, which stands in the file of its
// subject.
#define ROW(Name) \
#Name, [] { void Name(World&, float dt); return Name; }()
// A request made in one step is served in the next. The order decides when a volley's bullets show and a touch hurts.
static constexpr System battle[] = {
    {ROW(PlayerCreateSystem)},  // before the touches, which a new shield may take
    {ROW(PlayerNearMonsterSystem)},
    {ROW(PlayerCollisionSystem), needs<PlayerData>},
    {ROW(PlayerTriggerSystem), needs<PlayerData>},
    {ROW(AIPlayerCollisionSystem), needs<AIPlayerData>},
    {ROW(AIPlayerTriggerSystem), needs<AIPlayerData>},
    {ROW(PetCollisionSystem)},
    {ROW(PetTriggerSystem)},
    {ROW(HKQSystem)},                               // fire lances
    {ROW(HJQLV6System)},                            // super lances
    {ROW(BZSystem)},                                // ice cones
    {ROW(BZ2System)},                               // their shards
    {ROW(BZ3System)},                               // cones that send another
    {ROW(BingFengBaoSystem)},                       // ice storm
    {ROW(SkillFeiJianSystem)},                      // flying swords
    {ROW(SkillFeijianSuperSystem)},                 // super swords
    {ROW(SkillFHLSystem)},                          // fire wheels
    {ROW(SkillYHYHSystem)},                         // fox fires
    {ROW(LiuShaManTianSystem)},                     // sand storms
    {ROW(LiuShaManTianXiaoSystem)},                 // the small ones that they throw off
    {ROW(LiuShaManTianSuperSystem)},                // super storms
    {ROW(LiuShaManTianSuper2System)},               // what super storms leave
    {ROW(SkillJGBSystem)},                          // golden staff
    {ROW(SkillJGB99System)},                        // its heavy strike
    {ROW(MoZhangSystem)},                           // magic bolts
    {ROW(SkillSDSystem)},                           // lightning
    {ROW(SkilllQKQSystem)},                         // rings
    {ROW(SkillZXDSystem)},                          // drills
    {ROW(SkillHLZXJSystem)},                        // super drill: blades that stay
    {ROW(SkillXYFWSystem)},                         // crescents
    {ROW(SkillXYFWSuperSystem)},                    // super crescents
    {ROW(SkillXYFWSonSystem)},                      // the small ones that they shed
    {ROW(SkillQZSystem)},                           // bricks
    {ROW(SkillSFKDYSystem)},                        // super brick: seal bolts
    {ROW(SkillXZLJSystem)},                         // slash waves
    {ROW(SkillZLJSystem)},                          // a wave that comes back
    {ROW(SkillZLJLV6System)},                       // super waves
    {ROW(NewQYJSystem)},                            // cloud swords
    {ROW(NewQYJ2System)},                           // the ones to all sides
    {ROW(NewQYJSuperSystem)},                       // the golden ones
    {ROW(SDLSystem)},                               // chain lightning
    {ROW(XiGuaZhaDanSystem)},                       // watermelon bombs
    {ROW(SkillBZSystem)},                           // firecrackers
    {ROW(SkillYHZSystem)},                          // fireworks
    {ROW(SkillTrapSystem)},                         // the fires that they leave
    {ROW(SkillSHZSystem)},                          // fire aura
    {ROW(SkillZJFBSystem)},                         // shock waves
    {ROW(SDXXSystem)},                              // frost stars
    {ROW(SkillBoomSystem)},                         // blasts of all skills
    {ROW(PetSkillTSLHSystem), needs<PetData>},      // bouncing lotus
    {ROW(PetSkillXuanFengSystem), needs<PetData>},  // whirlwind
    {ROW(PetSkillBingCiSystem), needs<PetData>},    // ice thorns
    {ROW(MonsterSelfExplosionSystem)},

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

    {ROW(MonsterRepelSystem)},  // before the hits: the end of a push would take a new one along
    {ROW(SkillHitSystem)},
    {ROW(MonsterDieSystem)},
    {ROW(ApplyForceSystem)},
    {ROW(MonsterBehaviorSystem)},
    {ROW(MonsterSkillSystem_Bullet)},
    {ROW(MonsterSkillSystem_Charge)},
    {ROW(MonsterSkillSystem_JumpAttack)},
    {ROW(MonsterSkillSystem_DelayBullet)},
    {ROW(MonsterSkillSystem_ShanDian)},  // lightning
    {ROW(DestroyBulletSystem)},
    {ROW(RoleColorSystem)},
    {ROW(HeroMoodSystem)},
    {ROW(HeroLeanSystem)},
    {ROW(DamageTextSystem)},
    {ROW(EffectCreateSystem)},
    {ROW(CreateMonsterDieEffectSystem)},
    {ROW(EffectDeleteSystem)},
    {ROW(FollowSystem)},
    {ROW(WarningSystem)},
    {ROW(DroppedItemCreateSystem), groundLies},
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
    {ROW(WoodBoxSpawnerSystem), groundLies},
    {ROW(JiGuanCreateSystem), groundLies},  // mechanisms of the ground
    {ROW(JiGuanTriggerSystem)},
    {ROW(PenHuoJiGuanSystem)},  // fire spout
    {ROW(MonsterWaveUpdateSystem)},
    {ROW(MonsterWaveCreateSystem), needs<PlayerData>},
    {ROW(MonsterEventCreateSystem), needs<PlayerData>},
    {ROW(AIMonsterCreateSystem), needs<AIPlayerData>},

    // After everything else has happened: what is seen of this step.
    {ROW(MonsterMoveSystem), needs<PlayerData>},
    {ROW(GemHeapSystem)},
    {ROW(SheetSystem)},
    {ROW(AudioSystem)},
};
#undef ROW

std::span<const System> battleSystems() { return battle; }

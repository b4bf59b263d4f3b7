/*
 * Keeps the skills that the players have learnt and fires them when their cooldowns end. learn
 * lets a skill into fight.skills after finding its type in the table, and SkillEmitterSystem
 * relies on that when it looks the type up again without a check. The function from the table then
 * makes its bullets with the helpers at the end, where each bullet rolls its own damage, and
 * queues them in world.later().
 */
#include "battle/entities/skills/emitters.hpp"

#include "battle/places.hpp"
#include "battle/report.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/log.hpp"
#include "engine/draw/sheet.hpp"
#include "foundation/random.hpp"

// What fires each skill. The function stands in the file of its subject (entities/bullets).
using Fires = void(World&, SkillState&, const sPlayerAttribute&);
// These are functions, not pointers: Fires is a function type. A name that is defined nowhere
// shows up only when linking, because the table below takes its address.
Fires castLightning, castFireLances, castIceCones, castRings, castDrills, castCrescents, castBricks, castSlashWaves,
    castCloudSwords, castLightningChains, castMelonBombs, castFirecrackers, castFireworks, burnFireAura, castShockWaves,
    castFrostStars, castFlyingSwords, castFireWheels, castFoxFires, castSandStorms, castStaffs, castMagicBolts;

namespace {
struct Emitter {
    eSkillType type;
    Fires* fire;
    bool needsFoe = false;  // without a monster its cooldown stands still
    bool burnsOn = false;   // without a cooldown
};

// A new skill needs a row here and its function declared above. Without the row learn refuses it
// and logs its type.
constexpr Emitter emitters[] = {
    {ShanDian, castLightning, true},
    {HuoJianQiang, castFireLances},
    {BingZhui, castIceCones},
    {QianKunQuan, castRings},
    {ZuanXinDing, castDrills},
    {XinYueFeiWu, castCrescents},
    {QingZhuan, castBricks},
    {ZhanLongJue, castSlashWaves},
    {NewQingYunJian, castCloudSwords},
    {ShanDianLian, castLightningChains},
    {XiGuaZhaDan, castMelonBombs},
    {BaoZhu, castFirecrackers},
    {YanHuoZhu, castFireworks},
    {ShenHuoZhao, burnFireAura, false, true},
    {QiangLiChongjibo, castShockWaves},
    {ShuangDongXinXing, castFrostStars},
    {Feijian, castFlyingSwords},
    {FengHuoLun, castFireWheels},
    {YaoHuYiHuo, castFoxFires},
    {LiuShaManTian, castSandStorms},
    {JinGuBang, castStaffs},
    {MoZhang, castMagicBolts},
};

// Null for a type without a row, which learn tests for.
const Emitter* emitterOf(int type) { return itemWith(emitters, type, &Emitter::type); }
}  // namespace

void learn(int playerID, const EcsSkillMo& skill) {
    // A skill is known by player and type together, so two players may have the same one, and a
    // higher level of it replaces the data in place.
    auto same = [&](const SkillState& known) {
        return known.playerID == playerID && known.data.typeId == skill.typeId;
    };
    if (SkillState* known = itemThat(fight.skills, same))
        known->data = skill;
    else if (emitterOf(skill.typeId))
        fight.skills.push_back({playerID, skill});
    else
        logError("no emitter fires skill ", skill.typeId);
}

// Nothing counts down while the game stands still, or a skill that was learnt during a level-up would fire in the
// pause.
void SkillEmitterSystem(World& world, float dt) {
    if (dt == 0) return;
    for (SkillState& skill : fight.skills) {
        const Emitter& emitter = *emitterOf(skill.data.typeId);
        const sPlayerAttribute& side = fight.side(skill.playerID);
        // Leaves before the subtraction below, so the cooldown of a fallen side is kept as it was,
        // not run down.
        if (side.hp < 1 || !world.alive(side.entity) || (emitter.needsFoe && side.foes.empty())) continue;
        // Fires in every frame that gets here, with no sound and no lean.
        if (emitter.burnsOn) {
            emitter.fire(world, skill, side);
            continue;
        }
        // Any side leans for its own skill, but only player 0 feeds the cooldown in fight.
        bool own = skill.data.typeId == side.skillId, heroesOwn = own && !skill.playerID;
        skill.cooldown -= dt;
        if (heroesOwn) fight.defaultSkillCD = skill.cooldown;
        if (skill.cooldown > 0) continue;
        // What ran below zero isn't carried over, so a skill fires at most once a frame, however
        // long the frame was.
        skill.cooldown = skill.data.coolTime;
        if (heroesOwn) fight.defaultSkillMaxCD = skill.data.coolTime;
        // A function may find no target and queue nothing. Comparing the counts keeps such a cast
        // silent, though its cooldown is spent.
        size_t before = world.later().count();
        emitter.fire(world, skill, side);
        if (Sheet* look = own ? world.find<Sheet>(side.entity) : nullptr)
            look->lean = 17 * side.nearMonsterInfo.dir.x;  // he puts his weight into it
        if (world.later().count() > before) playSound(world, {DropNone, emitter.type, PlaySkill});
    }
}

// The first success ends the roll.
sEcsSkillDamageInfo GetDamageInfo(const EcsSkillMo& skill, const sPlayerAttribute& side) {
    int base = skill.damage;
    sEcsSkillDamageInfo plain{Common, Common, base, base};
    // Leaves before the first draw, so these two skills take nothing from battleRandom.
    if (skill.typeId == ZuanXinDing || skill.typeId == ShenHuoZhao) return plain;
    // This rate goes in as it stands, while the next two are fractions: 0.25 becomes 25. Being
    // asked first, it also lowers the real share of the others.
    if (battleRandom.passes(side.instantKillMonsterRate)) return {Seckill, Common, 999999999, base};
    if (battleRandom.passes(side.santHitRate * 100)) {
        // Multiplied in 64 bits, since a base of 300000000 would give 3000000000 and overflow an
        // int. The cap brings it back into range.
        int holy = int(std::min<int64_t>(int64_t(base) * 10, 999999999));
        return {HolyAttack, HolyAttack, holy, holy};
    }
    if (battleRandom.passes(side.bigHitRate * 100)) {
        // Capped while still a float: converting one that is too large for an int is undefined.
        int heavy = int(std::min(side.bigHitVal * float(base), 999999999.0f));
        return {Thump, Thump, heavy, heavy};
    }
    return plain;
}

Bullet bullet(const EcsSkillMo& skill, const sPlayerAttribute& side, int index) {
    Bullet made;
    made.damageInfo = GetDamageInfo(skill, side);
    made.scale = skill.bullet_size;
    made.speed = skill.bullet_speed;
    made.liveTime = skill.bullet_sustainTime;
    // The bullets of a volley leave one after another: at an interval of 0.1, index 3 waits 0.3
    // and index 0 not at all.
    made.delayTime = skill.bullet_ejectInterval * float(index);
    made.createPos = side.pos;
    // The damage before the roll, kept beside damageInfo.
    made.damage = skill.damage;
    made.repulse_distance = skill.repulse_distance;
    made.debuffs = skill.debuffs;
    made.bullet_damageTimes = skill.bullet_damageTimes;
    made.skillLV = skill.starLv;
    made.playerID = side.playerId;
    return made;
}

Vec3 aimDirection(const sPlayerAttribute& side) {
    // Draws from chance only without a direction, so callers that need one aim for a volley must
    // keep the result.
    return side.nearMonsterInfo.dir ? side.nearMonsterInfo.dir : anyDirection();
}

// An even number leans to one side: of two one flies straight.
float spread(float base, int index, int count, float width) {
    // Also guards the division below, where count / 2 is a whole number and would be 0 for a
    // single bullet.
    if (count < 2) return base;
    float half = width * float(count) * 0.5f;
    // For a width of 12, three bullets lie at -18, 0 and 18 degrees, four at -24, -12, 0 and 12.
    return base + half / float(count / 2) * float(index) - half;
}

#include "battle/entities/skills/emitters.hpp"

#include "battle/places.hpp"
#include "engine/core/random.hpp"

// A rate that is not above 0 draws nothing, and the first success ends the roll.
sEcsSkillDamageInfo GetDamageInfo(const EcsSkillMo& skill, const sPlayerAttribute& side) {
    int base = skill.damage;
    sEcsSkillDamageInfo plain{Common, Common, base, base};
    if (skill.typeId == ZuanXinDing || skill.typeId == ShenHuoZhao) return plain;
    if (side.instantKillMonsterRate > 0 && battleRandom.below(100) < int(side.instantKillMonsterRate))
        return {Seckill, Common, 999999999, base};
    if (side.santHitRate > 0 && battleRandom.below(100) < int(side.santHitRate * 100)) {
        int holy = int(std::min<int64_t>(int64_t(base) * 10, 999999999));
        return {HolyAttack, HolyAttack, holy, holy};
    }
    if (side.bigHitRate > 0 && int(side.bigHitRate * 100) >= battleRandom.below(101)) {
        int heavy = int(std::min(side.bigHitVal * float(base), 999999999.0f));
        return {Thump, Thump, heavy, heavy};
    }
    return plain;
}

Bullet bullet(const EcsSkillMo& skill, int playerId, const sPlayerAttribute& side, int index) {
    Bullet made;
    made.damageInfo = GetDamageInfo(skill, side);
    made.scale = skill.bullet_size;
    made.speed = skill.bullet_speed;
    made.liveTime = skill.bullet_sustainTime;
    made.delayTime = skill.bullet_ejectInterval * float(index);
    made.createPos = side.pos;
    made.damage = skill.damage;
    made.repulse_distance = skill.repulse_distance;
    made.buffId = skill.buffId;
    made.buffPer = skill.buffPercent;
    made.bullet_damageTimes = skill.bullet_damageTimes;
    made.skillLV = skill.starLv;
    made.playerID = playerId;
    return made;
}

Vec3 aimDirection(const sPlayerAttribute& side) {
    if (side.nearMonsterInfo.entity) return side.nearMonsterInfo.dir;
    return anyDirection();
}

// An even number leans to one side: of two one flies straight.
float spread(float base, int index, int count, float width) {
    if (count < 2) return base;
    float half = width * float(count) * 0.5f;
    return base + half / float(count / 2) * float(index) - half;
}

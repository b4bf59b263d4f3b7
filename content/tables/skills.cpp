// Skills that the hero takes in a fight. A skill's id is its type × 1000 + its level.
#include "content/tables/effects.hpp"

namespace {
constexpr int levels = 5;
// It is also the length of the arrays in Growth. If it grows, each list below needs another entry,
// since entries left out become 0.
constexpr int super = levels + 1;  // after its last level an active skill breaks through into its super form

// What changes from level to level, the super form last.
struct Growth {
    // Indexed by level - 1, so the entry at 5 belongs to the super form.
    float rate[super];  // damage, as a share of the hero's attack
    int num[super];     // bullets of one cast
    // The 99 of a super form is told to the player as all enemies in the way.
    int hits[super];    // monsters that one bullet goes through
    float size[super];
    float cool[super];  // seconds
};

// Adding a half rounds to the nearest whole number, but only for shares from 0 up: -0.06 would
// become -5. passive() therefore drops the sign first.
int percent(float share) { return int(share * 100 + 0.5f); }

template <class Describe>
void active(GameConfigData& all, sm_skills skill, const sm_skills& superForm, const Growth& grow, Describe describe) {
    // The parameter `skill` is a copy that serves as the working row for all six levels. Whatever
    // the caller set and the loop doesn't touch, such as icon, speed and composeSkill, is the same
    // in each row.
    for (int level = 1; level <= super; level++) {
        int i = level - 1;
        // Type 6011 at level 3 becomes 6011003.
        skill.id = skill.skillId = skill.typeId * 1000 + level;
        // Links the levels into a chain, here 6011001 to 6011006. The 0 ends it at the super form.
        skill.next = level < super ? skill.skillId + 1 : 0;
        skill.isTupo = 1;
        skill.starLv = level;
        skill.supperLv = super;
        skill.skillType = 1;
        skill.atkRate = grow.rate[i];
        skill.bullet_num = grow.num[i];
        skill.bullet_damageTimes = grow.hits[i];
        skill.bullet_size = grow.size[i];
        skill.coolTime = grow.cool[i];
        skill.bullet_hitType = "PassThrough";
        skill.rarety = 100;
        skill.buffEffectTabel = "1,2,3,4,5,6,7,8";  // all modifiers of the hero act on it
        // Only these two fields are taken from superForm; others set there have no effect. The
        // debuffs are replaced, not added to: the ice cone's 2:30 becomes 2:80.
        if (level == super) skill.name = superForm.name, skill.buffId = superForm.buffId;
        // Has to come after the assignments above, because the words are made from this level's
        // number, hits, rate and star.
        skill.desc = describe(skill);
        add(all.skills, skill.skillId, skill);
    }
}

void actives(GameConfigData& all) {
    // The first argument has what all levels share. Its composeSkill names the passive skill that
    // belongs to the breakthrough, and partnersOf() reads the same field to find the way back.
    active(all,
           {.typeId = 6011, .name = "燎火枪", .icon = "🔱", .composeSkill = "7001", .prime_bullet_speed = 1, .bullet_speed = 11,
            .bullet_ejectInterval = 0.06f, .bullet_sustainTime = 1, .repulse_distance = 1.2f, .unlock_order = 1},
           {.name = "焚夜枪", .buffId = "1:100"},
           {.rate = {1, 1.15f, 1.3f, 1.5f, 1.7f, 2.2f},
            .num = {1, 1, 2, 2, 3, 5},
            .hits = {2, 3, 3, 4, 4, 99},
            .size = {1, 1, 1.1f, 1.1f, 1.2f, 1.5f},
            .cool = {0.8f, 0.78f, 0.75f, 0.7f, 0.65f, 0.6f}},
           [](const sm_skills& s) {
               // At level 5 this reads 3 spears, 4 enemies each, 170%. The super form has its own
               // sentence, so that its 99 isn't shown as a number.
               return s.starLv < super ? text("掷出", s.bullet_num, "支火枪，每支贯穿", s.bullet_damageTimes, "个敌人，伤害", percent(s.atkRate), "%")
                                       : text("掷出", s.bullet_num, "支焚夜长枪，贯穿沿途所有敌人并点燃他们，伤害", percent(s.atkRate), "%");
           });
    active(all,
           {.typeId = 6009, .name = "惊雷", .icon = "⚡", .composeSkill = "7003", .bullet_ejectInterval = 0.12f,
            .bullet_sustainTime = 0.6f, .unlock_order = 2},
           {.name = "万钧雷狱", .buffId = "3:40"},
           {.rate = {1.2f, 1.35f, 1.5f, 1.7f, 1.9f, 2},
            .num = {1, 2, 2, 3, 4, 6},
            .hits = {1, 1, 1, 1, 1, 1},
            .size = {1.2f, 1.2f, 1.4f, 1.5f, 1.6f, 1.9f},
            .cool = {1.8f, 1.8f, 1.7f, 1.6f, 1.5f, 1.4f}},
           [](const sm_skills& s) {
               // One sentence serves all levels; the clause in the middle is empty below the super
               // form.
               return text("召来", s.bullet_num, "道落雷，击中附近的敌人", s.starLv < super ? "" : "，每道连击两次，还会麻痹他们", "，伤害",
                           percent(s.atkRate), "%");
           });
    // The extraSkillId must be the id of the gust added after this call, and emit_number is the
    // four casts that the description speaks of. The gust is added directly, since it has a single
    // level and no super form.
    active(all,
           {.typeId = 6012, .name = "寒星锥", .icon = "❄️", .composeSkill = "7007", .prime_bullet_speed = 1, .bullet_speed = 9,
            .bullet_ejectInterval = 0.08f, .bullet_sustainTime = 1.2f, .repulse_distance = 0.6f, .buffId = "2:30",
            .extraSkillId = "6013001", .emit_number = "4", .unlock_order = 3},
           {.name = "霜河倾", .buffId = "2:80"},
           {.rate = {0.9f, 1, 1.15f, 1.3f, 1.5f, 1.9f},
            .num = {1, 1, 2, 2, 3, 4},
            .hits = {1, 2, 2, 3, 3, 4},
            .size = {1, 1, 1, 1.1f, 1.2f, 1.4f},
            .cool = {1.5f, 1.4f, 1.4f, 1.3f, 1.2f, 1.1f}},
           [](const sm_skills& s) {
               // The test is for level 1, not for the super form: the splitting is announced from
               // level 2 on, where hits rises from 1 to 2.
               return text("射出", s.bullet_num, "枚冰锥，减速敌人", s.starLv == 1 ? "" : "，命中后碎成三片", "，伤害", percent(s.atkRate),
                           "%。每施放四次，引来一阵冰风");
           });
    // The gust that every fourth cast of the ice cone brings. Nobody can choose it.
    add(all.skills, 6013001,
        sm_skills{.id = 6013001, .skillId = 6013001, .typeId = 6013, .starLv = 1, .supperLv = 99, .name = "冰风", .icon = "🌬️",
                  .skillType = 1, .desc = "寒星锥带来的冰风", .atkRate = 0.8f, .bullet_num = 4, .bullet_size = 0.9f,
                  .prime_bullet_speed = 1, .bullet_speed = 10, .bullet_ejectInterval = 0.05f, .bullet_sustainTime = 1,
                  .bullet_damageTimes = 2, .buffId = "2:50", .buffEffectTabel = "1,2,3,4,5,6,7,8", .unlock_acc_id_new = "4:0"});
}

// One row here becomes five skills, one for each level, and an effect for each of them.
struct Passive {
    int type;
    Text name, icon, action;
    // Both carry the same sign. A reduction is negative, and its words already say that something
    // gets shorter.
    float first, step;  // the parameter at level 1, and what each further level adds
    Text words;         // followed by the number in percent
    Text unlock = "";
    // At 0 the effect has the amount as its only parameter.
    float every = 0;    // seconds, for what acts again and again: the action's first parameter
};

// In each row the step equals the first value, so level n gives n times as much: the cooldown goes
// from -0.06 to -0.3 at level 5, shown as 30%.
constexpr Passive passives[] = {
    {7001, "灯油", "🛢️", "mulDamage", 0.12f, 0.12f, "伤害提高"},
    {7002, "轻履", "👟", "mulMoveSpeed", 0.06f, 0.06f, "移动速度提高"},
    {7003, "快手", "⏱️", "mulCoolTime", -0.06f, -0.06f, "技能冷却缩短"},
    {7004, "棉甲", "🧥", "mulHp", 0.12f, 0.12f, "生命上限提高"},
    {7005, "灯罩", "🛡️", "mulDecDamage", 0.07f, 0.07f, "受到的伤害减少"},
    {7006, "引星石", "🧲", "mulHeroCollectRadius", 0.3f, 0.3f, "拾取范围扩大"},
    {7007, "聚光镜", "🔍", "mulAtkRange", 0.1f, 0.1f, "技能范围扩大"},
    {7008, "长明芯", "🕯️", "mulBullet_SustainTime", 0.15f, 0.15f, "技能持续时间延长", "1:2"},
    {7009, "拾金手", "💰", "mulGoldGain", 0.2f, 0.2f, "金币获取提高", "1:1"},
    {7010, "暖汤", "🍲", "recoverHpPerSecs", 0.01f, 0.01f, "每五秒恢复生命上限的", "3:1", 5},
    {7011, "悟性", "📖", "mulExpGain", 0.08f, 0.08f, "经验获取提高", "1:3"},
};

// The active skills that break through with it.
Text partnersOf(const GameConfigData& all, int passive) {
    std::string types;
    // Reads the rows that are already in the table, so the active skills have to be there first.
    // Only level 1 counts, or each partner would be listed six times. Passive rows have a
    // composeSkill too, but theirs holds types of active skills and so doesn't match.
    for (const sm_skills& row : all.skills)
        for (int type : row.composeSkill)
            if (row.starLv == 1 && type == passive) types += join(types.empty() ? "" : ",", row.typeId);
    return keep(types);
}

void passive(GameConfigData& all, const Passive& skill) {
    // Found once, before the loop below starts to add rows to the table that partnersOf() walks
    // through.
    Text partners = partnersOf(all, skill.type);
    for (int level = 1; level <= levels; level++) {
        int id = skill.type * 1000 + level;
        // For 7004 at level 3 this is 0.12 + 0.12 × 2 = 0.36, shown as 36%.
        float amount = skill.first + skill.step * (level - 1);
        int shown = percent(amount < 0 ? -amount : amount);
        // The effect has the same id as the skill's row, and the skill refers to it through
        // predicates. The amount keeps its sign here; only the shown number loses it.
        sm_predicate does{.id = id, .name = skill.name, .attachTarget = "hero", .actionType = skill.action,
                          .actionParam1 = decimal(amount)};
        // The order matters: the amount moves to the second place before the seconds overwrite the
        // first. For 7010 at level 2 the parameters become 5 and 0.02.
        if (skill.every) does.actionParam2 = does.actionParam1, does.actionParam1 = text(skill.every);
        // Passive skills get the orders 101 to 111, after the active ones and before the rewards
        // at 201 and 202.
        add(all.skills, id,
            sm_skills{.id = id, .skillId = id, .next = level < levels ? id + 1 : 0, .typeId = skill.type, .starLv = level,
                      .supperLv = 99, .name = skill.name, .icon = skill.icon, .skillType = 2,
                      .composeSkill = partners, .desc = text(skill.words, shown, "%"), .predicates = text(effect(all, does)), .rarety = 70,
                      .unlock_order = 100 + skill.type % 1000, .unlock_acc_id_new = skill.unlock});
    }
}
}  // namespace

// The active skills must come first, because passive() looks through their rows for its partners.
// The other way round, composeSkill of the passive skills would miss them.
void skills(GameConfigData& all) {
    actives(all);
    for (auto& skill : passives) passive(all, skill);
    // Rewards given at once, offered when nothing is left to learn. The fight knows these two ids.
    add(all.skills, 8001001,
        sm_skills{.id = 8001001, .skillId = 8001001, .typeId = 8001, .starLv = 1, .supperLv = 99, .name = "一袋金币", .icon = "🪙",
                  .skillType = 3, .desc = "立刻获得200金币", .immediate_gold = 200, .rarety = 50, .unlock_order = 201});
    // Here immediate_hp is a percentage, as the description says, while immediate_gold above is a
    // plain amount.
    add(all.skills, 8002001,
        sm_skills{.id = 8002001, .skillId = 8002001, .typeId = 8002, .starLv = 1, .supperLv = 99, .name = "热腾腾的鸡腿", .icon = "🍗",
                  .skillType = 3, .desc = "立刻恢复30%的生命", .immediate_hp = 30, .rarety = 50, .unlock_order = 202});
}

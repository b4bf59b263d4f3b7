// Passive skills and gifts. They come after the active ones, whose partners they name.
#include "content/tables/skills/active.hpp"

namespace {
struct Passive {
    int type;
    Text name, icon, action;
    float first, step;  // the parameter at level 1, and what each further level adds
    Text words;         // followed by the number in percent
    Text unlock = "";
    float every = 0;    // seconds between two times, for actions with this first parameter
};

constexpr Passive rows[] = {
    {7001, "灯油", "🛢️", "mulDamage", 0.12f, 0.12f, "伤害提高"},
    {7002, "轻履", "LightShoe", "mulMoveSpeed", 0.06f, 0.06f, "移动速度提高"},
    {7003, "快手", "⏰", "mulCoolTime", -0.06f, -0.06f, "技能冷却缩短"},
    {7004, "棉甲", "Equip_24", "mulHp", 0.12f, 0.12f, "生命上限提高"},
    {7005, "圆盾", "🛡️", "mulDecDamage", 0.07f, 0.07f, "受到的伤害减少"},
    {7006, "引星石", "🧲", "mulHeroCollectRadius", 0.3f, 0.3f, "经验和金币的拾取距离增加"},
    {7007, "聚光镜", "🔍", "mulAtkRange", 0.1f, 0.1f, "技能范围扩大"},
    {7008, "长明芯", "🕯️", "mulBullet_SustainTime", 0.15f, 0.15f, "烟花、沙暴等技能的持续时间延长", "1:3"},
    {7009, "拾金手", "💰", "mulGoldGain", 0.2f, 0.2f, "获得的金币增加"},
    {7010, "暖汤", "🍲", "recoverHpPerSecs", 0.01f, 0.01f, "每五秒恢复生命上限的", "3:1", 5},
    {7011, "悟性", "📖", "mulExpGain", 0.08f, 0.08f, "获得的经验增加", "5:10"},
};

// The active skills that need it for their breakthrough.
Text partnersOf(const GameConfigData& all, int passive) {
    std::string types;
    for (const sm_skills& row : all.skills)
        for (int type : row.composeSkill)
            if (row.starLv == 1 && type == passive) append(types, ',', row.typeId);
    return keep(types);
}

void passive(GameConfigData& all, const Passive& skill) {
    Text partners = partnersOf(all, skill.type);
    for (int level = 1; level <= levels; level++) {
        int id = skill.type * 1000 + level;
        float amount = skill.first + skill.step * (level - 1);
        int shown = percent(amount < 0 ? -amount : amount);
        sm_predicate does{.id = id, .name = skill.name, .attachTarget = "hero", .actionType = skill.action,
                          .actionParam1 = decimal(amount)};
        if (skill.every) does.actionParam2 = does.actionParam1, does.actionParam1 = text(skill.every);
        add(all.skills, id,
            {.id = id, .skillId = id, .next = level < levels ? id + 1 : 0, .typeId = skill.type, .starLv = level,
             .supperLv = 99, .name = skill.name, .icon = skill.icon, .skillType = 2,
             .composeSkill = partners, .desc = text(skill.words, shown, "%"), .predicates = text(effect(all, does)), .rarety = 70,
             .unlock_order = 100 + skill.type % 1000, .unlock_acc_id_new = skill.unlock});
    }
}
}  // namespace

void passives(GameConfigData& all) {
    for (auto& skill : rows) passive(all, skill);
    // Rewards given at once: offered when nothing is left to learn, and not in the skill book. The fight knows these two ids.
    add(all.skills, 8001001,
        {.id = 8001001, .skillId = 8001001, .typeId = 8001, .starLv = 1, .supperLv = 99, .name = "一袋金币", .icon = "🪙",
         .skillType = 3, .desc = "立刻获得200金币", .immediate_gold = 200, .rarety = 50, .unlock_order = 201, .unlock_acc_id_new = "0:2"});
    add(all.skills, 8002001,
        {.id = 8002001, .skillId = 8002001, .typeId = 8002, .starLv = 1, .supperLv = 99, .name = "热腾腾的鸡腿", .icon = "🍗",
         .skillType = 3, .desc = "立刻恢复30%的生命", .immediate_hp = 30, .rarety = 50, .unlock_order = 202, .unlock_acc_id_new = "0:2"});
}

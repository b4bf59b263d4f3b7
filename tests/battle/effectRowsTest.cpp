// Every effect that reacts to a fight: a case for each row of battle/controller/effects.cpp.
#include <set>

#include "battle/controller/screen.hpp"
#include "foundation/predicates.hpp"
#include "tests/battle/controller.hpp"

namespace {
// Checks the effects by a table: each row names an effect with its parameters, something that
// happens, and a value to read afterwards. All effects are entered into the tables first and the
// tables loaded once; then each row is played twice from the same saved state of the hero, without
// the effect and with it, and the second value is compared with the first one times a factor plus
// an amount. This screen closes each offer at once and counts it, so that a level or the beginning
// of a fight never waits for a choice.
struct Screen : BattleScreen {  // where nobody chooses
    int offers = 0;
    void UpGradeExp(int, Call closed) override { offers++, closed(); }
    void revive(const Revive&) override {}
} screen;

// --- What happens ---
void nothing() {}
void kill(int count) { GateManager::KillMonster(moth, count, HuoJianQiang, false); }
// The tenth kill comes in a call of its own, so an effect for ten kills has to keep its count from
// one call to the next.
void killTen() { kill(9), kill(1); }
void killHundred() {
    for (int i = 0; i < 10; i++) kill(10);
}
// Returns after the first large monster of the tables, so exactly one is killed.
void killLarge() {
    for (const sm_monster& row : config().monster)
        if (row.monsterType == BigMonster) return GateManager::KillMonster(row.id, 1, HuoJianQiang, false);
}
void wound() { GateManager::AddHp(-100); }
void heal() { GateManager::AddHp(100); }
// Five times his full hit points, so he falls whatever protection a row adds to the wound, unless
// an effect revives him.
void fall() { GateManager::AddHp(-5000); }
void eat() { GateManager::AddItem(ChickenLeg, 1); }
void eatAndHeal() { eat(), heal(); }
void killAndWound() { killTen(), wound(); }
void levelUp() {
    // Asks for the experience of the level he has at that moment, so it fits whatever level the
    // row starts with. What the new level gives is deferred in the world, and playBack and
    // applyResults bring it back to the controller before the value is read.
    GateManager::AddExp(config().gate_levelexp[gate.self.CurrLevel].requiredExp);
    fight.world->playBack();
    applyResults(1);
}
// Each update is slightly longer than a second, so that five of them give five of the controller's
// seconds in spite of rounding.
void fiveSeconds() {
    for (int i = 0; i < 5; i++) GateManager::update(1.01f);
}
void newOffer() { GateManager::GetFightSelectSkill_Refersh(); }
void begin() { GateManager::StartFight(); }

// --- What it changes ---
float hp() { return gate.self.hp; }
float speed() { return gate.self.EcsPlayer().speed; }
float sparedDeath() { return float(gate.self.EcsPlayer().extraInvincibleOnDeath); }
float shieldTime() { return gate.self.EcsPlayer().sheildProtectTime; }
// The layers are read from the fight and not from the controller, and it takes steps of the world
// until they have got there.
float layers() {
    Rules::step(2);
    return float(fight.self().shieldLayers);
}
float buffs() { return float(gate.self.RunTimeExtraBuffs.size()); }
// The list is emptied before each row, so what it holds afterwards was set free by what happened.
float skills() { return float(fight.skills.size()); }
float offers() { return float(screen.offers); }
float paidOffers() { return float(gate.self.skillRefreshNum); }
// Recalculates the skills first, since several effects depend on the hit points or the level of
// the moment and a lance learnt earlier would still have its old values.
const EcsSkillMo lance() {
    UpdateEcsPlayerSkills(gate.self);
    return Controller::learntLance();
}
float damage() { return float(lance().damage); }
float cooldown() { return lance().coolTime; }
float size() { return lance().bullet_size; }
float lasts() { return lance().bullet_sustainTime; }
float bullets() { return float(lance().bullet_num); }
}  // namespace

// On the fifth level, with half of his thousand hit points, and compared with a hero to whom the same happens without
// the effect.
TEST_F(Controller, EachEffectDoesWhatItsRowSays) {
    struct {
        Text action, first, second, third;
        void (*happens)();
        float (*seen)();
        // The value with the effect must be the value without it times factor, plus more. A row
        // with factor 1 alone says that nothing may change, as where the threshold isn't reached
        // or another skill is named.
        float factor, more = 0;
        int id = 0;
    } rows[] = {
        {"extraSkillRefresh", "1", "", "", newOffer, paidOffers, 0},
        {"recoverHPOnLevelUP", "0.1", "", "", levelUp, hp, 1, 100},
        {"extraBulletNum", "6011", "100", "2,5", levelUp, bullets, 1, 2},
        {"extraBulletNum", "6011", "100", "2,1", levelUp, bullets, 1, 1},
        {"extraBulletNum", "6011", "0", "2,5", levelUp, bullets, 1},
        {"extraBulletNum", "6012", "100", "2,5", levelUp, bullets, 1},
        {"recoverHpOnKillNumber", "10", "0.03", "", killTen, hp, 1, 30},
        {"recoverHpOnKillNumber", "11", "0.03", "", killTen, hp, 1},
        {"addSheildOnKillNumber", "10", "2", "", killTen, layers, 1, 2},
        {"addDamageOnKillNumber", "10", "0.1", "0.9", killTen, damage, 1.1f},
        {"addDamageOnKillNumber", "10", "0.1", "0.2", killHundred, damage, 1.2f},
        {"addDecDamageOnKillNumber", "10", "0.1", "0.2", killAndWound, hp, 1, 10},
        {"addDecDamageOnKillNumber", "10", "0.1", "0.05", killAndWound, hp, 1, 5},
        {"addSkillCooldownOnKillNumber", "10", "-0.1", "-0.9", killTen, cooldown, 0.9f},
        {"addSkillCooldownOnKillNumber", "10", "-0.1", "-0.2", killHundred, cooldown, 0.8f},
        {"addHeroBuffOnKillNumber", "10", "12,13", "", killTen, buffs, 1, 2},
        {"addHeroBuffOnKillBossOrSpecial", "12", "", "", killLarge, buffs, 1, 1},
        {"addHeroBuffOnKillBossOrSpecial", "12", "", "", killTen, buffs, 1},
        {"releaseSkillAfterEatMeat", "6012001", "", "", eat, skills, 1, 1},
        {"mulRecoverHpAfterEatMeat", "0.1", "0.2", "", eatAndHeal, hp, 1, 10},
        {"mulRecoverHpAfterEatMeat", "0.1", "0.05", "", eatAndHeal, hp, 1, 5},
        {"mulSpeedAfterEatMeat", "0.1", "0.2", "", eat, speed, 1.1f},
        {"mulSpeedAfterEatMeat", "0.1", "0.05", "", eat, speed, 1.05f},
        {"addBuffAfterHurt", "5,12", "", "", wound, buffs, 1, 2},
        {"releaseSkillAfterHurt", "6012001", "", "", wound, skills, 1, 1},
        {"releaseSkillAfterRecoverHP", "6012001", "", "", heal, skills, 1, 1},
        {"extraReliveTime", "1", "0.5", "", fall, hp, 0, 500},
        {"extraReliveTime", "0", "0.5", "", fall, hp, 1},

        {"mulSpeedWhenHpGreatThanX", "0.4", "0.2", "", nothing, speed, 1.2f},
        {"mulSpeedWhenHpGreatThanX", "0.6", "0.2", "", nothing, speed, 1},
        {"mulDecDamageWhenHpLittleThanX", "0.6", "0.5", "", wound, hp, 1, 50},
        {"mulDecDamageWhenHpLittleThanX", "0.4", "0.5", "", wound, hp, 1},
        {"extraInvincibleOnDeath", "3", "", "", nothing, sparedDeath, 1, 3},
        {"setPlayerSheildProtectTime", "1.5", "", "", nothing, shieldTime, 1, 1.5f},

        {"mulAtkWhenHpGreatThanX", "0.4", "0.5", "", nothing, damage, 1.5f},
        {"mulAtkWhenHpGreatThanX", "0.6", "0.5", "", nothing, damage, 1},
        {"mulAtkWhenHpLittleThanX", "0.6", "0.5", "", nothing, damage, 1.5f},
        {"mulAtkWhenHpLittleThanX", "0.4", "0.5", "", nothing, damage, 1},
        {"mulAtkRangeWhenHpLittleThanX", "0.6", "0.5", "", nothing, size, 1.5f},
        {"mulCoolDownWhenHpLittleThanX", "0.6", "-0.5", "", nothing, cooldown, 0.5f},
        {"mulBulletSustainWhenHpLittleThanX", "0.6", "1", "", nothing, lasts, 2},
        {"extraAtkByLvl", "0", "5", "10", nothing, damage, 1.2f},
        {"extraAtkByLvl", "0", "5", "3", nothing, damage, 1.15f},
        {"addSkillEffect", "0", "Damage,Bullet_num", "0,2", nothing, bullets, 1, 2},
        {"mulSkillEffect", "6011", "Damage,CoolTime", "0.5,-0.1", nothing, cooldown, 0.9f},
        {"mulSkillEffect", "6011", "CoolTime", "-1.5", nothing, cooldown, 0.2f},
        {"mulSkillEffect", "6012", "Damage", "0.5", nothing, damage, 1},

        {"recoverHpPerSecs", "5", "0.1", "", fiveSeconds, hp, 1},  // only passive skills heal so
        {"extraSkillSelect", "2", "", "", begin, offers, 1, 2},
    };
    // The first is read by nothing; the others change skills and their hits.
    std::set<std::string_view> tested{"releaseSkillOnKillNumber", "addSkillBuff", "mulSpecialAndBossDamage",
                                      "mulDamageOnMonster"};
    for (auto& row : rows) {
        // The id of the new effect is kept in the row, as the same action stands in the tables
        // several times with other parameters.
        row.id = effect(row.action, row.first, row.second, row.third);
        tested.insert(row.action);
    }
    // Walks through the numbers of the actions that react to a fight and skips those without a
    // name. An action that is added there without a row above makes the test fail with its name.
    for (int action = 200; action < 400; action++)
        if (auto name = nameOf(E_PredicateActionType(action)); !name.empty())
            EXPECT_TRUE(tested.contains(name)) << name;
    int soup = 7999001;
    std::string heals = join(effect("recoverHpPerSecs", "5", "0.1"));
    // A passive skill that carries the healing effect, for the last check: worn by itself the same
    // effect does nothing.
    tables.add(tables.skills, soup,
               sm_skills{.skillId = soup, .skillType = 2, .predicates = Text(std::string_view(heals))});
    // Comes after all the effects and the skill have been added, for only then can they be found
    // by their ids.
    tables.load();
    battleScreen = &screen;
    // Without any protection of his own a wound of 100 takes exactly 100, which keeps the sums of
    // the table simple.
    side.HeroBase.dec_damage = side.HeroBase.BaseBuff.mulDecDamage = 0;
    const GateBattlingInfo rested = side;
    // Plays a row from the saved state and returns the value it looks at. The order matters: the
    // state is restored first, then hit points, level and effects are set, then the skills are
    // recalculated from them, and only then does something happen.
    auto after = [&](auto& row, GateBattlingInfo::Effects worn, std::vector<int> learnt = {}) {
        side = rested;
        // Half his hit points lie between the thresholds 0.4 and 0.6 of the table. The fifth level
        // gives extraAtkByLvl four steps of 5 percent, 1.2 times, or 1.15 times where its last
        // parameter allows three.
        side.hp = 500, side.CurrLevel = 5;
        side.PredicateInss = std::move(worn), side.skill_beidong = std::move(learnt);
        side.RecalculateSkillInfo();
        fight.skills.clear();
        // These lie outside the saved state, so they would carry over from the row before.
        fight.self().shieldLayers = screen.offers = 0;
        row.happens();
        return row.seen();
    };
    for (auto& row : rows) {
        // For example a wound under mulDecDamageWhenHpLittleThanX: without it 500 - 100 = 400, so
        // 400 * 1 + 50 = 450 is wanted. A revival has factor 0, as what he had before doesn't
        // matter: 0 + 500.
        float want = after(row, {}) * row.factor + row.more;
        // The tolerance is one percent of the wanted value, so a wanted 0 must be met exactly.
        EXPECT_NEAR(after(row, {{.tid = row.id}}), want, 0.01f * std::abs(want)) << row.action << ' ' << row.first;
    }
    // Takes the row of recoverHpPerSecs by its place, the last but one, so new rows belong above
    // these two. As part of a passive skill it does heal: 0.1 of a thousand once in five seconds,
    // 500 + 100 = 600.
    EXPECT_EQ(after(rows[std::size(rows) - 2], {}, {soup}), 600);
}

/*
 * Lets the player pick one skill from up to three cards in the middle of a fight. showOffer builds
 * FightSkillVo from the learnt skills and the offered ids, then fills the window from it through
 * showOwned and showCard. Those two also collect the icons that must flash, in combining and
 * offered, and update fades them on each frame. A refresh runs showOffer again in the same window.
 * Leaving goes through SelectSkill, where id 0 means that nothing is learnt.
 */
#include <cmath>

#include "battle/controller/offer.hpp"
#include "battle/fight.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/ease.hpp"
#include "foundation/audioControl.hpp"
#include "kit/kit.hpp"
#include "sdk/sdkCallBack.hpp"
#include "ui/battle/popUps.hpp"

Answer<> UI_BattleSelectSkillWindow::Init(bool isDark, int more) {
    ignoreStrayTaps(*this);
    // From the first frame on it takes the taps, or they would reach the fight.
    tween(ui["Veil"], 0.25f,
          [veil = ui["Veil"], from = isDark ? 1 : 0.1f](float part) { veil.alpha(between(from, 1, part)); });
    UIAudioManager::PlayUISound("shengji");
    ui["Panel/LevelText"].text(gate.self.CurrLevel);
    // more counts the choices after this one, so 2 shows as 3 left, and 0 hides the line.
    ui["Panel/Choices"].show(more).text("还能选", more + 1, "次");
    // This must come first: it fills the randomSkillList that the next line tests.
    showOffer(GateBattlingSkill::GetFightSelectSkill(gate.self));
    if (FightSkillVo.randomSkillList.empty()) SelectSkill(0);  // nothing is left to learn
    return closed;
}

// Fills the six slots and hides those beyond the end of the list. It only appends to combining, so
// the caller has to clear that before.
void UI_BattleSelectSkillWindow::showOwned(Obj slots, const std::vector<SkillItemVo>& owned) {
    for (int i = 0; i < 6; i++) {
        // The alpha is set back to 1 because update may have left the icon half faded, and it need
        // not flash in the new offer.
        Obj icon = slots[join(i)]["Icon"].show(i < int(owned.size())).alpha(1);
        if (!icon.active()) continue;
        icon.pic(owned[i].mo().icon);
        if (owned[i].isFlicker) combining.push_back(icon);
    }
}

void UI_BattleSelectSkillWindow::showOffer(const std::vector<int>& ids) {
    // Assigning the whole value also empties randomSkillList, so a refreshed offer doesn't pile up
    // on the former one.
    FightSkillVo = {.zhudongList = gate.self.skill_zhudong, .beidongList = gate.self.skill_beidong};
    for (int id : ids) FightSkillVo.randomSkillList.push_back({.typeId = id});
    // Both lists are refilled by showOwned and showCard below. Without the clearing, update would
    // go on fading icons of the former offer.
    combining.clear(), offered.clear();
    showOwned(ui["Panel/ActiveSkills"], FightSkillVo.zhudongSkill());
    showOwned(ui["Panel/PassiveSkills"], FightSkillVo.beidongSkill());
    for (int i = 0; i < 3; i++) {
        Obj card = ui[join("Panel/Cards/Card", i)].show(i < int(ids.size()));
        if (!card.active()) continue;
        showCard(card, FightSkillVo.randomSkillList[i]);
        // The cards appear one after another, and can't be tapped before: the finger may still be on the stick.
        tween(card, 0.45f, [card, late = 0.2f * float(i)](float part) {
            // Card 2 has late = 0.4, so it starts after 0.18 of the 0.45 seconds and ends with the
            // tween; card 0 is done after 0.27. All cards become tappable together, at part 1.
            float way = stretch(part, late, late + 0.6f);
            card.alpha(way).scale(between(0.7f, 1, outBack(way)))["ClickImage"].show(part == 1);
        });
    }

    E_SkillRefershType kind = GateManager::skillRefershType();
    Obj button = ui["Panel/RefreshButton"].show(kind != E_SkillRefershType::NotRefersh);
    bool forAdvert = kind == E_SkillRefershType::GuangGao;
    button["Text"].text(forAdvert ? "广告刷新" : "刷新");
    button["Left"].text(forAdvert ? "本场剩" : "免费，本场剩", GateManager::refreshesLeft(kind), "次");
    onTap(button, [this, forAdvert] { refreshOffer(forAdvert); });
}

// The Busy on the button lives until the routine ends, so it also covers the wait for the advert.
// The new offer is fetched only after that wait.
Routine UI_BattleSelectSkillWindow::refreshOffer(bool forAdvert) {
    Busy busy(ui["Panel/RefreshButton"]);
    if (forAdvert) co_await SDKCallBack::GuangGao();
    showOffer(GateManager::GetFightSelectSkill_Refersh());
}

void UI_BattleSelectSkillWindow::showCard(Obj card, const SkillItemVo& skill) {
    const sm_skills& row = skill.mo();
    bool active = row.skillType == int(E_SkillType::Auto);
    card["Kind"].only(lookOf(skill));
    card["TitleText"].text(row.name);
    card["MainIcon"].pic(row.icon);
    card["New"].show(row.starLv == 1 && row.skillType != int(E_SkillType::Immediate));
    bool better = row.starLv > 1 && !skill.isTupo();
    // The list counts from 0 and has to be in order of level: level 3 reads index 1, which is
    // level 2. Level 1 has no entry before it, so it is compared with its own text and nothing
    // gets marked.
    std::string_view before = better ? GetSkillListByTypeId(row.typeId)[row.starLv - 2]->desc : row.desc;
    card["DescText"].text(markChanges(row.desc, before)).color(active ? "#89672c" : "#4c7d48");
    showStars(card, skill);
    if (!skill.isTupo()) offered.push_back(card["Star"][join("star", skill.lv())]["Active"]);

    // 0 stands for no partner: it hides the place and skips the lookup in the skill table.
    int partner = active ? GateBattlingSkill::GetComposeSkillId(gate.self, skill.typeId) : 0;
    card["Partner"].show(partner);
    if (partner) card["Partner/Icon"].pic(config().skills[partner].icon);

    auto partners = skill.composeSkill(gate.self.skill_zhudong);
    auto possible = GateBattlingSkill::GetSkill(gate.self, E_SkillType::Auto);  // passive skills combine with these
    card["staticText"].show(!partners.empty());
    for (int k = 0; k < 2; k++) {
        Obj icon = card[join("ComboxSkill", k + 1)].show(k < int(partners.size()));
        if (!icon.active()) continue;
        icon.pic(partners[k].icon).alpha(1);
        if (partners[k].isFlicker) offered.push_back(icon);
        // The lock marks a partner whose type is not among the Auto skills that GetSkill gives for
        // this player.
        icon["Lock"].show(!contains(possible, partners[k].type));
    }
    // The id is copied, since skill refers into randomSkillList, which the next showOffer
    // replaces.
    onEveryTap(card["ClickImage"], [this, id = skill.typeId] { SelectSkill(id); });
}

// Skills that would combine flash, and on each card the star that it would light.
void UI_BattleSelectSkillWindow::update(float) {
    if (!fight.isFightStarted) return SelectSkill(0);  // the player gave up meanwhile
    // In 20 steps a second: without a graphics card the small stars would take half a core.
    float part = float(std::floor(std::fmod(frameTime.at(Clock::real), 0.8) * 20) / 16);
    // part goes from 0 to 15/16 within 0.8 seconds. The alpha is 1 at the start, 0.35 after 0.4
    // seconds, and then rises again. Both lists use the same part, so everything flashes in step.
    for (auto* flashing : {&combining, &offered})
        for (Obj icon : *flashing) icon.alpha(0.35f + 0.65f * std::abs(2 * part - 1));
}

void UI_BattleSelectSkillWindow::SelectSkill(int id) {
    if (id) GateBattlingSkill::SelectOneSkill(gate.self, id);
    close();
}

// Removes the next number with its percent sign from the front, and gives it.
static std::string_view cutNumber(std::string_view& rest) {
    // Without a digit the search gives npos, and removing more than the size is undefined. The
    // limit cuts everything instead, and the empty number then points to the end of the text.
    rest.remove_prefix(std::min(rest.find_first_of("0123456789"), rest.size()));
    std::string_view number = rest.substr(0, rest.find_first_not_of("0123456789.%"));
    rest.remove_prefix(number.size());
    return number;
}

// Compares the numbers by their place in the text, the first with the first and so on.
// "伤害20%，持续3秒" after "伤害15%，持续3秒" gets colour on 20% alone. Where the earlier text has run out of
// numbers, the remaining ones count as changed.
std::string markChanges(std::string_view words, std::string_view before) {
    std::string marked;
    while (!words.empty()) {
        // Kept before cutNumber moves words on. The number is a view into the same text, so the
        // stretch from here to its start is the plain part to copy.
        const char* from = words.data();
        std::string_view number = cutNumber(words);
        marked.append(from, number.data());
        marked += number == cutNumber(before) ? join(number) : join("<color=#d2450f>", number, "</color>");
    }
    return marked;
}

std::string_view lookOf(const SkillItemVo& skill) {
    return skill.isTupo() ? "Super" : skill.mo().skillType == int(E_SkillType::Auto) ? "Active" : "Passive";
}

void showStars(Obj holder, const SkillItemVo& skill) {
    holder["Star"].show(!skill.isTupo());
    holder["SuperStar"].show(skill.isTupo());
    // At level 2 of 5, stars 1 to 5 are shown and 1 and 2 are lit. A holder may have fewer than
    // nine stars; those not found are skipped. The alpha undoes what update left on a star that
    // flashed.
    for (int k = 1; k <= 9; k++)
        if (Obj star = holder["Star"].find(join("star", k)))
            star.show(k <= skill.maxLv())["Active"].show(k <= skill.lv()).alpha(1);
}

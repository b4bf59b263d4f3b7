/*
 * Plays the two lotteries of a fight, for skills and for gold, and then shows what was won. Each
 * box window's Init fetches prizes that are already settled and hands them to begin, which gives
 * each a slot on the ring. The start button sets off run, which moves the light through step and
 * calls stopAt at each prize, while countGold counts beside it. The light decides nothing, as
 * places is fixed before it moves. A skip shortens the waits and rounds, but the light ends on the
 * same slots.
 */
#include <algorithm>
#include <cmath>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/random.hpp"
#include "foundation/sequences.hpp"
#include "kit/kit.hpp"
#include "ui/battle/popUps.hpp"

namespace {
constexpr int ringSlots = 16;
constexpr float fastest = 0.02f;
constexpr std::string_view music = "ChouJiangBeiJing";

// Seconds to the next slot, by the time since the last round began.
float slowing(float seconds) {
    // The pace changes every 0.2 s: after 0.5 s, 0.5 / 0.2 is cut to 2, which gives 0.16. From 0.8
    // s on it stays at 0.3.
    constexpr float pace[] = {fastest, 0.09f, 0.16f, 0.23f, 0.3f};
    return pace[std::min(int(seconds / 0.2f), 4)];
}

BoxPrize prizeOf(int skillId) {
    const sm_skills& row = config().skills[skillId];
    return {row.icon, row.name.str(), row.desc.str(), skillId};
}
BoxPrize prizeOf(const GoldBujiVo& supply) {
    return {supply.icon, std::string(supply.name), join(supply.desc, "，获得", supply.goldNum, "金币")};
}
template <class List>
std::vector<BoxPrize> prizesOf(const List& list) {
    std::vector<BoxPrize> all;
    for (const auto& item : list) all.push_back(prizeOf(item));
    return all;
}
}  // namespace

Answer<> UI_BattleSkillBoxWindow::Init() {
    auto box = GateBattlingSkill::GetFightSkillBoxOpen(gate.self);
    ring->begin(prizesOf(box.boxList), prizesOf(box.prizeList), box.gold);
    return closed;
}
Answer<> UI_BattleGoodsBoxWindow::Init() {
    auto box = GateManager::GetFightGoldBoxOpen();
    int gold = 0;
    for (auto& prize : box.prizeList) gold += prize.goldNum;
    ring->begin(prizesOf(box.boxList), prizesOf(box.prizeList), gold);
    return closed;
}

void BaseXingyunlieche::created() {
    onTap(ui["Panel/StartButton"], [this] { run(); });
    for (auto part : {"Panel/ChouJiang", "Panel/SkipButton"})
        onTap(ui[part], [this] {
            // Only a tap during the draw skips. One before the start leaves bSkip false, so the
            // draw to come plays in full.
            bSkip = drawing;
            ui["Panel/SkipButton"].hide();
        });
}

bool drawsLots() { return isOpen("UI_BattleSkillBoxWindow") || isOpen("UI_BattleGoodsBoxWindow"); }

void BaseXingyunlieche::hidden() {
    if (!drawsLots()) UIAudioManager::StopUIMusic(music);  // the next one may have opened already
}

void BaseXingyunlieche::begin(const std::vector<BoxPrize>& possible, std::vector<BoxPrize> won, int gold) {
    prizes = std::move(won), givegold = gold;
    // run reads places[0], and RandomItem needs something to pick from, so empty lists end here,
    // before the music starts.
    if (prizes.empty() || possible.empty()) {
        logError("奖励列表出现错误  : ", prizes.size());
        return void(ui.hide());
    }
    UIAudioManager::PlayUIMusic(music);
    bSkip = drawing = false;
    ui["Panel"].show();
    ui["Panel/StartButton"].show();
    for (auto part : {"Panel/SkipButton", "Effect_1", "Effect_2"}) ui[part].hide();
    ui["Panel/RollText"].show(gold > 0)["NumText"].text(0);

    // Five prizes lie side by side, one or three anywhere.
    places.clear();
    int first = generalRandom.below(ringSlots);
    // Draws again when a slot is taken, so there must be no more prizes than slots, or the loop
    // would never end.
    while (places.size() < prizes.size()) {
        // Five go backwards from the first: 2, 1, 0, 15, 14, where adding ringSlots turns -1 into
        // 15. The train of lights trails the same way, so it covers all five when its head reaches
        // places[0].
        int next = prizes.size() == 5 ? first - int(places.size()) : generalRandom.below(ringSlots);
        next = (next + ringSlots) % ringSlots;
        if (!contains(places, next)) places.push_back(next);
    }
    for (int i = 0; i < ringSlots; i++) {
        auto* won = itemWith(places, i);
        // The pointer leads into places, so its distance from the first element is the prize's
        // index. The other slots get random fillers.
        const BoxPrize& shown = won ? prizes[size_t(won - &places[0])] : RandomItem(possible);
        slot(i)["IconImage"].pic(shown.icon);
        if (shown.skill) slot(i)["Skill"].show().only(lookOf({.typeId = shown.skill}));
        for (auto mark : {"ActiveImage", "Reward"}) slot(i)[mark].hide();
    }
}

Pause BaseXingyunlieche::step(float seconds) {
    haloIndex = (haloIndex + 1) % ringSlots;
    UIAudioManager::PlayUISound("ChouJiangXuanZhuan");
    int train = prizes.size() == 5 ? 5 : 1;
    for (int behind = 0; behind < train; behind++) {
        Obj halo = slot((haloIndex - behind + ringSlots) % ringSlots)["ActiveImage"].show();
        // An earlier fade may still run, and would dim and hide the halo that was just lit.
        stopTweens(halo);
        tween(halo, 0.1f + seconds, [halo, behind](float part) {
            // Each light of the train starts 0.15 fainter than the one ahead: the fifth at 1 -
            // 0.15 * 4 = 0.4.
            halo.alpha((1 - part) * (1 - 0.15f * float(behind)));
            if (part == 1) halo.hide();
        });
    }
    return wait(bSkip ? 0.001f : seconds);
}

void BaseXingyunlieche::update(float) {
    for (auto rays : {"Effect_1", "Effect_2"}) ui[rays].turn(float(std::fmod(frameTime.at(Clock::real) * 20, 360)));
}

// The slot of a prize stays lit.
Answer<> BaseXingyunlieche::stopAt(int index) {
    slot(index)["Reward"].show();
    UIAudioManager::PlayUISound("kaibaoxiang");
    return tween(slot(index), 0.3f, [card = slot(index)](float part) { card.scale(between(1.35f, 1, outBack(part))); });
}

Routine BaseXingyunlieche::countGold() {
    Obj number = ui["Panel/RollText/NumText"];
    // One coin every 0.02 s or so, thus 30 take about 0.6 s. When run clears drawing, the loop
    // ends early and the full sum is written.
    for (int shown = 0; drawing && shown < givegold; shown++) {
        number.text(shown);
        co_await wait(fastest);
    }
    number.text(givegold);
}

Routine BaseXingyunlieche::run() {
    ui["Panel/StartButton"].hide();
    if (std::exchange(drawing, true)) co_return;
    ignoreStrayTaps(*this);  // the second tap of two would skip the draw
    bool many = prizes.size() > 1;
    ui[many ? "Effect_2" : "Effect_1"].show();
    for (float left = many ? 3 : 0; left > 0 && !bSkip; left -= fastest) co_await wait(fastest);
    countGold();

    // Gets up to speed in seven steps: each pace runs until 0.3 s are used up, which makes 1, 1, 2
    // and 3 steps.
    for (float pace : {0.42f, 0.32f, 0.22f, 0.12f})
        for (float left = 0.3f; left > 0; left -= pace) co_await step(pace);
    ui["Panel/SkipButton"].show(!bSkip);
    for (float left = 1; left > 0 && !bSkip; left -= fastest) co_await step(fastest);
    while (haloIndex != places[0] && !bSkip) co_await step(fastest);
    float spent = 0;  // in the last round
    // Unless the draw was skipped, the light stands on places[0] already. The step must come
    // before the test, or the braking round of sixteen steps would be left out.
    do {
        float pace = slowing(spent);
        spent += pace;
        co_await step(pace);
    } while (haloIndex != places[0]);

    stopAt(places[0]);
    for (size_t next = 1; next < places.size(); next++) {
        float pause = bSkip ? 0.01f : 0.5f;
        co_await wait(pause);
        // From slot 3 to slot 7 this takes 32 + 4 = 36 steps. Five prizes need none, since the
        // train covers them already.
        if (prizes.size() != 5)  // two more rounds, then on to the next prize
            for (int left = 2 * ringSlots; left > 0 || haloIndex != places[next]; left--) co_await step(0.03f);
        stopAt(places[next]);
    }
    ui["Panel/SkipButton"].hide();
    drawing = false;
    float rest = bSkip ? 0.5f : 1;
    co_await wait(rest);

    // Read while the ring is still shown, and in the order of prizes: from[k] belongs to
    // prizes[k].
    std::vector<Point> from;
    for (int place : places) from.push_back(slot(place).place());
    for (auto part : {"Panel", "Effect_1", "Effect_2"}) ui[part].hide();
    co_await open<UI_BattleGetRewardWindow>(prizes, from).outcome();
    ui["Panel"].show();  // hidden, it would pop up a frame late when another lottery follows
    ui.hide();
}

// --- What was won ---

Answer<> UI_BattleGetRewardWindow::Init(const std::vector<BoxPrize>& prizes, const std::vector<Point>& from) {
    Obj cells = ui["Panel/ParentPanel"], catcher = ui["Panel/ClickImage"].hide();
    cells.clear();
    for (int k = 0; k < 5; k++) ui[join("Panel/PosPanel/Pos", k)].show(k < int(prizes.size()));
    layoutNow();
    for (int k = 0; k < int(prizes.size()); k++) {
        const BoxPrize& prize = prizes[k];
        Obj cell = ui["Panel/Cell"].copy(cells).show();
        cell["Item/IconImage"].pic(prize.icon);
        cell["Detail/NameText"].text(prize.name);
        cell["Detail/DescText"].text(prize.desc);
        for (auto stars : {"Star", "SuperStar"}) cell["Detail"][stars].hide();
        if (prize.skill) showStars(cell["Detail"], {.typeId = prize.skill});
        cell["Super"].show(cell["Detail/SuperStar"].active());
        cell["Detail"].alpha(0);
        layoutNow();
        Point start = from[k], end = ui[join("Panel/PosPanel/Pos", k)].place();
        // Cells set off 0.3 s apart: the third starts at 0.6 s, lands at 1.2 s and has its text by
        // 1.4 s.
        float late = 0.3f * float(k), all = late + 0.8f;
        tween(cell, all, [=](float part) {
            float way = stretch(part * all, late, late + 0.6f), eased = outQuad(way);
            cell.moveTo({between(start.x, end.x, eased), between(start.y, end.y, eased)});
            cell.scale(between(0.6f, 1, outBack(way)));
            cell["Detail"].alpha(stretch(part * all, late + 0.6f, all));
        });
    }
    UIAudioManager::PlayUISound("gongxihuode");
    after(0.8f + 0.5f * float(prizes.size()), [catcher] { catcher.show(); });
    return closed;
}

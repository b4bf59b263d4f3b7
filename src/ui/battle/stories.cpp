#include "ui/battle/stories.hpp"

#include "battle/controller/waves.hpp"
#include "config/battle/story.hpp"
#include "config/character/hero.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/words.hpp"
#include "foundation/logHelper.hpp"
#include "kit/windows.hpp"
#include "net/fightProxy.hpp"
#include "player/heroView.hpp"
#include "ui/battle/battleMain.hpp"

namespace {
enum class ETaskDialogPosType { Center, Left, Right, OnlyLeft, OnlyRight, Narrator, Player, GradualLeft, GradualRight };

enum Speaker { one, two, nobody };           // on the left, on the right
enum Other { opposite, absent, unchanged };  // where the other one is; without him the speaker stands in the middle
struct Staging {
    ETaskDialogPosType position;
    Speaker speaker;
    Other other;
    const char* name = nullptr;  // the box that shows it; none: as in the line before
};
using enum ETaskDialogPosType;
constexpr Staging stagings[] = {
    {Left, one, opposite, "Left"},  // also for unknown positions
    {Right, two, opposite, "Right"},
    {Center, one, absent, "Left"},
    {OnlyLeft, one, absent},
    {OnlyRight, two, absent},
    {GradualLeft, one, unchanged},
    {GradualRight, two, unchanged},
    {Narrator, nobody, opposite, "Left"},
    {Player, nobody, unchanged},
};

std::string named(std::string words) {
    constexpr std::string_view place = "NickName";
    std::string name = withoutTags(me.baseInfo.name);  // a player's name may itself be that word
    for (size_t at = 0; (at = words.find(place, at)) != words.npos; at += name.size())
        words.replace(at, place.size(), name);
    return words;
}

// Sign by sign, over lines that are laid out already. Most signs have three bytes.
Answer<> type(Obj text, const std::string& words, float secondsEach, Clock clock = Clock::real) {
    stopTweens(text.text(words));
    return tween(
        text, secondsEach * float(words.size()) / 3, [text](float part) { text.amount(part); }, clock);
}
}  // namespace

void UI_TaskDialogWindow::created() {
    onEveryTap(ui["Panel/ClickImage"], [this] { ClickNext(); });
    onTap(ui["Panel/CloseButton"], [this] {
        if (ui["Panel/CanBeOff"].active()) storySkip = -1;
    });
}

Answer<> UI_TaskDialogWindow::Init(int gateId, int stageIndex) {
    mGateId = gateId, _stageIndex = stageIndex, mCurNum = 0, isTold = false;
    for (auto part : {"Veil", "Background", "Panel/One", "Panel/Two", "Panel/Frame", "Panel/ClickImage"})
        ui[part].hide();
    ui["Background"].color("#ffffff");
    ui["Panel/NameBox"].only("");
    ui["Panel/CanBeOff"].show(FightProxy::GateInfoVo{gateId}.knowsStory(stageIndex));
    ui["Panel/ContentText"].text("");
    turning.stop();
    if (GetDialog(gateId, stageIndex, 1))
        turning = begin();
    else
        close();
    return closed;
}

// The fight grows dark, the story fades in from black, and out to black.
Routine UI_TaskDialogWindow::begin() {
    co_await darken(0, 1, 1);
    for (auto part : {"Veil", "Panel/Frame", "Panel/ClickImage"}) ui[part].show();
    Next();
    darken(1, 0, 1.5f);
}
Routine UI_TaskDialogWindow::end() {
    LogHelper::Log("对话结束");
    ui["Panel/ClickImage"].hide();
    co_await darken(0, 1, 1);
    isTold = true;
}
// Behaviours come before routines: what waits for the end of the story opens in the same frame, or the bright fight
// would flash up before the victory.
void UI_TaskDialogWindow::update(float) {
    if (!isTold) return;
    tell(&UI_BattleMainWindow::brighten);
    close();
}
Answer<> UI_TaskDialogWindow::darken(float from, float to, float seconds) {
    Obj black = ui["Panel/Black"];
    stopTweens(black.show());
    return tween(black, seconds, [=](float part) { black.alpha(between(from, to, part)); });
}

void UI_TaskDialogWindow::Next() {
    const sm_plot* line = GetDialog(mGateId, _stageIndex, ++mCurNum);
    if (!line) {
        turning = end();
        return;
    }
    isKeyEvent = line->isKeyOrder || !line->enableSpawnerId.empty();
    Obj background = ui["Background"].show(!line->backgroundRes.empty());
    if (background.active()) background.pic(line->backgroundRes);
    play(background, line->backgroundAnim);
    std::string_view words = line->dialogue, speaker = cut(words, ':');
    for (auto side : {"Left", "Right"}) ui["Panel/NameBox"][side]["NameText"].text(named(std::string(speaker)));
    stage(*line, speaker == "NickName");
    bool isAtOnce = line->changeEffectEnd.size() > 1;
    type(ui["Panel/ContentText"], named(std::string(words)), isAtOnce ? 0 : line->printTime);
}

// In a dialogue both speakers are seen, each on one side. The silent one is darkened.
void UI_TaskDialogWindow::stage(const sm_plot& line, bool heroSpeaks) {
    auto* known = itemWith(stagings, ETaskDialogPosType(line.leftright), &Staging::position);
    auto [_, who, other, name] = known ? *known : stagings[0];
    if (name) ui["Panel/NameBox"].only(name);
    Obj speakers[] = {ui["Panel/One"], ui["Panel/Two"]};
    Obj speaker = who == nobody ? Obj() : speakers[who];
    if (other == absent) speakers[!who].hide();
    bool enters = speaker && !speaker.active();
    if (speaker && (heroSpeaks || !line.speakerRes.empty()))
        speaker.pic(heroSpeaks ? me.CurHero().Mo().imgBig : line.speakerRes);
    for (int i : {0, 1}) {
        Obj each = speakers[i];
        bool speaks = i == who;
        float from = each.moved().x, dim = light[i];
        float to = other == absent ? 0 : other == unchanged && !speaks ? from : i ? 250 : -250;
        if (speaks && enters) from = to, dim = 1;
        stopTweens(each.scale(1).turn(0));
        tween(each, 1, [=, this](float part) {
            light[i] = between(dim, float(speaks), part);
            each.move({between(from, to, inOutQuad(std::min(1.f, part * 2))), 0});
            each.color(mix({64, 64, 64}, {}, light[i]));
        });
    }
    play(speaker.show(), !line.speakerAnim.empty() ? line.speakerAnim : enters ? "appear" : "");
}

// The first tap shows all words, the second goes on.
void UI_TaskDialogWindow::ClickNext() {
    if (Obj text = ui["Panel/ContentText"]; text.amount() < 1) {
        stopTweens(text.amount(1));
    } else if (!std::exchange(isKeyEvent, false) || GetDialog(mGateId, _stageIndex, mCurNum + 1)) {
        Next();
    }
}

// --- While the fight goes on ---

void UI_PlotDialogWindow::ShowPlot(std::string icon, std::string name, std::string content) {
    plotInfos.push_back({std::move(icon), std::move(name), std::move(content)});
    if (!showing.running()) showing = show();
}

// Also from half-way, when one speaks as the last bubble fades.
void UI_PlotDialogWindow::fade(float to) {
    stopTweens(bubble);
    tween(bubble, 0.2f,
          [bubble = bubble, from = bubble.alpha(), to](float part) { bubble.alpha(between(from, to, part)); });
}

Routine UI_PlotDialogWindow::show() {
    fade(1);
    while (!plotInfos.empty()) {
        Words next = std::move(plotInfos.front());
        plotInfos.pop_front();
        bubble["Icon"].pic(next.icon);
        bubble["NameText"].text(named(next.name));
        co_await type(bubble["ContentText"], named(next.content), 0.02f, Clock::game);
        co_await wait(2, Clock::game);
    }
    fade(0);
}

void UI_PlotDialogWindow::HidePlot() {
    showing.stop();
    plotInfos.clear();
    stopTweens(bubble.alpha(0));
}

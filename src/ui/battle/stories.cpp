#include "ui/battle/stories.hpp"

#include "app/kit/windows.hpp"
#include "config/battle/story.hpp"
#include "engine/core/text.hpp"
#include "engine/scene/ease.hpp"
#include "engine/ui/words.hpp"
#include "foundation/logHelper.hpp"
#include "player/player.hpp"

namespace {
enum class ETaskDialogPosType { Center, Left, Right, OnlyLeft, OnlyRight, Narrator, Player, GradualLeft, GradualRight };

std::string named(std::string words) {
    constexpr std::string_view place = "NickName";
    std::string name = shown(me.baseInfo.name);  // a player may call himself by that very word
    for (size_t at = 0; (at = words.find(place, at)) != words.npos; at += name.size())
        words.replace(at, place.size(), name);
    return words;
}

// Of several bytes each: a text is never cut within one.
std::string_view firstLetters(std::string_view words, int count) {
    std::string_view rest = words;
    while (count-- > 0 && !rest.empty()) nextCode(rest);
    return words.substr(0, words.size() - rest.size());
}
}  // namespace

void UI_TaskDialogWindow::created() {
    onTap(
        ui["Panel/ClickImage"], [this] { ClickNext(); }, 0);
    onTap(ui["Panel/CloseButton"], [this] { Close(); });
}

Answer<> UI_TaskDialogWindow::Init(int gateId, int stageIndex) {
    mGateId = gateId, _stageIndex = stageIndex, mCurNum = 0;
    closed = {};
    ui["Panel/Portrait"].pic("");
    Next();
    return closed;
}

void UI_TaskDialogWindow::Next() {
    const sm_plot* line = GetDialog(mGateId, _stageIndex, ++mCurNum);
    if (!line) {
        LogHelper::Log("对话结束");
        return Close();
    }
    std::string_view words = line->dialogue, speaker = cut(words, ':');
    using enum ETaskDialogPosType;
    auto position = ETaskDialogPosType(line->leftright);
    Obj name = ui["Panel/NameBox"], portrait = ui["Panel/Portrait"];  // both stay as they were where a line says nothing
    if (position == Right) name.only("Right");
    if (position == Center || position == Left || position == Narrator) name.only("Left");
    for (auto side : {"Left", "Right"}) name[side]["NameText"].text(named(std::string(speaker)));
    portrait.show(position != Narrator && position != Player);
    if (!line->speakerRes.empty()) {
        portrait.pic(line->speakerRes);
        tween(
            portrait, 0.25f, [portrait](float part) { portrait.alpha(part).scale(between(0.9f, 1, outBack(part))); },
            Clock::real);
    }
    speech = named(std::string(words));
    typing.stop();
    typing = type(speech, line->printTime);
}

Routine UI_TaskDialogWindow::type(std::string words, float secondsEach) {
    Obj text = ui["Panel/ContentText"];
    std::string_view told;
    text.text("");
    co_await wait(0.1f, Clock::real);
    for (int count = 1; told.size() < words.size(); count++) {
        told = firstLetters(words, secondsEach > 0.01f ? count : 9999);
        text.text(told);
        co_await wait(secondsEach, Clock::real);
    }
}

// The first tap shows all words, the second goes on.
void UI_TaskDialogWindow::ClickNext() {
    if (!typing.running()) return Next();
    typing.stop();
    ui["Panel/ContentText"].text(speech);
}

void UI_TaskDialogWindow::Close() {
    typing.stop();
    closeWindow(ui.name());
    Answer<> done = closed;
    done.arrive();
}

// --- While the fight goes on ---

void UI_PlotDialogWindow::ShowPlot(std::string icon, std::string name, std::string content) {
    plotInfos.push_back({std::move(icon), std::move(name), std::move(content)});
    if (!showing.running()) showing = show();
}

Routine UI_PlotDialogWindow::show() {
    Obj bubble = ui["Bubble"].show();
    while (!plotInfos.empty()) {
        Words next = std::move(plotInfos.front());
        plotInfos.pop_front();
        bubble["Icon"].pic(next.icon);
        bubble["NameText"].text(named(next.name));
        std::string words = named(next.content);
        std::string_view told;
        for (int count = 1; told.size() < words.size(); count++) {
            told = firstLetters(words, count);
            bubble["ContentText"].text(told);
            co_await wait(0.02f);
        }
        co_await wait(2);
    }
    bubble.hide();
}

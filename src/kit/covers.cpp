/*
 * Runs the screens that cover the game: two curtains, a loading screen and a sign for pending
 * answers. The first two are made on first use and kept across scenes, and their Show() and Hide()
 * return early when nothing would change. The loading bar follows a target that callers set. The
 * sign opens and closes with a count of the living Waiting objects.
 */
#include "kit/covers.hpp"

#include <algorithm>
#include <utility>

#include "engine/scene/clock.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/template.hpp"
#include "foundation/random.hpp"
#include "kit/localSettings.hpp"
#include "kit/windows.hpp"

namespace {
template <class W>
W& lasting() {
    if (!W::pInit) attach<W>(makeWindow(typeName<W>()).keep());
    return *W::pInit;
}

constexpr const char* smalltips[] = {
    "小贴士：岚川异录，大幅降低了游戏难度",
    "小贴士：过年玩什么游戏，岚川异录",
};
constexpr float tipSeconds = 2.5f, fadeSeconds = 0.5f;
}  // namespace

UI_SwitchSceneWindow& UI_SwitchSceneWindow::Instance() { return lasting<UI_SwitchSceneWindow>(); }

void UI_SwitchSceneWindow::created() {
    panel = ui["Panel"], left = panel["Left"], right = panel["Right"], lantern = panel["Lantern"];
    onBack(panel, [] {});
}

void UI_SwitchSceneWindow::draw(float to) {
    if (closed == to) return;
    float from = std::exchange(closed, to);
    stopTweens(panel.show());
    tween(panel, 0.6f, [=, this](float part) {
        // Half way through closing, inOutQuad(0.5) is 0.5, so `open` is 0.5: the curtains stand
        // 300 to either side, and the lantern has alpha 0.5 and scale 0.75.
        float open = 1 - between(from, to, inOutQuad(part));
        left.move({-600 * open, 0});
        right.move({600 * open, 0});
        lantern.alpha(1 - open).scale(1 - open / 2);
        if (part == 1) panel.show(to > 0);
    });
}

UI_LoadingWindow& UI_LoadingWindow::Instance() { return lasting<UI_LoadingWindow>(); }

void UI_LoadingWindow::created() {
    ground = ui["Ground"], scene = ui["Scene"];
    bar = scene["ProgressBar/Fill"], percent = scene["ProgressBar/Percent"], dot = scene["ProgressBar/Dot"];
    tips = scene["Tips"];
    onBack(scene, [] {});
    prepare();
}

void UI_LoadingWindow::prepare() {
    if (scene.active()) return;
    // Only a hidden ground gets a new picture, so one that is still fading out isn't swapped
    // before the player's eyes.
    if (!ground.active()) ground["Images"].only(join("Image", generalRandom.below(3)));
    stopTweens(ground.show().alpha(0.003f));  // one step of brightness: nobody sees it
}

void UI_LoadingWindow::Show() {
    if (scene.active()) return;
    prog = curt = 0;
    // Starts at the limit, so that a tip comes with the first frame that adds time and not after
    // 2.5 seconds.
    elips = tipSeconds;
    scene.show();
    // A fade left over from Hide() has to stop here, or its last step would hide the ground again.
    stopTweens(ground.show().alpha(1));
    update(0);  // or the first frame would have the bar of the last time
}

void UI_LoadingWindow::Hide() {
    if (!scene.active()) return;
    scene.hide();
    tween(ground, fadeSeconds, [this](float part) { ground.alpha(1 - part).show(part < 1); });
}

void UI_LoadingWindow::SetProgress(float percent) { prog = percent / 100; }
void UI_LoadingWindow::SetAddProgress(float more) { prog = std::min(1.f, prog + more / 100); }

void UI_LoadingWindow::update(float) {
    if (!scene.active()) return;
    // Covers a tenth of the gap per frame: towards 0.5 it goes from 0 to 0.05, then to 0.095. It
    // jumps when the target is full or lies behind the bar.
    curt += (prog - curt) * (prog < curt || prog >= 1 ? 1 : 0.1f);
    bar.amount(curt);
    percent.text(int(curt * 100), "%");
    dot.move({(curt - 0.5f) * bar.size().x, 0});
    if ((elips += frameTime.dt(Clock::real)) <= tipSeconds) return;
    elips = 0;
    // The stored index can be any int. The unsigned cast keeps the remainder from being negative,
    // and with two tips index 1 wraps to 0.
    size_t tip = (unsigned(int(LocalSettings::LoadingWinSmallTipsIndex)) + 1) % std::size(smalltips);
    LocalSettings::LoadingWinSmallTipsIndex = int(tip);
    tips.text(smalltips[tip]);
    SetAddProgress(2);
}

void UI_WaitingForWindow::created() {
    onBack(ui, [] {});
}
void UI_WaitingForWindow::shown() {
    since = 0;
    ui["Panel"].hide();
}
void UI_WaitingForWindow::update(float) {
    since += frameTime.dt(Clock::real);
    ui["Panel"].show(since > 0.4f);
    ui["Panel/Ring"].turn(since * 360);
    ui["Panel/Inner"].turn(since * -360);
}
Waiting::Waiting() {
    all++;
    if (!isOpen("UI_WaitingForWindow")) openWindow("UI_WaitingForWindow");  // or it has gone with its scene
}
Waiting::~Waiting() {
    // Overlapping waits share one window; the last to end closes it.
    if (!--all) closeWindow("UI_WaitingForWindow");
}

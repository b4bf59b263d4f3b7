#include "flow/guide.hpp"

#include <cmath>

#include "engine/scene/clock.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/layers.hpp"
#include "engine/ui/reach.hpp"
#include "engine/ui/taps.hpp"
#include "foundation/functions.hpp"
#include "kit/unlocks.hpp"
#include "net/httpHelper.hpp"
#include "net/shopProxy.hpp"
#include "net/userProxy.hpp"

namespace {
constexpr int above = 1002, arrowAbove = 1003;  // the guide itself lies at 1000

struct Target {
    Obj button, light;
};

// The card of this title in the choice of a new skill.
Target cardOf(std::string_view title) {
    for (int i = 0; i < 3; i++)
        if (Obj card = findRoot("UI_BattleSelectSkillWindow/Panel/Cards").find(join("Card", i));
            card && card["TitleText"].words() == title)
            return {card["ClickImage"], card};
    return {};
}
Target find(const sGuidInfo& step) {
    if (step.type == 1) return cardOf(step.guidParameter);
    if (step.type) return {};
    return {findRoot(step.btnPath), step.lightPath.empty() ? Obj() : findRoot(step.lightPath)};
}

// The player was faster: he has chosen a skill, opened a chest, or taken today's gift, before a guide pointed at it.
bool isDone(int guide) {
    switch (E_GuideTypeState(guide)) {
        case E_GuideTypeState::Skill_Guide:
            return !isOpen("UI_BattleSelectSkillWindow");
        case E_GuideTypeState::GateBoxReceived_Guide:
            return std::ranges::any_of(me.gates.GateList, [](auto& gate) { return !gate.value.FirstReward.empty(); });
        case E_GuideTypeState::Shop_Guide:
            return !ShopProxy::isGiftLeft();
        default:
            return false;
    }
}

bool isUsable(Obj control) {
    if (!control.visible()) return false;
    while (control && !control.isInert()) control = control.parent();
    return !control;
}

// Dims everything else as long as it exists.
class Spotlight {
public:
    Spotlight(Obj panel, const Target& target) : panel(panel.show()), target(target) {
        this->target.light.order(above);
        this->target.button.order(above);
    }
    ~Spotlight() {
        panel.hide();
        target.light.order({});
        target.button.order({});
    }
    Spotlight(const Spotlight&) = delete;

private:
    Obj panel;
    Target target;
};

// The number of open windows: a new one may need the player's answer first.
size_t openWindows() {
    return std::ranges::count_if(layers(), [](auto& layer) { return layer.order < 1000; });
}
}  // namespace

void UI_GuidWindow::Show(int guide, int step) {
    if (!isOpen(typeName<UI_GuidWindow>())) openWindow(typeName<UI_GuidWindow>());
    if (pInit) pInit->lead(guide, step);
}

void UI_GuidWindow::created() {
    ui.keep();
    ui["Panel/Arrow"].order(arrowAbove);
    onTap(ui["Panel/Tip/IgnoreButton"], [this] { tapped = true; });
    answeredTap = [](Obj control) {
        if (pInit && control == pInit->targetObj) pInit->tapped = true;
    };
}
void UI_GuidWindow::hidden() { leading.stop(); }

void UI_GuidWindow::lead(int guide, int step) {
    if (leading.running() && (!forceSave || guide == curGuidID)) return;
    auto guides = GetGuides();
    auto* steps = guides.find(guide);
    if (!steps) return;
    leading.stop();
    curGuidID = guide, forceSave = false;
    leading = run(guide, *steps, step);
}

Routine UI_GuidWindow::run(int guide, std::vector<sGuidInfo> steps, int from) {
    for (size_t i = from; i < steps.size(); i++) {
        co_await nextFrame();  // the last tap may have opened a window, which fills its lists at the frame's end
        co_await wait(steps[i].delayTime);
        // The first step only leads to the page of the second. Whether that is needed shows when nothing covers the
        // page, since the player may leave it.
        if (i == 0 && steps.size() > 1) {
            Obj next;
            while (isUsable(next = find(steps[1]).button) && !bringIntoReach(next)) co_await wait(0.1f);
            i += isUsable(next);
        }
        const sGuidInfo& step = steps[i];
        for (tapped = false; !tapped;) {
            Target target = find(step);
            targetObj = target.button;
            bool isBusy = httpHelper().busy() || NewsWaits::holding;  // the answer may open a window
            if (!isBusy && (isDone(guide) || (step.notGoOn && !isUsable(targetObj)))) break;
            if (isBusy || !bringIntoReach(targetObj)) {
                co_await wait(0.1f);
                continue;
            }
            Spotlight spotlight(ui["Panel"], target);
            tell(step);
            play(ui["Panel"], "open");
            for (size_t windows = openWindows(); !tapped && spotOf(targetObj) && openWindows() <= windows;) {
                point(step);
                co_await nextFrame();
            }
        }
        if (!tapped || !step.forceSave) continue;
        forceSave = true;
        UserProxy::CompleteNewbieGuide(guide, true);
    }
    forceSave = true;
    co_await UserProxy::CompleteNewbieGuide(guide, true);
    UserProxy::CheckGuide();  // another guide may be due
}

void UI_GuidWindow::tell(const sGuidInfo& step) {
    bool speaks = step.floatWindowType == 2;
    Obj tip = ui["Panel/Tip"].show(!step.tips.empty()).move({step.tipsOffsetPos.x, -step.tipsOffsetPos.y});
    tip["Text"].text(step.tips);
    tip["Role"].show(speaks);
    tip["Name"].show(speaks);
    tip["IgnoreButton"].show(step.ignoreClickEvent);
    ui["Panel/Arrow"].turn(-step.arrAngle);
}

// Keeps the arrow at a target that may move, and lets it bob.
void UI_GuidWindow::point(const sGuidInfo& step) {
    float beckon = 14 * float(std::sin(frameTime.at(Clock::real) * 7));
    Point at = targetObj.place(), offset = step.arrOffsetPos;
    ui["Panel/Arrow"].moveTo({at.x + offset.x, at.y - offset.y + beckon});
}

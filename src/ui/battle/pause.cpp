// The pause, the revive, and the banners before a wave.
#include <algorithm>
#include <cmath>

#include "battle/fight.hpp"
#include "config/battle/gate.hpp"
#include "config/battle/skill.hpp"
#include "config/character/hero.hpp"
#include "engine/link/host.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "kit/covers.hpp"
#include "kit/kit.hpp"
#include "kit/levelManager.hpp"
#include "ui/battle/popUps.hpp"

void UI_BattlePauselWindow::created() {
    onTap(ui["Panel/ReturnToMain"], [this] {
        close();
        if (fight.isFightStarted) {
            GateManager::Fail(true);
            return GateManager::update(0);  // the result comes in this frame, or the bright fight would flash up
        }
        // Reached before the fight has started. Only a duel that has no ai.player yet goes
        // straight to the lobby.
        bool waits = fight.GameMode == E_FightModel::PvP && !gate.ai.player;
        if (waits) LevelManager::Instance().LoadLevel(E_Level::Main);  // else the result, with the prizes, is to come
    });
}

static void showSkills(Obj slots, const std::vector<int>& owned) {
    for (int i = 0; i < 6; i++) {
        Obj skill = slots[join(i)]["Skill"].show(i < int(owned.size()));
        // Slots beyond the skills owned are hidden, and must be left before owned[i] is read.
        if (!skill.active()) continue;
        SkillItemVo vo{.typeId = owned[i]};
        skill["Icon"].pic(vo.mo().icon);
        showStars(skill, vo);
    }
}

Answer<> UI_BattlePauselWindow::Init() {
    ignoreStrayTaps(*this);  // one would give the fight up
    showSkills(ui["Panel/ZhudongPanel"], gate.self.skill_zhudong);
    showSkills(ui["Panel/BeidongPanel"], gate.self.skill_beidong);
    ui["Panel/ReturnToMain/SoFar"].show(FightProxy::counts(fight.GameMode, false));
    return closed;
}

void showAfterBlow(Behaviour& window) {
    constexpr float whole = blowSeen + blowFades;
    // The alpha stays at its least for 0.3 s, then rises within 0.2 s: at 0.4 s it is 0.5.
    window.tween(window.ui, whole, [ui = window.ui](float part) {
        constexpr float leastThatTakesTaps = 0.001f;  // or they would reach the fight below
        ui.alpha(std::max(leastThatTakesTaps, stretch(part * whole, blowSeen, whole)));
    });
}

Answer<> UI_ResurrectionWindow::Init(const BattleScreen::Revive& choice) {
    // Taps count only after 0.3 + 0.45 = 0.75 s, when the window has been in full sight for 0.25
    // s.
    ignoreStrayTaps(*this, blowSeen);
    showAfterBlow(*this);
    ui["Panel/HeroImage"].pic(join(gate.self.HeroBase.Mo().img, "_Hurt"));
    ui["Panel/Left"].text("本场还能站起来", gate.self.GateMo().reliveLimit - gate.self.reliveNum, "次");
    int owned = me.baseInfo.cash;
    // Owning exactly the price is enough. With less, the price gets a colour and the button takes
    // no taps.
    bool enough = owned >= choice.price;
    std::string price = enough ? join(choice.price) : join("<color=#ed5c1d>", choice.price, "</color>");
    ui["Panel/Buy/Num"].text(price, "<size=30>/", owned, "</size>");
    ui["Panel/Buy"].inert(!enough).grey(!enough);
    auto choose = [this](std::string_view button, const char* counted, Call then) {
        onTap(ui[button], [this, counted, then = std::move(then)] {
            // The window is closed before `then` runs, whichever button it is. Giving up passes
            // nullptr, so no event is sent.
            close();
            if (counted) host::call("onEvent", {"FuHuo", counted, "1"});  // statistics of revives
            then();
        });
    };
    // Keeps a copy of pay, for choice is a reference that may be gone when the button is tapped.
    choose("Panel/Buy", "FuHuo_YuanBao", [pay = choice.pay] { showWaiting(pay()); });
    choose("Panel/Free", "FuHuo_GuangGao", choice.free);
    choose("Panel/CloseButton", nullptr, choice.giveUp);
    return closed;
}

// The banner comes in from one side, rests in the middle, and leaves on the other side.
static void passBy(Behaviour& banner) {
    constexpr float seconds = 2.4f;
    // A banner that is called again starts over. The earlier run would close it at its own end.
    stopTweens(banner.ui["Banner"]);
    banner.tween(banner.ui["Banner"], seconds, [ui = banner.ui](float part) {
        // Each way takes 0.12 * 2.4 = 0.29 s, so the banner rests for about 1.8 s in between.
        float in = stretch(part, 0, 0.12f), out = stretch(part, 0.88f, 1);
        float beat = 1 + 0.03f * std::abs(std::sin(part * 16));
        // Runs from -1100 to 0 while `in` grows, then on to 1100 while `out` does.
        ui["Banner"].move({-1100 * (1 - outQuad(in)) + 1100 * inQuad(out), 0}).scale(beat);
        ui["Glow"].alpha(std::min(in, 1 - out) * (0.6f + 0.4f * std::sin(part * 24)));
        if (part == 1) closeWindow(ui.name());
    });
}
void UI_BattleWarningWindow::Init() { passBy(*this); }
void UI_BattleBossWarningWindow::Init() {
    UIAudioManager::PlayUISound("BossChuChang");
    passBy(*this);
}

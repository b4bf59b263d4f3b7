/*
 * Tells the player's news in pop-ups, one after another. showUnlocks() starts a run of tellAll(),
 * or joins the one under way, and that opens a window for each piece of news. A window's Init
 * fills it and returns `closed`, so the run goes on only when the window has closed. Each piece is
 * reset before its window opens.
 */
#include "kit/unlocks.hpp"

#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "kit/cells.hpp"
#include "kit/windows.hpp"
#include "net/heroProxy.hpp"
#include "net/unlocks.hpp"
#include "net/userProxy.hpp"
#include "player/heroView.hpp"

namespace {
constexpr float celebration = 0.8f;  // seconds until a tap closes it

// Pop-ups that show one new thing and are tapped away.
template <class W>
struct Announcement : PopUp<W> {
    // Called at the end of Init, and so after the window was shown: shown() renews `closed`, and
    // an answer taken earlier would be the old one. The `this->` is needed because the base class
    // depends on W.
    Answer<> celebrate(std::string_view sound = "jiesuo") {
        UIAudioManager::PlayUISound(sound);
        play(this->ui["Panel"], "jiesuo");
        // It takes the tap that closes the window, so while it is hidden a hasty tap can't skip
        // the news.
        this->ui["ClickImage"].hide();
        this->after(celebration, [this] { this->ui["ClickImage"].show(); });
        return this->closed;
    }
};
}  // namespace

struct UI_LevelUPWindow : Announcement<UI_LevelUPWindow> {
    Answer<> Init(const UserProxy::LevelUpgradeVo& up) {
        ui["Panel/HeroImage"].pic(join(config().hero[me.heros.CurrentHeroId].img, "_Proud"));
        ui["Panel/OldLevel"].text("<color=#fdfdfa>", up.oldLevel, "</color>级");
        ui["Panel/NewLevel"].text("<color=#b9e84a>", up.newLevel, "</color>级");
        itemCells(*this, "Panel/Reward/ItemPrefab", up.reward);
        return celebrate("dengjitisheng");  // the level rises
    }
};

struct UI_UnlockRoleWindow : Announcement<UI_UnlockRoleWindow> {
    Answer<> Init(int id) {
        const sm_hero& hero = config().hero[id];
        ui["Panel/HeroImage"].pic(hero.imgBig);
        ui["Panel/NameText"].text(hero.name);
        ui["Panel/DescText"].text(hero.desc);
        ui["Panel/SpecialText"].text(Vo_Hero({.Id = id}).spectialPredicateDesc());
        ui["Panel/Rarity"].only(hero.rarity);
        return celebrate();
    }
};

struct UI_UnlockSkillWindow : Announcement<UI_UnlockSkillWindow> {
    Answer<> Init(int id) {
        const sm_skills& skill = config().skills[id];
        ui["Panel/Icon"].pic(skill.icon);
        ui["Panel/NameText"].text(skill.name);
        ui["Panel/DescText"].text(skill.desc);
        return celebrate();
    }
};

// The picture of a new function flies to its button.
struct UI_UnlockWindow : Announcement<UI_UnlockWindow> {
    // Init sets both, and fly() uses them when the tap comes.
    Obj icon, target;

    void created() override {
        onTap(ui["ClickImage"], [this] { fly(); });
        // Back works only while ClickImage is there: not in the first 0.8 seconds, and not during
        // the flight, which would otherwise start twice.
        onBack(ui, [this] {
            if (ui["ClickImage"].active()) fly();
        });
    }
    static Obj buttonOf(int function) {
        const sm_fun_unlock& row = config().fun_unlock[function];
        return findRoot(row.moduleName).find(row.cmptPath);
    }
    Answer<> Init(int function) {
        target = buttonOf(function);
        // A closed window keeps its content, and the last flight left the picture at a button and
        // at half size. So place, size and the fading around it are set anew.
        icon = ui["Panel/Icon"].pic(newsOf(function)).move({}).scale(1);
        ui["Panel/NameText"].text(config().fun_unlock[function].name);
        fadeAround(1);
        return celebrate();
    }
    // Climbs from the picture to the window and sets the neighbours at each level. The picture's
    // own ancestors are left out, as they hold it.
    void fadeAround(float alpha) {  // all but the picture
        for (Obj part = icon; Obj above = part.parent(); part = above)
            for (int i = 0; i < above.count(); i++)
                if (Obj beside = above.child(i); beside != part) beside.alpha(alpha);
    }
    Routine fly() {
        ui["ClickImage"].hide();
        Point from = icon.place(), to = target.place();
        // Halfway in time, inQuad gives a quarter of the way, and the picture has three quarters
        // of its size.
        auto step = [this, from, to](float part) {
            icon.moveTo(from + (to - from) * inQuad(part)).scale(1 - part / 2);
            fadeAround(1 - stretch(part, 0, 0.5f));  // one sees where it lands
        };
        Answer<> arrived = tween(icon, 0.6f, step);
        co_await arrived;
        // Closing lets `closed` arrive, and with it tellAll() goes on to the next news.
        close();
    }
    // The icon from the config goes first, then the button's picture. An empty result means that
    // there is nothing to show.
    static Picture newsOf(int function) {
        std::string_view own = config().fun_unlock[function].iconName;
        return own.empty() ? pictureIn(buttonOf(function)) : pictureOf(own);
    }
    static Picture pictureIn(Obj button) {  // its own, or the first that lies in it
        Picture own = button.picture();
        for (int i = 0; i < button.count() && !own; i++) own = pictureIn(button.child(i));
        return own;
    }
};

namespace {
Answer<> tellAll() {
    // Nothing has been reset yet, so what is held back is still there for a later call.
    if (NewsWaits::holding) co_return;
    if (auto up = UserProxy::GetLevelUpgradeVo()) {
        // Reset before the wait: if the scene ends with the pop-up open, the wait fails and
        // nothing after it runs.
        UserProxy::ResetUnlockInfo(UserProxy::Told::level, 0);
        co_await open<UI_LevelUPWindow>(*up);
    }
    // Walks a copy, because the list may change during the reset or while a pop-up is open.
    for (int hero : std::vector(me.heros.roleCardUnlockHeroList)) {
        HeroProxy::ResetUnlockHero(hero);
        co_await open<UI_UnlockRoleWindow>(hero);
    }
    for (int function : UserProxy::GetFunUnlockList()) {
        // The lobby may have opened at another tab. Then its own one tells it, once that is seen.
        if (!findRoot(config().fun_unlock[function].moduleName)) continue;
        // Comes after the `continue`, so a function whose window is absent stays recorded, and
        // before the picture test, so one without a picture is done with.
        UserProxy::ResetUnlockInfo(UserProxy::Told::function, function);
        // A mere "+" has no picture to show, and is no news.
        Obj button = UI_UnlockWindow::buttonOf(function);
        if (!button) logError("no button opens the function ", function);
        if (UI_UnlockWindow::newsOf(function)) co_await open<UI_UnlockWindow>(function);
    }
    for (int skill : UserProxy::GetSkillUnlockList()) {
        UserProxy::ResetUnlockInfo(UserProxy::Told::skill, skill);
        co_await open<UI_UnlockSkillWindow>(skill);
    }
    // Reached only when all pop-ups have closed, so a guide doesn't start beneath one.
    UserProxy::CheckGuide();
}
}  // namespace

// The static answer outlives the call, so that later callers can share it. Once it is no longer
// open, the next call starts a new run, also after one that was held back.
Answer<> showUnlocks() {
    static std::optional<Answer<>> telling;
    if (!telling || !telling->open()) telling = tellAll();
    return *telling;
}

// The hero's own window doesn't ask NewsWaits; only the news after it can be held back.
Answer<> showHero(int id) {
    co_await open<UI_UnlockRoleWindow>(id);
    co_await showUnlocks();
}

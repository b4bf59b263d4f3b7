// The heroes: choosing one for the fight, unlocking new ones, and their stars.
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/log.hpp"
#include "engine/scene/tween.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/textColors.hpp"
#include "kit/kit.hpp"
#include "net/heroProxy.hpp"
#include "player/heroView.hpp"

using namespace WindowsTextColorConst;

// Browsing and fighting are kept apart: `hero` is the id being looked at, while
// me.heros.CurrentHeroId is the one that fights. Every button acts on `hero`, and changed()
// redraws the window from it and from `me`.
struct UI_SwitchRoleWindow : Window<UI_SwitchRoleWindow> {
    static constexpr int stars = 5;
    int hero = 0;   // the shown hero
    // Zero when the star panel is opened by its button. raise() sets it to the new star level, and
    // that turns the animations on.
    int risen = 0;  // the star that was gained just now
    // Kept so that a new presentation can stop the one before it.
    Routine presenting;
    bool presented = false;  // the price of the next star is shown a moment after the stars
    Obj panel, ShengxingPanel, ShuxingPanel;

    void created() override {
        panel = ui["Panel"], ShengxingPanel = panel["ShengxingPanel"], ShuxingPanel = panel["ShuxingPanel"];
        onTap(panel["ShengxingButton"], [this] {
            ShengxingPanel.show();
            risen = 0;
            presenting = presentStars();
        });
        onTap(panel["ShuxingButton"], [this] { OpenShugxingPanel(); });
        onTap(panel["ChuzhanButton"], [this] { send(); });
        onTap(panel["JiesuoButton"], [this] { unlock(); });
        onTap(ShengxingPanel["ShengxingButton"], [this] { raise(); });
    }
    void shown() override {
        hero = me.heros.CurrentHeroId;
        ShengxingPanel.hide(), ShuxingPanel.hide();
    }

    // Gives a default Vo_Hero when the id is not in Dic. Its Id of 0 is what showStars() tests
    // for.
    Vo_Hero curHero() const {
        const Ins_Hero* owned = me.heros.Dic.find(hero);
        return owned ? Vo_Hero(*owned) : Vo_Hero();
    }

    void changed() override {
        SetHeroInfo();
        if (ShengxingPanel.active()) showStars();
        const std::vector<Vo_Hero> heroes = heroSort(me);
        panel["ScrollView"].fill("Viewport/Prefab", heroes, [this](Obj row, const Vo_Hero& each) {
            row["Active"].show(each.Id == me.heros.CurrentHeroId);
            row["Select"].show(each.Id == hero);
            row["RoleGrey"].show(!each.isUnlock);
            row["Tips"].show(each.isCanUnlock() || each.isCanStrengthenStar());
            row["Rarity"].only(each.Mo().rarity);
            row["Role/IconImage"].pic(each.Mo().imgBig);
            // The id is captured by value because `each` refers into `heroes`, which is gone once
            // changed() returns, long before a tap.
            onTap(row["ClickImage"], [this, id = each.Id] {
                hero = id;
                news();
            });
        });
        // Scrolls during opening only, so that a later redraw does not pull the list away from
        // where the player has moved it.
        if (isOpening) showMarked(heroes);
    }

    // The mark that led here must be in sight.
    void showMarked(const std::vector<Vo_Hero>& heroes) {
        // The lowest rank wins, and the first among equals. Ranks 2, 1, 0, 0 give index 2; if no
        // hero has a mark, all rank 2 and the list stays at its first row.
        auto marked = std::ranges::min_element(heroes, {}, [](const Vo_Hero& each) {
            return each.isCanUnlock() ? 0 : each.isCanStrengthenStar() ? 1 : 2;
        });
        Obj rows = panel["ScrollView/Viewport/Content"];
        scrollTo(panel["ScrollView"], rows.child(int(marked - heroes.begin())), 0);
    }
    // Who was unlocked or sent has moved up in the list.
    void showChosen() {
        // Sorted anew, since the reply may have changed the order. The rows are filled in this
        // same order, so an index here is also the child's index.
        const std::vector<Vo_Hero> heroes = heroSort(me);
        auto chosen = std::ranges::find(heroes, hero, &Vo_Hero::Id);
        scrollTo(panel["ScrollView"], panel["ScrollView/Viewport/Content"].child(int(chosen - heroes.begin())));
    }

    void SetHeroInfo() {
        Vo_Hero shown = curHero();
        const sm_hero& kind = shown.Mo();
        bool isOwn = shown.isUnlock == 1, fights = shown.Id == me.heros.CurrentHeroId;
        panel["ShuxingButton"].show(kind.specific_skillId);
        if (kind.specific_skillId) {
            panel["ShuxingButton/Name"].text(shown.SpecificSkillName());
            panel["ShuxingButton/IconImage"].pic(shown.SpecificSkillIcon());
        }
        for (auto part : {"Star", "ShengxingButton", "ChuzhanButton"}) panel[part].show(isOwn);
        panel["JiesuoButton"].show(!isOwn);
        panel["Rarity"].only(kind.rarity);
        Battle_HeroBase stats = shown.stats();
        panel["HP/NumText"].text(int(stats.hp));
        panel["Attack/NumText"].text(int(stats.atk));
        panel["Name/NameText"].text(kind.name);
        panel["IconImage"].pic(kind.imgBig);
        // The stars are children named "1" to "5", hence the count from 1. A starLv() of 3 lights
        // 1, 2 and 3.
        for (int i = 1; i <= stars; i++) panel["Star"][join(i)]["Active"].show(i <= shown.starLv());
        panel["Desc/DescText"].text(shown.spectialPredicateDesc());
        panel["Proprety/PropretyText"].text(kind.desc);

        int own = shown.heroDebris_self(), need = shown.heroDebris_UnlockNeed();
        panel["JiesuoButton"].inert(own < need);
        // With 3 pieces of 10 the 3 is red and the button inert; with 10 of 10 the text is plain
        // and the button works.
        panel["JiesuoButton/Num"].text(own < need ? GetColorText(mQuality_red, own) : join(own), "/", need);
        panel["ShengxingButton/Tips"].show(shown.isCanStrengthenStar());
        panel["ChuzhanButton"].inert(fights)["Text"].text(fights ? "已出战" : "出战");
    }

    Routine send() {
        Busy busy(panel["ChuzhanButton"]);
        co_await HeroProxy::SwithHero(hero);
        showChosen();
    }
    Routine unlock() {
        Busy busy(panel["JiesuoButton"]);
        co_await HeroProxy::UnlockHero(hero);
        showChosen();
        showHero(hero);
    }

    // What each star brings, those that are reached and the others.
    void showLevels(Obj list, const std::map<int, std::string>& words, int reached) {
        for (int i = 1; i <= stars; i++) {
            Obj row = list["Viewport/Content"][join(i)];
            auto known = words.find(i);
            row.show(known != words.end());
            if (known == words.end()) continue;
            for (auto state : {"Active", "Pass"}) row[state]["Desc/DescText"].text(known->second);
            row.only(i <= reached ? "Active" : "Pass");
        }
    }

    // Draws the panel twice: first with `presented` false, which holds back the price and the
    // button, then again after the pause with them.
    Routine presentStars() {
        // An earlier presentation may still be waiting. Left running, it would set `presented`
        // during this one's pause and show the price too soon.
        presenting.stop();
        presented = false;
        showStars();
        Obj list = ShengxingPanel["ScrollView"], row = list["Viewport/Content"][join(curHero().starLv())];
        scrollTo(list, row);
        if (risen) {
            play(row["Active"], "shengxing");
            play(row["Active/Star/Active"], "twinkling");
            play(ShengxingPanel["Star"][join(risen)]["Active/Active"], "twinkling");
            play(ShengxingPanel["IconImage"], "swelling");
        }
        // A gained star gets 1.5 seconds for its animations; a plain opening waits 0.5.
        float pause = risen ? 1.5f : 0.5f;
        co_await wait(pause);
        presented = true;
        showStars();
    }
    void showStars() {
        Vo_Hero shown = curHero();
        if (!shown.Id) return logError("当前英雄为kong");  // there is no hero
        int level = shown.starLv();
        ShengxingPanel["IconImage"].pic(shown.Mo().imgBig);
        for (int i = 1; i <= stars; i++) {
            Obj star = ShengxingPanel["Star"][join(i)]["Active"].show(i <= level);
            // After a rise to 3, star 3 shows its "Active" child and stars 1 and 2 show "Star".
            // With `risen` at 0 no star matches, so all show "Star".
            star.only(i == risen ? "Active" : "Star");
        }
        showLevels(ShengxingPanel["ScrollView"], shown.GetHeroStarPredicateInfo(), level);

        int own = shown.heroDebris_self(), need = shown.heroDebris_UpStarNeed();
        // At five stars there is no next price: the pieces and the button stay hidden and
        // MaxStarText takes their place, also after the pause.
        bool isHighest = level >= stars;
        ShengxingPanel["Suipian"].show(presented && !isHighest);
        colorPrice(ShengxingPanel["Suipian/Cur"].text(own), own >= need);
        ShengxingPanel["Suipian/Need"].text("/", need);
        ShengxingPanel["ShengxingButton"].show(presented && !isHighest).inert(own < need);
        ShengxingPanel["MaxStarText"].show(presented && isHighest);
    }
    Routine raise() {
        Busy busy(ShengxingPanel["ShengxingButton"]);
        HeroProxy::Hero_ret reply = co_await HeroProxy::StrengthenStar(hero);
        // The reply names the hero's id after the rise. It must be taken over before curHero() is
        // asked, or the lookup would use the former id.
        hero = reply.newHeroId;
        UIAudioManager::PlayUISound("shengji");
        // Set before presentStars(), which reads it to choose the animations and the pause.
        risen = curHero().starLv();
        presenting = presentStars();
    }

    // Filled at the tap and not by changed(), so its content stays as it was until the panel is
    // opened again.
    void OpenShugxingPanel() {
        Vo_Hero shown = curHero();
        ShuxingPanel.show();
        ShuxingPanel["Top/Name"].text(shown.SpecificSkillName());
        ShuxingPanel["Top/Desc"].text(shown.Specific_SkillDesc());
        ShuxingPanel["Top/IconImage"].pic(shown.SpecificSkillIcon());
        showLevels(ShuxingPanel["ScrollView"], shown.GetSpecificSkillInfo(), shown.starLv());
    }
};

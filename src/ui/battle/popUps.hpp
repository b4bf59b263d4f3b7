#pragma once
// The windows that a fight opens over its screen. They live in real time: below most of them the game stands still.
#include "battle/controller/gateManager.hpp"
#include "battle/controller/screen.hpp"
#include "kit/windows.hpp"
#include "player/skillItem.hpp"

std::string_view lookOf(const SkillItemVo&);  // the control that is its card or its disc: "Super", "Active", "Passive"
void showStars(Obj holder, const SkillItemVo&);  // in its "Star" row, or its "SuperStar"

// A skill's description, with a colour for each number that isn't the same at the level before.
std::string markChanges(std::string_view words, std::string_view before);

// The player's finger may still be on the stick: the window takes no taps at first, though its buttons look as always.
inline void ignoreStrayTaps(Behaviour& window, float seenAfter = 0) {
    window.ui.busy(1);
    window.ui.keepColours();
    window.after(seenAfter + 0.45f, [ui = window.ui] { ui.busy(-1); });
}

// The picture of the fight stays for a moment, so that the player sees the blow that felled him. Only then the window
// fades in.
constexpr float blowSeen = 0.3f, blowFades = 0.2f;
void showAfterBlow(Behaviour& window);
bool hasJustFallen();  // for the last time. Who gave up, or was offered a revive, has seen the blow already

// One of three skills at every new level.
struct UI_BattleSelectSkillWindow : PopUp<UI_BattleSelectSkillWindow> {
    // A fight that is dark already needn't grow so first. `more`: choices that follow this one.
    Answer<> Init(bool isDark = false, int more = 0);
    void SelectSkill(int id);
    void update(float) override;

private:
    void showOwned(Obj slots, const std::vector<SkillItemVo>&);
    void showOffer(const std::vector<int>& ids);
    void showCard(Obj card, const SkillItemVo&);
    Routine refreshOffer(bool forAdvert);
    FightSkillInfo FightSkillVo;
    std::vector<Obj> combining, offered;  // what flashes: owned skills, and marks on cards
};

// Shows the hero's skills, and the way out of the fight.
struct UI_BattlePauselWindow : PopUp<UI_BattlePauselWindow> {
    void created() override;
    Answer<> Init();
};

struct UI_ResurrectionWindow : PopUp<UI_ResurrectionWindow> {
    Answer<> Init(const BattleScreen::Revive&);
};

// Banners that go by themselves.
struct UI_BattleWarningWindow : Window<UI_BattleWarningWindow> {
    void Init();
};
struct UI_BattleBossWarningWindow : Window<UI_BattleBossWarningWindow> {
    void Init();
};

// A prize as the lotteries show it.
struct BoxPrize {
    std::string_view icon;
    std::string name, desc;
    int skill = 0;  // 0: the prize is gold
};

// The lucky train (XingYunLieChe): a light runs round a ring of sixteen possible prizes, and stops at the one, three or
// five that were won. They belong to the player already when the window opens.
struct BaseXingyunlieche : Behaviour {
    void created() override;
    void update(float) override;
    void hidden() override;
    void begin(const std::vector<BoxPrize>& possible, std::vector<BoxPrize> won, int gold);

private:
    Routine run();
    Routine countGold();
    Pause step(float seconds);  // to the next slot
    Answer<> stopAt(int slot);
    Obj slot(int index) { return ui["Panel/ChouJiang"].child(index); }

    std::vector<BoxPrize> prizes;
    std::vector<int> places;  // slots of the prizes, in their order
    int givegold = 0;
    int haloIndex = 0;  // the slot with the light
    bool drawing = false, bSkip = false;
};
struct UI_BattleSkillBoxWindow : PopUp<UI_BattleSkillBoxWindow> {
    void created() override { ring = &::attach<BaseXingyunlieche>(ui); }
    Answer<> Init();
    BaseXingyunlieche* ring = nullptr;
};
struct UI_BattleGoodsBoxWindow : PopUp<UI_BattleGoodsBoxWindow> {
    void created() override { ring = &::attach<BaseXingyunlieche>(ui); }
    Answer<> Init();
    BaseXingyunlieche* ring = nullptr;
};
bool drawsLots();  // one of them is open

// The prizes fly from their slots to the middle. A tap closes it.
struct UI_BattleGetRewardWindow : PopUp<UI_BattleGetRewardWindow> {
    Answer<> Init(const std::vector<BoxPrize>&, const std::vector<Point>& from);
};

// Settles the fight with the server, shows what it brought, and leads to the lobby.
struct FightResult : Behaviour {
    explicit FightResult(bool won) : won(won) {}
    void created() override;
    Answer<> begin();

private:
    void advise();
    Routine appear();
    Routine settle();
    Routine show(FightSettle);
    Routine leave();
    bool won;
    bool isBeaten = false;  // also who has climbed no layer, though his result is that of a victory
    Answer<> closed;
};
struct UI_BattleWinWindow : Window<UI_BattleWinWindow> {
    void created() override { result = &::attach<FightResult>(ui, true); }
    Answer<> Init();
    Routine showDamage();  // to the world boss
    FightResult* result = nullptr;
};
struct UI_BattleFailedWindow : Window<UI_BattleFailedWindow> {
    void created() override { result = &::attach<FightResult>(ui, false); }
    Answer<> Init();
    FightResult* result = nullptr;
};

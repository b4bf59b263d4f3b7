/*
 * Checks when a guide may dim the lobby, which control it leaves free, and when it counts as done.
 * The tests ask for guides with UI_GuidWindow::Show, let time pass and look at the guide's panel.
 * me.baseInfo.guide_type then tells which guide was finished last, often after exchangeAll has
 * settled the requests. A guide that never got its chance must not appear there.
 */
#include "flow/guide.hpp"

#include "battle/fight.hpp"
#include "content/tables/items.hpp"
#include "foundation/functions.hpp"
#include "net/fightProxy.hpp"
#include "tests/flow/lobby.hpp"
#include "ui/battle/popUps.hpp"

// A guide dims the screen only while the player can do what it asks for.
TEST_F(Lobby, AGuideWaitsForItsTargetAndLocksNothing) {
    constexpr int fight = int(E_GuideTypeState::GateFight_Guide), shop = int(E_GuideTypeState::Shop_Guide);
    const char *spotlight = "UI_GuidWindow/Panel", *start = "UI_BaseMainWindow/StartButton";
    signIn();
    UI_GuidWindow::Show(99);
    UI_GuidWindow::Show(fight);
    pass(3);
    EXPECT_FALSE(shows(spotlight)) << "the lobby isn't open";
    // Waits behind the fight's guide. At the end it must not lock the lobby, although the shop
    // isn't open.
    UI_GuidWindow::Show(shop);

    openWindow("UI_BaseMainWindow");
    exchangeAll();
    pass(1);
    EXPECT_TRUE(shows(spotlight));
    // Under a guide only its target can be tapped. The same button works again at the end of the
    // test, when nothing is dimmed any more.
    EXPECT_FALSE(tap("UI_BaseMainWindow/SettingButton"));
    openWindow("UI_SettingWindow");
    pass(1);
    EXPECT_FALSE(shows(spotlight)) << "it would lie over a window";
    EXPECT_TRUE(tap("UI_SettingWindow/Panel/CloseButton"));
    findRoot(start).inert();
    pass(1);
    EXPECT_FALSE(shows(spotlight)) << "the button does nothing now";
    findRoot(start).inert(false);
    pass(1);
    ASSERT_TRUE(shows(spotlight));

    // Without stamina the start button only opens a question. The tap was what the guide asked
    // for, so it counts as done although no fight begins.
    me.baseInfo.tili = 0;
    me.baseInfo.tili_ts = deviceNow();
    EXPECT_TRUE(tap(start));
    pass(0.1f);
    exchangeAll();
    pass(3);
    EXPECT_FALSE(shows(spotlight));
    EXPECT_EQ(me.baseInfo.guide_type, fight);
    EXPECT_TRUE(tap("UI_CueDialog/Panel/ConfirmButton"));
    pass(1);
    EXPECT_TRUE(tap("UI_BaseMainWindow/SettingButton"));
}

TEST_F(Lobby, AGuideThatWaitsFromBeforeLetsALampCatchFireFirst) {
    signIn();
    UI_GuidWindow::Show(int(E_GuideTypeState::GateFight_Guide));
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11001, .seconds = 60})));
    hearNews();
    openWindow("UI_BaseMainWindow");
    exchangeAll();
    // 24 looks at intervals of 0.08 s cover 1.92 seconds closely enough to notice even a short
    // flash of the panel. After another 1.5 seconds the lamp is done and the guide has to be
    // there.
    for (int i = 0; i < 24; i++) {
        pass(0.08f);
        EXPECT_FALSE(shows("UI_GuidWindow/Panel"));
    }
    pass(1.5f);
    EXPECT_TRUE(shows("UI_GuidWindow/Panel"));
}

TEST_F(Lobby, AGuideEndsWhenThePlayerWasFaster) {
    signIn();
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11001, .seconds = 60})));
    hearNews();
    const char* choice = "UI_BattleSelectSkillWindow";
    fight.isFightStarted = true;  // or the choice closes
    openWindow(choice);
    // Each row does what its guide wants without the guide's own tap: the choice closes, the prize
    // is taken, the gift is bought. Before that the guide must still be open, and within 2 seconds
    // afterwards it must be noted as done.
    std::pair<E_GuideTypeState, std::function<bool()>> rows[] = {
        {E_GuideTypeState::Skill_Guide, [=] { return closeWindow(choice), true; }},
        {E_GuideTypeState::GateBoxReceived_Guide,
         [] { return bool(resultOf(FightProxy::PassGateTsPrizeReceive(11001, 1))); }},
        {E_GuideTypeState::Shop_Guide, [] {
             return bool(
                 resultOf(ShopProxy::BuyGift(EnumShopGift::Daily_Shop, me.privateState.dailyShopRandItems[0], 0)));
         }}};
    for (auto& [guide, takes] : rows) {
        UI_GuidWindow::Show(int(guide));
        pass(2);
        EXPECT_TRUE(takes());
        EXPECT_NE(me.baseInfo.guide_type, int(guide)) << "it was still waiting";
        pass(2);
        exchangeAll();
        EXPECT_EQ(me.baseInfo.guide_type, int(guide)) << "others wait behind it";
    }
    // fight is shared by all tests, and a later one would otherwise begin in the middle of a
    // fight.
    fight.isFightStarted = false;
}

// The wait for the next step is over before the tapped window has filled its list.
TEST_F(Lobby, AGuideGoesOnAfterATapWithinALongFrame) {
    constexpr int wear = int(E_GuideTypeState::EquipWear_Guide);
    signIn();
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11000, .seconds = 60})));
    own(equipment(1, 1, 1, 1), 1);
    hearNews();
    openWindow("UI_BottomTabWindow");
    UI_GuidWindow::Show(wear);
    // Kept for the whole loop, because the steps are references into it.
    auto guides = GetGuides();
    for (const sGuidInfo& step : *guides.find(wear)) {
        pass(1.1f);
        ASSERT_TRUE(shows("UI_GuidWindow/Panel")) << step.btnPath;
        // The tap falls into a frame of a third of a second, so the guide's own waiting time
        // passes within that same frame.
        Frame{.input = [&] { EXPECT_TRUE(tap(step.btnPath)); }}.run(1 / 3.f);
    }
    exchangeAll();
    EXPECT_TRUE(me.store.Equip_isEquipped(1));

    pass(1);
    UI_GuidWindow::Show(int(E_GuideTypeState::EquipLvUp_Guide));
    pass(2);
    // The equipment page is already open, so the step that leads to it is left out and the guide
    // points at the card at once.
    EXPECT_FALSE(tap("UI_BottomTabWindow/Buttons/EquipButton")) << "the player is on its page";
    EXPECT_TRUE(tap("UI_EquipmentNewWindow/Panel/ScrollView/Viewport/Content/1/ClickImage"));
}

TEST_F(Lobby, AGuideWhoseCoveredPageIsLeftLeadsBackToIt) {
    constexpr int raise = int(E_GuideTypeState::EquipLvUp_Guide);
    signIn();
    ASSERT_TRUE(resultOf(FightProxy::settleFight({.won = true, .gateId = 11000, .seconds = 60})));
    own(equipment(1, 1, 1, 1), 1);
    own(equipment(2, 1, 1, 1), 1);
    hearNews();
    openWindow("UI_BottomTabWindow");
    press("UI_BottomTabWindow/Buttons/EquipButton");
    // The window of item 2 covers the page with the card that the guide needs, so the guide has to
    // wait. Leaving the page then must not finish it. It starts again from the tab that leads
    // there.
    press("UI_EquipmentNewWindow/Panel/ScrollView/Viewport/Content/2/ClickImage");
    UI_GuidWindow::Show(raise);
    pass(3);
    press("UI_BottomTabWindow/Buttons/GateButton");
    pass(3);
    exchangeAll();
    EXPECT_NE(me.baseInfo.guide_type, raise) << "used up unseen";
    EXPECT_TRUE(shows("UI_GuidWindow/Panel"));
    EXPECT_TRUE(tap("UI_BottomTabWindow/Buttons/EquipButton"));
}

TEST_F(Lobby, AGuideThatIsDueWhileAFightLoadsIsntUsedUp) {
    signIn();
    for (auto& [guide, steps] : GetGuides()) {
        // A guide is sorted by its first step: a type other than 0 marks one that belongs to a
        // fight.
        if (steps.front().type) continue;  // belongs to a fight
        UI_GuidWindow::Show(guide);
        pass(3);
        exchangeAll();
        EXPECT_NE(me.baseInfo.guide_type, guide);
        // Otherwise the next guide would only queue behind this one and never be tried itself.
        closeWindow("UI_GuidWindow");
        pass(0.1f);
    }
}

TEST_F(Lobby, EveryStepOfAGuidePointsAtAControl) {
    signIn();
    for (const sm_guide& step : config().guide) {
        std::string_view path = step.btnPath;
        if (path.empty() || path.find("/Content/") != path.npos) continue;  // cards and rows don't always exist
        // The part before the first slash names the window: for "UI_ShopWindow/Panel" that is
        // "UI_ShopWindow".
        openWindow(path.substr(0, path.find('/')));
        exchangeAll();
        EXPECT_TRUE(findRoot(path)) << path;
    }
}

TEST_F(Lobby, AGuideScrollsItsTargetToTheMiddleAlsoWhenAPartIsSeen) {
    // On the taller screen a part of the target is in view from the start. That must not be
    // enough: the guide still has to scroll until target and viewport share their middle.
    canvas.y = 2400;
    signIn();
    hearNews();
    openWindow("UI_ShopWindow");
    exchangeAll();
    UI_GuidWindow::Show(int(E_GuideTypeState::Shop_Guide), 1);
    pass(1);
    look("shop guide");
    EXPECT_TRUE(shows("UI_GuidWindow/Panel"));
    Obj view = findRoot("UI_ShopWindow/Panel/ScrollView/Viewport");
    EXPECT_NEAR(view["Content/meirishangdian/Item0"].place().y, view.place().y, 1);
    canvas.y = 1920;
}

TEST_F(Lobby, WhatIsSaidOfTheFirstNewSkillCoversNothingOfTheChoice) {
    constexpr int skill = int(E_GuideTypeState::Skill_Guide);
    signIn();
    fight.isFightStarted = true;  // or the choice closes
    Obj choice = openWindow("UI_BattleSelectSkillWindow")["Panel"], card = choice["Cards/Card0"];
    // Fills the card by hand as a real choice would. It needs an action for its tap, since a guide
    // doesn't point at a control that does nothing.
    card["TitleText"].text(GetGuides().find(skill)->front().guidParameter);
    UI_BattleSelectSkillWindow::pInit->onTap(card["ClickImage"], [] {});
    UI_GuidWindow::Show(skill);
    pass(1);
    look("skill guide");
    Obj said = findRoot("UI_GuidWindow/Panel/Tip");
    EXPECT_TRUE(said.visible());
    // Heights grow upwards and place() is the middle. A panel 1000 high with its middle at 900
    // ends at 1400, so on a screen of 1920 a tip 200 high needs its middle between 1500 and 1820.
    EXPECT_GE(said.place().y - said.size().y / 2, choice.place().y + choice.size().y / 2);
    EXPECT_LE(said.place().y + said.size().y / 2, canvas.y);
    fight.isFightStarted = false;
}

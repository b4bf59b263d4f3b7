// A control that the code asks for and the template lacks is logged, and fails the test.
#include <set>

#include "tests/app/lobby.hpp"

TEST_F(Lobby, EveryWindowOpensAndCloses) {
    signIn();
    for (std::string_view window : windowTypes()) {
        SCOPED_TRACE(window);
        EXPECT_TRUE(openWindow(window));
        pass(0.4f);
        closeWindow(window);
        pass(0.1f);
        EXPECT_FALSE(isOpen(window));
        EXPECT_EQ(std::exchange(faults, ""), "");
    }
}

// The back key closes a window of the lobby, or asks whether to leave the game where there is nothing to close.
TEST_F(Lobby, TheBackKeyLeadsOut) {
    signIn();
    hearNews();
    // These go by themselves.
    const std::set<std::string_view> stay = {"LoginSueccesPanel", "UI_UnlockWindow", "UI_WaitingForWindow"};
    for (std::string_view window : windowTypes()) {
        if (window.starts_with("UI_Battle") || window == "UI_ChallengeSkillWindow") continue;
        SCOPED_TRACE(window);
        openWindow(window);
        pass(1);
        exchangeAll();
        goBack();
        bool asks = isOpen("UI_CueDialog");
        if (asks) goBack();
        EXPECT_FALSE(isOpen("UI_CueDialog"));
        EXPECT_TRUE(asks || !isOpen(window) || stay.contains(window));
        for (std::string_view each : windowTypes()) closeWindow(each);
    }
}

// A control that the code asks for and the template lacks is logged, and fails the test.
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

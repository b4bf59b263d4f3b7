// The shared windows, as a player meets them.
#include <filesystem>

#include "tests/app/lobby.hpp"

using Kit = Lobby;

// A control that its template lacks is logged, and fails here.
TEST_F(Kit, EveryWindowWithATemplateOpensAndCloses) {
    signIn();
    for (std::string_view name : windowTypes()) {
        if (!std::filesystem::exists(join(GetStreamingPath(), "ui/", name, ".ui"))) continue;
        faults.clear();
        openWindow(name);
        pass(0.5f);
        EXPECT_TRUE(findRoot(name)) << name;
        closeWindow(name);
        EXPECT_FALSE(isOpen(name)) << name;
        openWindow(name);
        closeWindow(name, true);
        EXPECT_FALSE(findRoot(name)) << name;
        EXPECT_EQ(faults, "") << name;
    }
}

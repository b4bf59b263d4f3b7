/*
 * Switches the lobby between its five tabs and marks each button as open, locked or waiting. A tap
 * goes through TabClick, which stores the choice in the static chooseTab, closes the pages lying
 * over the tabs, opens the chosen window and closes the other four. It ends in changed(), which
 * redraws locks and tips from that same chooseTab, so the choice has to be stored before.
 */
#include "ui/lobby/bottomTab.hpp"

#include <algorithm>

#include "engine/core/contains.hpp"
#include "foundation/functions.hpp"
#include "kit/kit.hpp"
#include "net/redDots.hpp"
#include "net/unlocks.hpp"
#include "ui/challenge/challenge.hpp"

static constexpr struct {
    int tab;
    std::string_view button, window;
    E_FunUnlockType function;  // unknown: always open
} tabs[] = {{tabShop, "Buttons/ShopButton", "UI_ShopWindow", E_FunUnlockType::Shop},
            {tapEquip, "Buttons/EquipButton", "UI_EquipmentNewWindow", E_FunUnlockType::Equip},
            {tapGate, "Buttons/GateButton", "UI_BaseMainWindow", {}},
            {tapChallenge, "Buttons/TiaozhanButton", "UI_ChallengeWindow", E_FunUnlockType::Challange},
            {tapQiling, "Buttons/QilingButton", "UI_EvolveWindow", E_FunUnlockType::Qiling}};

// They are known by their order: above the tabs (0), below news and rewards, and not one of the bars.
std::vector<std::string_view> pagesOverTabs() {
    constexpr int bars = 100, pages = 200, news = 300;
    auto isPage = [](std::string_view window) {
        // Order 50 or 250 counts as a page here; 0, 100 to 199 and 300 upwards do not.
        int order = findRoot(window).order();
        return isOpen(window) && ((order > 0 && order < bars) || (order >= pages && order < news));
    };
    std::vector<std::string_view> open = windowTypes();
    std::erase_if(open, [&](auto window) { return !isPage(window); });
    return open;
}

void UI_BottomTabWindow::created() {
    for (auto& row : tabs) onTap(ui[row.button], [this, tab = row.tab] { TabClick(tab); });
}

void UI_BottomTabWindow::TabClick(int tab) {
    auto* wanted = itemThat(tabs, [tab](auto& row) { return row.tab == tab; });
    // An unknown number falls back to the gate row. The enum counts from 1 and the array from 0,
    // so tapGate = 3 gives tabs + 2, the third row; the rows have to keep the enum's order for
    // this.
    if (!wanted) wanted = tabs + tapGate - 1;
    chooseTab = wanted->tab;
    if (chooseTab != tapChallenge) UI_ChallengeWindow::subWindow = eChallengeSubWindow::None;
    for (auto page : pagesOverTabs()) closeWindow(page);
    openWindow(wanted->window);
    for (auto& row : tabs) {
        // wanted points into tabs itself, so comparing addresses is enough to find its row.
        ui[row.button]["ActiveImage"].show(&row == wanted);
        if (&row != wanted) closeWindow(row.window);
    }
    changed();  // what waited in the chosen tab is seen now
}

void UI_BottomTabWindow::changed() {
    for (auto& row : tabs) {
        bool open = row.function == E_FunUnlockType{} || UserProxy::isUnlock_FunType(row.function);
        ui[row.button].inert(!open)["Lock"].show(!open)["Gate"].text("通过第", UserProxy::gateBefore(row.function),
                                                                     "关");
        bool waits = UserProxy::isHasRedTip_Fun(row.function);        // never in the lobby, whose own buttons tell it
        bool seen = chooseTab == row.tab && row.tab == tapChallenge;  // the player looks at it
        ui[row.button]["Tips"].show(open && waits && !seen);
    }
}

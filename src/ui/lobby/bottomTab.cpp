#include "ui/lobby/bottomTab.hpp"

#include <algorithm>

#include "app/kit/kit.hpp"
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

void UI_BottomTabWindow::created() {
    for (auto& row : tabs) onTap(ui[row.button], [this, tab = row.tab] { TabClick(tab); });
}

void UI_BottomTabWindow::TabClick(int tab) {
    auto wanted = std::ranges::find(tabs, tab, [](auto& row) { return row.tab; });
    if (wanted == std::end(tabs) || !hasWindow(wanted->window)) wanted = tabs + tapGate - 1;
    chooseTab = wanted->tab;
    if (chooseTab != tapChallenge) UI_ChallengeWindow::subWindow = eChallengeSubWindow::None;
    openWindow(wanted->window);
    for (auto& row : tabs) {
        ui[row.button]["ActiveImage"].show(&row == wanted);
        if (&row != wanted) closeWindow(row.window);
    }
    closeWindow("UI_EquipmentComposeWindow");
}

void UI_BottomTabWindow::changed() {
    for (auto& row : tabs) {
        bool always = row.function == E_FunUnlockType{};
        bool open = hasWindow(row.window) && (always || UserProxy::isUnlock_FunType(row.function));
        ui[row.button].inert(!open)["Lock"].show(!open);
        ui[row.button]["Tips"].show(open && !always && UserProxy::isHasRedTip_Fun(row.function));
    }
}

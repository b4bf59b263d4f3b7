#pragma once
#include <string_view>
#include <vector>

#include "kit/windows.hpp"

enum ETabEnum : int { tabShop = 1, tapEquip, tapGate, tapChallenge, tapQiling };  // qi ling: the evolve tree

// The lobby's tabs. Exactly one of their windows is open.
struct UI_BottomTabWindow : Window<UI_BottomTabWindow> {
    inline static int chooseTab = tapGate;  // the lobby opens it again after a fight

    void created() override;
    void TabClick(int tab);  // also a locked one; an unknown number opens the gates
    void OpenTab() { TabClick(chooseTab); }
    void changed() override;
};

std::vector<std::string_view> pagesOverTabs();  // only the open ones

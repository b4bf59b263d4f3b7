#pragma once
// The equipment tab: what the hero wears, all pieces that the player owns, and a panel that improves one of them.
#include "kit/buttons.hpp"
#include "kit/windows.hpp"
#include "player/store.hpp"

struct UI_EquipmentNewWindow : Window<UI_EquipmentNewWindow> {
    void created() override;
    void shown() override;
    void changed() override;
    void InitAnimation();  // sorts the list anew, which otherwise keeps its order, and shows its top

private:
    // screen.cpp
    void list();
    void ShowEquipInfoPanel(int uid);
    void showPiece();

    // upgradePage.cpp
    void bindUpgradePage();
    void UpgradePanel(const Ins_Equip&);
    Routine wear(bool on);
    Routine upgrade(bool asFarAsHeCan);

    // gemPage.cpp
    void bindGemPage();
    void XiangqianPanel(const Ins_Equip&);
    void chooseGem(const Ins_Gem&);
    void ShowGemInfoPanel(const Ins_Gem&);
    Routine buySlot();
    Routine lockGem();
    Routine removeGem();
    void insertGem();
    Routine setGem(int type, int slotId, std::string done);
    void GemReplace(const Ins_Equip&);
    void ShowGemHechengPanel();
    Routine composeGems();
    void ShowShuxingtongjiPanel();

    // refinePanel.cpp
    void bindRefinePanel();
    void ShowXilianPanel();
    void showPossible();
    Routine refine();

    // resetPanel.cpp
    void bindResetPanel();
    void ShowHuishouPanel();
    Routine reset(bool ofQuality);

    std::vector<Ins_Equip> lstEquip;  // the pieces, as they were last sorted
    bool needCreate = true;           // they are to be sorted anew
    int piece = 0, gem = 0;           // uids of what the panels show
    Tabs pages, resets;               // upgrading and gems; levels and quality
    std::string ComposeGemParas;      // the gems that the compose panel shows
    Obj EquipInfoPanel, ReplaceGemPanel, HechengPanel, ShuxingtongjiPanel, XilianPanel, HuishouPanel;
};

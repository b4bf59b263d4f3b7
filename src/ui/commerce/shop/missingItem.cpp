#include "ui/commerce/shop/missingItem.hpp"

#include "kit/kit.hpp"
#include "ui/challenge/challenge.hpp"
#include "ui/commerce/shop/shop.hpp"
#include "ui/lobby/bottomTab.hpp"

// Says what the player lacks for a purchase, and leads to where it can be had.
struct UI_RequiresItemDialogWindow : Window<UI_RequiresItemDialogWindow> {
    void Init(const ItemVo& item) {
        std::string name = item.name();
        itemCell(*this, ui["Panel/ItemPrefab"], item);
        ui["Panel/TitleImage/TitleText"].text(name, "不足");
        ui["Panel/ContentText"].text("您的", name, "不足,还缺<color=#ed5c1dff>", item.count, "</color>", name);
        ui["Panel/GoText"].text("获取", name);
        ui["Panel/StonesText"].show(EnumItemType::QiLingStone == item.ItemType());
        onTap(ui["Panel/GoButton"], [this, type = EnumItemType(item.ItemType())] { go(type); });
    }
    void go(EnumItemType type) {
        close();
        if (type == EnumItemType::Gold) goToShop(E_ShopIndex::tongqian);
        if (type == EnumItemType::Cash) goToShop(E_ShopIndex::yuanbao);
        if (type == EnumItemType::QiLingStone) {  // main challenges give it
            UI_ChallengeWindow::subWindow = eChallengeSubWindow::ZhuXian;
            tell(&UI_BottomTabWindow::TabClick, int(tapChallenge));
        }
    }
};

void showMissing(const ItemVo& item) { open<UI_RequiresItemDialogWindow>(item); }

/*
 * Fills a dialog from one item whose count is the shortfall, and picks the way out by the item's
 * type. Gold and cash lead to their shelves in the shop, stones to the challenges. Init() settles
 * text and button together, and go() acts on the tap.
 */
#include "ui/commerce/shop/missingItem.hpp"

#include "foundation/functions.hpp"
#include "kit/kit.hpp"
#include "net/unlocks.hpp"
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
        constexpr auto challenges = E_FunUnlockType::Challange;
        bool forStones = EnumItemType::QiLingStone == item.ItemType();
        // Only stones can be out of reach. Then the text names the gate to pass first, and the
        // button is hidden.
        bool isLocked = forStones && !UserProxy::isUnlock_FunType(challenges);
        ui["Panel/GoText"].text(isLocked ? join("通过第", UserProxy::gateBefore(challenges), "关后，旧关挑战里能赢得")
                                         : join("获取", name));
        ui["Panel/StonesText"].show(forStones);
        // The type is copied, since the item is only a reference and the tap comes after Init()
        // has returned.
        onTap(ui["Panel/GoButton"].show(!isLocked), [this, type = EnumItemType(item.ItemType())] { go(type); });
    }
    void go(EnumItemType type) {
        // For a type that isn't listed below, closing is all that happens.
        close();
        if (type == EnumItemType::Gold) goToShop(E_ShopIndex::tongqian);
        if (type == EnumItemType::Cash) goToShop(E_ShopIndex::yuanbao);
        if (type == EnumItemType::QiLingStone) {  // main challenges give it
            // Set before the tab is tapped, so that the choice is already there when the page
            // opens.
            UI_ChallengeWindow::subWindow = eChallengeSubWindow::ZhuXian;
            tell(&UI_BottomTabWindow::TabClick, int(tapChallenge));
        }
    }
};

void showMissing(const ItemVo& item) { open<UI_RequiresItemDialogWindow>(item); }

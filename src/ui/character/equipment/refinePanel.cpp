// Refining (xilian) gives a gem another, random bonus.
#include "engine/scene/tween.hpp"
#include "foundation/sequences.hpp"
#include "kit/kit.hpp"
#include "net/storeProxy.hpp"
#include "ui/character/equipment/screen.hpp"

void UI_EquipmentNewWindow::bindRefinePanel() {
    onTap(XilianPanel["Xilian"], [this] { refine(); });
    onTap(XilianPanel["Propert"], [this] { showPossible(); });
}

void UI_EquipmentNewWindow::ShowXilianPanel() {
    Ins_Gem shown = me.store.gemStore.get(gem);
    ItemVo price = xiLianStone(shown.qual()).value_or(ItemVo{});
    int owned = me.store.items.get(price.typeId);
    quality(XilianPanel["Border"], shown.qual());
    XilianPanel["ContentText"].text(shown.predicateDesc());
    XilianPanel["Xilianshi/Cur"].text(owned).color(owned < price.count ? "#ff6b49" : "#8fe07a");
    XilianPanel["Xilianshi/Need"].text("/", price.count);
}

void UI_EquipmentNewWindow::showPossible() {
    Obj panel = ui["Panel/XilianPropertPanel"].show();
    panel["ScrollView"].fill("Viewport/citiaoInfo", me.store.gemStore.get(gem).predicateList(),
                             [](Obj row, const std::string& line) { row["ContentText"].text(line); });
}

// Possible bonuses roll by for at least three seconds, and until the server has answered. The new one then stands for a
// moment before a tap counts: a tap too many would refine it away unread.
Routine UI_EquipmentNewWindow::refine() {
    constexpr int turns = 31;
    constexpr float turn = 0.1f, stands = 0.6f;
    Ins_Gem shown = me.store.gemStore.get(gem);
    std::vector<std::string> pool = shown.predicateList();
    auto price = xiLianStone(shown.qual());
    if (!price || pool.empty() || me.store.items.get(price->typeId) < price->count) co_return toast("洗练石不足");
    Busy busy(XilianPanel["Xilian"]);
    busy.keepColours();  // one sees the words turn
    auto answer = StoreProxy::GemXiLian(gem);
    for (int i = 0; i < turns || answer.open(); i++) {
        XilianPanel["ContentText"].text(RandomItem(pool));
        co_await wait(turn);
    }
    ShowXilianPanel();
    co_await answer;  // after a refusal the old one stands there again
    play(XilianPanel["ContentText"], "shengxing");
    co_await wait(stands);
}

/*
 * Draws point boxes and the bar pieces between them, and gives each box one tap handler, which
 * claims if the box is reached and otherwise shows the featured item or the contents.
 */
#include "ui/commerce/events/pointBoxes.hpp"

#include "kit/cells.hpp"
#include "kit/equipmentInfo.hpp"

void showBoxes(Behaviour& window, Obj top, const std::vector<PointBox>& boxes) {
    int i = 0;
    for (const PointBox& box : boxes) {
        Obj shown = top[join("Box", i)], tapped = shown["ClickImage"], lid = shown;
        // A layout without a Box child keeps Open and Close directly under the slot, so lid stays
        // the slot itself and featured is not drawn.
        if (Obj chest = shown.find("Box")) {
            lid = chest.show(box.featured.empty());
            Obj cell = shown["ItemPrefab"].show(!box.featured.empty());
            for (const ItemVo& item : box.featured) itemCell(window, cell, item);
            cell["Duigou"].show(box.taken);
        }
        lid["Open"].show(box.taken);
        lid["Close"].show(!box.taken);
        shown["Tips"].show(box.reached && !box.taken);
        shown["NumText"].text(box.words);
        top[join("jindutiao/", i++)].amount(box.progress);
        tapped.show(!box.taken);
        window.onTap(tapped, [tapped, box] {
            if (box.reached)
                box.claim();
            else if (!box.featured.empty())
                open<UI_EquipmentInfoWindow>(box.featured.front(), tapped);
            else
                showContents(box.holds, tapped);
        });
    }
}

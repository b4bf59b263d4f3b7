/*
 * Draws point boxes with their bar pieces and gives each a tap that either claims or shows the
 * contents, depending on reached.
 */
#include "ui/commerce/pointBoxes.hpp"

#include "app/kit/rewards.hpp"

void showBoxes(Behaviour& window, Obj top, const std::vector<PointBox>& boxes) {
    int i = 0;
    for (const PointBox& box : boxes) {
        Obj shown = top[join("Box", i)], tapped = shown["ClickImage"];
        shown["Tips"].show(box.reached && !box.taken);
        shown["Open"].show(box.taken);
        shown["Close"].show(!box.taken);
        shown["NumText"].text(box.words);
        top[join("jindutiao/", i++)].amount(box.progress);
        tapped.show(!box.taken);
        // holds is copied into the tap, since box only refers to the caller's list, which may be
        // gone by then.
        if (box.reached)
            window.onTap(tapped, box.claim);
        else
            window.onTap(tapped, [=, holds = box.holds] { showContents(holds, tapped); });
    }
}

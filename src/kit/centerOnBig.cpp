#include "kit/centerOnBig.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/ease.hpp"
#include "engine/ui/scroll.hpp"

void CenterOnBig::created() {
    onDrag(ui, [this](Drag drag) {
        if (drag.phase == Drag::end) update(0);  // a quick swipe has moved it since the last frame
        held = drag.phase != Drag::end;
        if (!held) SetCenterChildIndex(index, MoveToCenterTime);
    });
}

void CenterOnBig::SetCenterChildIndex(int child, float seconds) {
    restless = seconds + 0.1f;
    scrollTo(ui, cells().child(child), seconds);
    if (std::exchange(index, child) != child && centred) centred(child);
}

void CenterOnBig::update(float) {
    Obj all = cells();
    float middle = ui.place()[Dir], nearest = INFINITY;
    int found = index;
    for (int i = 0; i < all.count(); i++) {
        Obj cell = all.child(i);
        float away = std::abs(cell.place()[Dir] - middle);
        cell.scale(between(CenterScale, UnCenterScale, std::min(1.f, away / std::max(1.f, cell.size()[Dir]))));
        if (away < nearest) nearest = away, found = i;
    }
    // The mouse wheel, or a touch while the list settles, may leave it between two cells: it moves to the nearest.
    float at = scrolled(ui)[Dir];
    if (std::exchange(last, at) != at || held) {  // a frame may take longer than this
        restless = 0.1f;
    } else if ((restless -= frameTime.dt(Clock::real)) < 0 && nearest > 2 && nearest < INFINITY) {
        SetCenterChildIndex(found, 0.3f);
        restless = 1;
    }
    if (!held || found == index) return;
    index = found;
    if (centred) centred(index);
}

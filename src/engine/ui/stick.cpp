#include "engine/ui/stick.hpp"

#include <algorithm>

#include "engine/draw/screen.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/place.hpp"

static bool keys[16];
void holdKey(Key key, bool down) { keys[int(key)] = down; }
void liftKeys() { std::ranges::fill(keys, false); }

// Its foot moves to the finger and follows it out of the circle, so that turning back works at once. Keys hide it, a
// finger brings it back.
void dragStick(Node& stick, Drag drag) {
    Node *foot = stick.find("Foot"), *knob = stick.find("Foot/Knob");
    if (!knob) return;
    Control& c = foot->control;
    c.alpha = 1;
    if (drag.phase == Drag::end) return void(c.moved = knob->control.moved = {});
    Point way = within(stick, drag.at) - c.at - c.size * 0.5f - c.moved;
    float radius = drag.phase == Drag::begin ? 0 : c.size.x / 2;
    bool isNew = drag.phase == Drag::move && knob->control.moved == Point();
    if (isNew && lengthOf(way) < slop / 2) return;  // a thumb rolls as it is set down
    if (float length = lengthOf(way); length > radius) {
        Point inside = way * (radius / length);
        c.moved = c.moved + way - inside;
        way = inside;
    }
    knob->control.moved = way;
}

Vec3 steering(Obj stick) {
    Obj foot = stick.find("Foot"), knob = foot.find("Knob");
    Vec3 way{knob.moved().x, -knob.moved().y};
    if (way || isTyping()) return normalized(way);
    way = {float(keys[int(Key::right)] - keys[int(Key::left)]), float(keys[int(Key::up)] - keys[int(Key::down)])};
    if (way) foot.alpha(0);  // whoever steers with keys has no use for it
    return normalized(way);
}

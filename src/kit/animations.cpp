// What windows and their parts do in a named state: play(ui["Icon"], "jiesuo").
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/scene/ease.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/layout.hpp"
#include "kit/animations.hpp"

namespace {
float swell(float part) { return std::sin(part * std::numbers::pi_v<float>); }  // from 0 to 1 and back

// Panels pop up; what is as wide as the screen, veils and bars, stays where it is.
void open(Obj control, float part) {
    for (int i = 0; i < control.count(); i++) {
        Obj child = control.child(i);
        if (!child.active() && part < 1) continue;  // copies of a prototype would keep its scale
        Point size = child.size();
        if (size.x < canvas.x)
            child.scale(between(0.86f, 1, outBack(part)));
        else if (size.y >= canvas.y)
            open(child, part);
    }
}
void close(Obj window, float part) {
    open(window, part < 1 ? 1 - part : 1);  // full size, for the next opening
    if (part == 1) window.hide();
}
void unlock(Obj unlocked, float part) {
    unlocked.scale(between(0.4f, 1, outBack(part))).alpha(std::min(1.f, part * 3));
}
void swelling(Obj risen, float part) { risen.scale(1 + 0.25f * swell(part)); }
// An arrow that rises and fades.
void levelUp(Obj arrow, float part) {
    arrow.show(part < 1).alpha(swell(part)).move({0, between(160, -260, outQuad(part))});
}
void gainStar(Obj row, float part) { row.scale(1 + 0.08f * swell(part)); }
void twinkling(Obj star, float part) { star.turn(360 * outQuad(part)).scale(1 + 0.5f * swell(part)); }
// The pieces that are used up fly into the result, and are gone.
void compose(Obj panel, float part) {
    for (auto place : {"EquipItem2", "EquipItem3", "EquipItem4"}) {
        Obj piece = panel[place]["ItemPrefab"];
        Point way = panel["EquipItem1"].place() - panel[place].place();
        piece.move(way * inQuad(part)).scale(between(1, 0.4f, inQuad(part)));
        if (part == 0) piece.order(51);  // above the places that it passes, in a window of order 50
        if (part == 1) piece.hide().order({}).move({}).scale(1);  // in its own, for the next choice
    }
}
void appear(Obj cell, float part) { cell.scale(between(0.5f, 1, outBack(part))); }
void display(Obj banner, float part) { banner.alpha(part).move({0, between(-40, 0, outQuad(part))}); }
void disappear(Obj banner, float part) { display(banner, 1 - part); }
void greet(Obj greeting, float part) {
    greeting.move({0, part < 1 ? between(0, -320, inBack(part)) : 0});  // back in its place, for the next login
}
// The buttons below the account's come out of the edge of the screen, or go back into it.
template <int side, bool opens>
void unfold(Obj panel, float part) {
    float out = opens ? outQuad(part) : 1 - outQuad(part);
    for (auto button : {"Image0", "Image1", "Image2", "Image3"}) {
        panel[button].alpha(out).move({float(side) * 160 * (1 - out), 0});
        if (!opens && part == 1) panel[button].hide();
    }
}
void lightsOut(Obj place, float part) { place.color(mix({}, {150, 150, 190}, part)); }
// A card lies on its back, and shows what it is.
void reveal(Obj card, float part) {
    bool turned = part >= 0.5f;
    card["Back"].show(!turned);
    card["Icon"].show(turned).scale(turned ? between(1.35f, 1, outBack(part * 2 - 1)) : 1);
}
// A flip card shows its face.
void turning(Obj card, float part) {
    card["Back"].scale(between(1, 0, std::min(1.f, part * 2)));
    card["ItemPrefab"].scale(outBack(std::max(0.f, part * 2 - 1)));
    if (part == 1) card["Back"].scale(1);  // below the face, for the next turn
}
void shaking(Obj box, float part) { box.turn(24 * part * (1 - part) * std::sin(part * 19)); }
void roars(Obj speaker, float part) {
    float strength = swell(part);
    speaker.turn(4 * strength * std::sin(part * 150)).scale(1 + 0.12f * strength);
}
void flash(Obj light, float part) { light.alpha(std::min(1.f, part * 6)).scale(between(0.4f, 1, outQuad(part))); }
void flare(Obj light, float part) {
    flash(light, part);
    if (part > 0.75f) light.alpha((1 - part) * 4);
}

constexpr Animation animations[] = {
    {"open", 0.22f, open},
    {"close", 0.22f, close},
    {"ui_mai_open", 0.35f, open},  // the lobby
    {"appear", 0.2f, appear},
    {"display", 0.3f, display},  // the lobby's banner
    {"disappear", 0.3f, disappear},
    {"lightsOut", 2.5f, lightsOut},  // behind a story
    {"LoginCAnimation", 0.4f, greet},
    {"OpenAnimationOnLeft", 0.2f, unfold<-1, true>},
    {"OpenAnimationOnRight", 0.2f, unfold<1, true>},
    {"CloseAnimationOnLeft", 0.2f, unfold<-1, false>},
    {"CloseAnimationOnRight", 0.2f, unfold<1, false>},
    {"Open", 0.3f, reveal},
    {"turning", 0.5f, turning},
    {"shaking", 0.3f, shaking},
    {"flash", 1.2f, flash},
    {"flare", 1.2f, flare},          // a light that goes out again
    {"roars", 2.4f, roars},          // while a story fades in
    {"shengji", 0.8f, levelUp},      // a piece of equipment or a pet has risen a level
    {"Hecheng", 0.9f, compose},      // composed
    {"shengxing", 0.6f, gainStar},   // a hero has gained a star, a gem its new bonus, the player fight power
    {"twinkling", 1.5f, twinkling},  // that star
    {"jiesuo", 0.45f, unlock},       // unlocked
    {"swelling", 0.4f, swelling},
};
}  // namespace

void useKitAnimations() { useAnimations(animations); }

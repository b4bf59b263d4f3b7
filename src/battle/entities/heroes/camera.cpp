#include <algorithm>
#include <cmath>

#include "battle/entities/heroes/heroes.hpp"
#include "battle/fight.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/random.hpp"

// A closed arena as it is drawn, with what lies around it.
static constexpr float arenaWide = 18, arenaHigh = 25;

// Changes the view from its current size to the wanted one within four seconds.
static void zoom(Camera& view, Zoom& wanted, float dt) {
    auto& [size, time] = wanted;
    time = std::min(time + dt * 0.25f, 1.0f);
    if (dt > 0 || time == 1) view.size += (size - view.size) * time;
}

// In a duel each view shows a whole hall until one of these moves it or changes its size. A second call with the same
// place stops it there.
void SetCameraPos(int side, Vec3 pos) {
    auto& [to, gone, moves] = fight.side(side).glide;
    moves = !(to == pos);
    to = pos;
}
void ScaleCameraSize(int side, float size) { fight.side(side).glideSize = {size, 0}; }

// Where the view stands when it follows a place: it stops at the edges of a ground that ends.
static Vec3 following(Vec3 place) {
    const MapConfigData& map = fight.map;
    const Camera& view = fight.self().view;
    auto within = [](float value, float ground, float seen) {
        float room = std::max(ground / 2 - seen, 0.0f);
        return std::clamp(value, -room, room);
    };
    if (map.mapType == UprightStrip) place.x = 0;
    if (map.mapType == ClosedArena)
        place = {within(place.x, arenaWide, view.wide()), within(place.y, arenaHigh, view.size), 0};
    if (map.mapType == FlatStrip || map.mapType == HighStrip) place.y = within(place.y, map.height, view.size);
    return {place.x, place.y, -10};
}

// The view of each side. It follows the hero, but stops at the edges of a ground that ends.
void MainCameraSystem(World&, float dt) {
    Camera& view = fight.self().view;
    view.canvas = {0, 0, canvas.x, canvas.y};
    if (mode(E_FightModel::PvP)) {  // the opponent has the upper half. Each view shows a whole hall from further away
        view.canvas.h /= 2;
        for (sPlayerAttribute& side : fight.sides) {
            side.view.canvas = view.canvas, side.view.figures = 1.5f;
            Vec3 home = side.playerId ? opponentsGround : Vec3{};
            auto& [to, gone, moves] = side.glide;
            if (moves) gone += (to - home - gone) * std::min(3 * dt, 1.0f);
            side.view.at = home + gone;
            zoom(side.view, side.glideSize, dt);
        }
        view.canvas.y = view.canvas.h;
        return;
    }
    const MapConfigData& map = fight.map;
    if (map.mapType == NotLaid) return;
    if (map.mapType == UprightStrip)  // as wide as the path
        view.size = map.width / 2 * view.canvas.h / view.canvas.w;
    else if (map.mapType == OpenField)
        zoom(view, fight.zoom, dt);
    view.at = following(fight.self().pos);
}

// How far the picture is moved towards a new boss. The hero always stays in it.
static Vec3 glance(float dt) {
    Glance& boss = fight.glance;
    boss.left = std::max(boss.left - dt, 0.0f);
    const Camera& view = fight.self().view;
    Vec3 way = following(boss.at) - view.at;
    float most = std::min(view.size, view.wide()) * 0.75f, part = std::min(3 * boss.away(), 1.0f);
    return way * (part * part * (3 - 2 * part) * std::min(1.0f, most / std::max(length(way), 0.1f)));
}

// Moves only the drawn picture. The view stays, since bullets and new monsters keep to it.
void ShakeCameraSystem(World&, float dt) {
    dt /= fight.slowTime.pace();  // the eye isn't slowed
    ShakeCameraInfo& shake = fight.shakeCameraInfo;
    fight.aside = glance(dt);
    if (dt == 0 || shake.shakeDuration <= 0) return;
    float most = shake.shakeAmount * std::exp(-3 * (shake.initialShakeDuration - shake.shakeDuration));
    shake.shakeDuration -= dt;
    fight.aside.x += generalRandom.between(-most, most);
    fight.aside.y += generalRandom.between(-most, most);
}

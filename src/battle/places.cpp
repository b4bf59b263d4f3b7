#include "battle/places.hpp"

#include <algorithm>
#include <cmath>

#include "foundation/random.hpp"

namespace {
// The walkable part of a strip: x of a vertical one, whose picture is wider by a lantern on each side, and y of a
// horizontal one.
constexpr float verticalMapL = -4.3f, verticalMapR = 4.3f, horizontalMapT = 4, horizontalMapB = -5;
constexpr float hidden = 0.5f;  // at this distance behind the edge most monsters can't be seen

// On a small ground the limits may cross. Then the lower one wins.
float within(float value, float low, float high) { return std::max(std::min(value, high), low); }
bool tossCoin() { return battleRandom.fraction() * 2 >= 1; }
float aside(float value, float least, float most) {
    bool up = tossCoin();
    float away = battleRandom.between(least, most);
    return up ? value + away : value - away;
}
}  // namespace

Vec3 anyDirection() { return directionOf(battleRandom.fraction() * 360); }
// Two statements, because compilers evaluate the two draws of a single expression in different orders.
Vec3 somewhereAround(Vec3 middle, float least, float most) {
    Vec3 direction = anyDirection();
    return middle + direction * battleRandom.between(least, most);
}

Vec3 GetSceenInPos(Vec3 pos, float z) {
    float w = fight.map.width, h = fight.map.height;
    if (mode(E_FightModel::PvP)) {  // each hero stays fully visible in his half, between the bars at its edges
        bool opponent = pos.y > opponentsGround.y / 2;
        const Camera& half = fight.side(opponent).view;
        return {within(pos.x, half.left() + 1.5f, half.right() - 1.5f),
                within(pos.y, half.bottom() + 1.8f, half.top() - (opponent ? 2.8f : 1.8f)), z};
    }
    switch (fight.map.mapType) {
        case UprightStrip:
            pos.x = within(pos.x, verticalMapL, verticalMapR);
            break;
        case ClosedArena:
            pos.x = within(pos.x, 0.8f - w / 2, w / 2 - 0.8f);
            pos.y = within(pos.y, -0.8f - h / 2, h / 2 + 0.8f);
            break;
        case FlatStrip:
            pos.y = within(pos.y, horizontalMapB - 1.8f, horizontalMapT + 1.8f);
            break;
        case HighStrip:
            pos.y = within(pos.y, horizontalMapB - 6.7f, horizontalMapT + 5.6f);
            break;
    }
    pos.z = z;
    return pos;
}

Vec3 heldInside(Vec3 from, Vec3 to) { return GetSceenInPos(from, from.z) == from ? GetSceenInPos(to, to.z) : to; }

Vec3 insideFence(Vec3 pos) {
    auto& [stands, middle, wide, high] = fight.fence;
    constexpr float body = 1;
    return {within(pos.x, middle.x + body - wide, middle.x + wide - body),
            within(pos.y, middle.y + body - high, middle.y + high - body), pos.z};
}

Camera widestView() {
    Camera view = fight.self().view;
    if (fight.zoom.time < 1) view.size = std::max(view.size, fight.zoom.size);
    return view;
}

static bool isFurtherOut(Vec3 monster, float than) {
    Camera view = widestView();
    return monster.x < view.left() - than || monster.x > view.right() + than || monster.y < view.bottom() - than ||
           monster.y > view.top() + than;
}
bool isOutOfSight(Vec3 monster) { return isFurtherOut(monster, hidden); }
bool isLeftBehind(Vec3 monster) {  // nobody can leave a closed arena
    return fight.map.mapType != ClosedArena &&
           isFurtherOut(monster, 2 * hidden + std::max(fight.waveInfo.offsetDis, 2.0f));
}

Vec3 besideView(bool farSide, float out) {
    Camera view = widestView();
    if (fight.map.mapType == UprightStrip) {
        float x = battleRandom.between(verticalMapL, verticalMapR);
        return {x, farSide ? view.top() + out : view.bottom() - out, 0};
    }
    float more = fight.map.mapType == HighStrip ? 6 : 0;
    float y = battleRandom.between(std::max(horizontalMapB - more, view.bottom()),
                                   std::min(horizontalMapT + more, view.top()));
    return {farSide ? view.right() + out : view.left() - out, y, 0};
}

Vec3 GetSeenOutPos(Vec3 hero, float offsetDis) {
    Camera view = widestView();
    float out = hidden + battleRandom.fraction() * offsetDis;
    switch (fight.map.mapType) {
        case UprightStrip:
        case FlatStrip:
        case HighStrip:
            return besideView(tossCoin(), out);
        case ClosedArena: {  // on the side where more room is left between the view and the wall
            float wall = fight.map.width / 2 - 0.5f, end = fight.map.height / 2 - 0.5f;
            float x = view.at.x > 0 ? std::max(view.left() - out, -wall) : std::min(view.right() + out, wall);
            return {x, battleRandom.between(-end, end), 0};
        }
        default: {  // in a random direction, beyond the edge
            Vec3 way = anyDirection();
            float x = way.x < 0 ? view.left() : view.right(), y = way.y < 0 ? view.bottom() : view.top();
            float across = way.x ? (x - hero.x) / way.x : 1e9f, up = way.y ? (y - hero.y) / way.y : 1e9f;
            Vec3 at = hero + way * std::min(across, up);
            // The rest is perpendicular to the edge. At a flat angle the monster would still be in sight.
            (across < up ? at.x : at.y) += std::copysign(out, across < up ? way.x : way.y);
            return at;
        }
    }
}

Vec3 GetSeenOutBoxPos(Vec3 hero) {
    float h = fight.map.height;
    switch (fight.map.mapType) {
        case UprightStrip: {  // a tall screen shows more than nine units of it
            const Camera& view = fight.self().view;
            float x = battleRandom.between(view.left() + 2.5f, view.right() - 3);
            return {x, aside(hero.y, std::max(9.0f, view.size + hidden), 20), hero.z};
        }
        case ClosedArena:
            return GetSeenOutPos(hero, 2);
        case FlatStrip:
        case HighStrip:
            return {aside(hero.x, 9, 20), within(hero.y, 3.5f - h / 2, h / 2 - 4.5f), hero.z};
        default:
            return somewhereAround(hero, 12, 20);
    }
}

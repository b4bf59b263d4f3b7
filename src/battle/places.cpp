#include "battle/places.hpp"

#include <algorithm>

#include "engine/core/random.hpp"

namespace {
using Limits = MainCameraData;

// The lower limit wins where a small ground lets them cross.
float within(float value, float low, float high) { return std::max(std::min(value, high), low); }
bool positiveSide() { return battleRandom.fraction() * 2 >= 1; }
float aside(float value, float least, float most) {
    bool up = positiveSide();
    float away = battleRandom.between(least, most);
    return up ? value + away : value - away;
}
}  // namespace

Vec3 anyDirection() { return directionOf(battleRandom.fraction() * 360); }
// Drawn one after the other: within one expression each compiler chooses an order of its own.
Vec3 somewhereAround(Vec3 middle, float least, float most) {
    Vec3 direction = anyDirection();
    return middle + direction * battleRandom.between(least, most);
}

Vec3 GetSceenInPos(Vec3 pos, float z) {
    float w = fight.map.width, h = fight.map.height;
    switch (fight.map.mapType) {
        case 2:
            pos.x = within(pos.x, Limits::verticalMapL, Limits::verticalMapR);
            break;
        case 3:
            pos.x = within(pos.x, 0.8f - w / 2, w / 2 - 0.8f);
            pos.y = within(pos.y, -0.8f - h / 2, h / 2 + 0.8f);
            break;
        case 4:
            pos.y = within(pos.y, Limits::horizontalMapB - 1.8f, Limits::horizontalMapT + 1.8f);
            break;
        case 5:
            pos.y = within(pos.y, Limits::horizontalMapB - 6.7f, Limits::horizontalMapT + 5.6f);
            break;
    }
    pos.z = z;
    return pos;
}

Vec3 GetSeenOutPos(Vec3 hero, float offsetDis) {
    float x = hero.x, y = hero.y, w = fight.map.width, h = fight.map.height;
    switch (fight.map.mapType) {
        case 2:
            x = battleRandom.between(Limits::verticalMapL, Limits::verticalMapR);
            return {x, aside(y, Limits::mapVertical, Limits::mapVertical + offsetDis), hero.z};
        case 4:
        case 5: {
            float more = fight.map.mapType == 5 ? 6 : 0;
            y = battleRandom.between(Limits::horizontalMapB - more, Limits::horizontalMapT + more);
            return {aside(x, Limits::mapHorizontal, Limits::mapHorizontal + offsetDis), y, hero.z};
        }
        case 3: {
            // Near an edge of the arena the point moves towards its middle.
            auto inwards = [](float v, float by) {
                return v < -4 ? v + std::abs(by) : v > 4 ? v - std::abs(by) : v + by;
            };
            Vec3 direction = anyDirection();
            float away = battleRandom.between(6, 10);
            return {within(inwards(x, away * direction.x), 0.5f - w / 2, w / 2 - 0.5f),
                    within(inwards(y, away * direction.y), 0.5f - h / 2, h / 2 - 0.5f), hero.z};
        }
        default: {
            Vec3 direction = anyDirection();
            x += battleRandom.between(Limits::mapHorizontal, Limits::mapHorizontal + offsetDis) * direction.x;
            y += battleRandom.between(Limits::mapVertical, Limits::mapVertical + offsetDis) * direction.y;
            return {x, y, hero.z};
        }
    }
}

Vec3 GetSeenOutBoxPos(Vec3 hero) {
    float w = fight.map.width, h = fight.map.height;
    switch (fight.map.mapType) {
        case 2: {
            float x = battleRandom.between(fight.camera.screenLeft + 2.5f, fight.camera.screenRight - 3);
            return {x, aside(hero.y, 9, 20), hero.z};
        }
        case 4:
        case 5:
            return {aside(hero.x, 9, 20), within(hero.y, 3.5f - h / 2, h / 2 - 4.5f), hero.z};
        default: {
            bool arena = fight.map.mapType == 3;
            Vec3 at = arena ? somewhereAround(hero, 5, 10) : somewhereAround(hero, 12, 20);
            return arena ? Vec3{within(at.x, 0.5f - w / 2, w / 2 - 0.5f), within(at.y, -h / 2, h / 2), hero.z} : at;
        }
    }
}

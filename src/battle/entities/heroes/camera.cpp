#include <algorithm>
#include <cmath>

#include "battle/fight.hpp"
#include "engine/core/random.hpp"

void MainCameraSystem(World&, float) {
    Camera& view = fight.view;
    float high = view.size, wide = view.size * view.canvas.w / view.canvas.h;
    fight.camera = {view.at.x - wide, view.at.x + wide, view.at.y - high, view.at.y + high};
    if (mode(E_FightModel::PvP) || !fight.map.mapType) return;

    auto within = [](float value, float room) { return std::max(std::min(value, room), -room); };
    Vec3 hero = fight.self().pos, at = hero;
    float w = fight.map.width, h = fight.map.height;
    switch (fight.map.mapType) {
        case 2:
            at.x = view.at.x;
            break;
        case 3:
            at = {within(hero.x, w / 2 - 4), within(hero.y, h / 2 - 7), 0};
            break;
        case 4:
        case 5:
            at.y = within(hero.y, h / 2 - 10);
            break;
        default:
            if (std::exchange(fight.bScale, false)) fight.zoom = {fight.cameraSize, 0};
    }
    view.at = {at.x, at.y, -10};
}

// Eases towards the wanted size from wherever it is, and is there after four seconds.
void MainCameraManager(World&, float dt) {
    auto& [size, time] = fight.zoom;
    if (time >= 1) return;
    time = std::min(time + dt * 0.25f, 1.0f);
    fight.view.size += (size - fight.view.size) * time;
}

void ShakeCameraSystem(World&, float dt) {
    ShakeCameraInfo& shake = fight.shakeCameraInfo;
    fight.view.shake = {};
    if (dt == 0 || shake.shakeDuration <= 0) return;
    float most = shake.shakeAmount * std::exp(-3 * (shake.initialShakeDuration - shake.shakeDuration));
    shake.shakeDuration -= dt;
    fight.view.shake = {generalRandom.between(-most, most), generalRandom.between(-most, most), 0};
}

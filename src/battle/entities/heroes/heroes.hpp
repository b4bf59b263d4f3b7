#pragma once
#include "engine/core/vec.hpp"

struct PlayerData {};    // the hero
struct AIPlayerData {};  // the duel opponent

void SetCameraPos(int side, Vec3);  // where this side's view of a duel glides to
void ScaleCameraSize(int side, float size);

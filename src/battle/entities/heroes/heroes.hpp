#pragma once
#include "engine/core/vec.hpp"

struct PlayerData {};    // the hero
struct AIPlayerData {};  // the duel opponent

inline constexpr Vec3 opponentsGround{0, 30, 0};  // the middle of it, out of the hero's sight

void SetCameraPos(int side, Vec3);  // where this side's view of a duel glides to
void ScaleCameraSize(int side, float size);

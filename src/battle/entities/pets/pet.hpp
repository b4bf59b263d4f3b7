#pragma once
// The hero's companion: it strays around him, runs after him, and fires its one skill whatever it is doing. Once it has
// fallen, he raises it by standing beside it.
#include "battle/requests.hpp"

enum class ePetState : int { Idle, Run, Follow, Die };  // Run: to a place of its own choice
struct PetData {
    float moveSpeed = 3;  // units a second
    float moveRange = 2;  // farther away from the hero it runs after him
    float moveTime = 0;   // seconds until it strays again
    Vec3 moveTarget;
    ePetState state = ePetState::Idle;
    Vec3 pos{0, 1, 0};         // as last moved
    float reviveProgress = 1;  // 0 when it falls
    float skillCD = 0;
    EcsPetData data;
};

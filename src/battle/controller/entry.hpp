#pragma once
// The road of a fight through the frame.
//
//     FightProxy::StartFight({gateId, 0, E_FightModel::MainPlot});   // or ReStoreFight: which fight it is
//     startBattle();         // when the battle scene starts: ground, hero and first wave wait for
//     GateManager::StartFight();   // which the screen calls once it is seen
//     updateBattle(dt, realDt);    // every frame: the controller, then the world
//     endBattle();           // when the scene leaves
#include "engine/draw/view.hpp"

void startBattle();
void updateBattle(float dt, float realDt);
void endBattle();
void drawBattle(Batch&);  // what there is to see of it, below the windows

void applyResults(float dt);  // what the world found out, three times a second

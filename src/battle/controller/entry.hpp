#pragma once
// How a fight is started, updated and ended.
//
//     FightProxy::StartFight({gateId, 0, E_FightModel::MainPlot});   // which fight it is
//     startBattle();               // when the battle scene starts
//     GateManager::StartFight();   // called by the screen once it is visible: hero and first wave appear
//     updateBattle(dt);            // every frame: the controller, then the world
//     endBattle();                 // when the scene leaves
class Batch;

void startBattle();
void updateBattle(float dt);
void endBattle();
void drawBattle(Batch&);  // what there is to see of it, below the windows

// What the world has reported: three times a second, and at once before something is decided or saved.
void applyResults(float dt);
void applyResults();
void applySecond();  // at a new second of the battle clock, which the waves follow

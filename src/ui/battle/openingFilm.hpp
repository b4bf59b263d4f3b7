#pragma once
#include "engine/scene/behaviour.hpp"

// The film before a new player's first fight. Init arrives when it has ended or was skipped. The last picture stays
// until the next scene is there, so that nothing flickers between them.
struct NoviceTimeLineController : Window<NoviceTimeLineController> {
    void created() override;
    Answer<> Init();

private:
    Routine play();
    void CloseFinish();
    Routine playing;
    Answer<> finished;
};

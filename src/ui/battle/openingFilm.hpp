#pragma once
#include "engine/scene/behaviour.hpp"

// The film before a new player's first fight. Init arrives when it has ended or was skipped. The window stays until the
// next scene is there, or the login page would flash up between them.
struct NoviceTimeLineController : Window<NoviceTimeLineController> {
    void created() override;
    Answer<> Init();

private:
    Routine play();
    void CloseFinish();
    Routine playing;
    Answer<> finished;
};

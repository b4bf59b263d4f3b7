#pragma once
#include "engine/scene/behaviour.hpp"

// The film that a new player sees before his first fight. Arrives when it has ended or was skipped; the film stays
// until the next scene has come, so that nothing flickers between them.
struct NoviceTimeLineController : Window<NoviceTimeLineController> {
    void created() override;
    Answer<> Init();

private:
    Routine play();
    void CloseFinish();
    Routine playing;
    Answer<> finished;
};

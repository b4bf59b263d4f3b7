#pragma once
#include "engine/scene/behaviour.hpp"

// The frame rate in the upper left corner, measured twice a second, and its average since the scene began.
struct ShowFPS : Behaviour {
    inline static bool showFps = false;  // the player's switch
    inline static int FPS = 0;           // as last measured

    void created() override;
    void update(float) override;
    void destroyed() override { sumFps = countFPSNum = 0; }

private:
    inline static int sumFps = 60, countFPSNum = 1;
    double mLastTime = 0;
    int mFrameNum = 0;
};

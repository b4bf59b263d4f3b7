/*
 * Counts frames until more than half a second of real time has passed, then turns the count into a
 * rate and takes that into the average.
 */
#include "foundation/showFps.hpp"

#include "engine/ui/template.hpp"

void ShowFPS::created() {
    build("ShowFPS", R"(
row Shown at=topleft gap=40 hidden
  text Now size=40 color=#00ff00 outline=#000000 "FPS: 0"
  text Average size=30 color=#ff0000 outline=#000000 "AVG: 60"
)",
          ui);
    ui.order(10000);
    mLastTime = frameTime.at(Clock::real);
}

void ShowFPS::update(float) {
    ui["Shown"].show(showFps);
    double now = frameTime.at(Clock::real);
    if (!showFps) {  // or the first figure would include the time when it was off
        mLastTime = now;
        mFrameNum = 0;
        return;
    }
    mFrameNum++;
    if (now <= mLastTime + 0.5) return;
    FPS = int(mFrameNum / (now - mLastTime));
    sumFps += FPS;
    // The count rises before the division below, so the divisor is at least 1 even after
    // destroyed() has set it to 0.
    countFPSNum++;
    mFrameNum = 0;
    mLastTime = now;
    ui["Shown/Now"].text("FPS: ", FPS);
    ui["Shown/Average"].text("AVG: ", sumFps / countFPSNum);
}

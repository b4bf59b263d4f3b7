#pragma once
#include "foundation/listTexts.hpp"

// One step of a newbie guide. They run in the order of the table.
struct sm_guide {
    RECORD(sm_guide);
    FIELD(int, id);    // E_GuideTypeState
    FIELD(int, type);  // 0 points at btnPath, 1 at the level-up card that is titled guidParameter
    FIELD(int, stepId);
    FIELD(Text, btnPath);              // window/control/…
    FIELD(FloatPairs, arrOffsetPos);   // arrow, "x,y" from the target; none: 100 above
    FIELD(FloatPairs, tipsOffsetPos);  // tip box, "x,y" on the overlay
    FIELD(Text, tips);
    FIELD(float, arrAngle);  // degrees
    FIELD(Text, guidParameter);
    FIELD(int, forceSave);         // 1: with this step the guide counts as done
    FIELD(float, delayTime);       // seconds
    FIELD(int, notGoOn);           // 1: skipped when its target isn't there, else looked for again
    FIELD(Text, lightPath);        // a further control raised above the overlay
    FIELD(int, ignoreClickEvent);  // 1: shows a button that ends the step
    FIELD(Text, paras0);           // unused
    FIELD(int, floatWindowType);   // 2: the tip box shows who speaks
};

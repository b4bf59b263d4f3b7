#pragma once
#include "engine/core/ordered.hpp"
#include "engine/core/rect.hpp"

// One step of a newbie guide, as its overlay shows it.
struct sGuidInfo {
    std::string btnPath;    // what it points at
    std::string lightPath;  // another control that is shown above the overlay
    int step = 0;
    Point arrOffsetPos{0, 100};  // offsets have y up
    Point tipsOffsetPos{0, 400};
    std::string tips;
    float arrAngle = 0;  // degrees
    int type = 0;
    std::string guidParameter;
    bool forceSave = false;  // the guide counts as done with this step
    bool notGoOn = false;    // if the target is missing: true skips the step, false keeps looking
    float delayTime = 0;     // seconds
    bool ignoreClickEvent = false;
    int floatWindowType = 0;
};

Ordered<int, std::vector<sGuidInfo>> GetGuides();  // by guide, in the order of the table

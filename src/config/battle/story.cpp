#include "config/battle/story.hpp"

#include <algorithm>

#include "config/store/store.hpp"

const sm_plot* GetDialog(int gateId, int stageIndex, int num) {
    auto& lines = config().plot(gateId, stageIndex);
    auto line = std::ranges::find(lines, num, &sm_plot::order);
    return line == lines.end() ? nullptr : &*line;
}

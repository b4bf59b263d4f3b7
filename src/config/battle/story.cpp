#include "config/battle/story.hpp"

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"

const sm_plot* GetDialog(int gateId, int stageIndex, int num) {
    return itemWith(config().plot(gateId, stageIndex), num, &sm_plot::order);
}

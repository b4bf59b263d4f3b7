/*
 * Gathers the activity boxes of one type in file order; the pointers lead into the loaded store.
 */
#include "config/economy/task.hpp"

#include "config/store/store.hpp"

std::vector<const sm_activepointreward*> sm_activepointreward::GetTypePointList(Enum_ActiveType type) {
    std::vector<const sm_activepointreward*> boxes;
    for (const sm_activepointreward& row : config().activepointreward)
        if (row.type == int(type)) boxes.push_back(&row);
    return boxes;
}

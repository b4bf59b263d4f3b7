#include "config/character/gem.hpp"

#include "config/store/store.hpp"

std::map<int, const sm_gem*> GetGemConfInfo(int posId) {
    std::map<int, const sm_gem*> targets;
    for (const sm_gem& gem : config().gem)
        if (gem.position == posId && (gem.synthesis.absent() || !gem.synthesis.empty()))
            targets.try_emplace(gem.qual, &gem);
    return targets;
}

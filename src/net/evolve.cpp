#include "net/evolve.hpp"

#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "foundation/functions.hpp"
#include "net/shopProxy.hpp"
#include "net/unlocks.hpp"

using namespace FightProxy;

const sm_evolve& EvolveUI::evolveMo() const { return config().evolve[typeId]; }
const sm_predicate& EvolveUI::predicateMo() const { return config().predicate[evolveMo().predicateId]; }
const sm_predicate& EvolveUI::specificPredicateMo() const { return config().predicate[evolveMo().specificPredicateId]; }
bool EvolveUI::isUnlock() const { return me.gates.evolveMaxId_left >= typeId; }
bool EvolveUI::isUnlock_specifcEvolve() const {
    int id = evolveMo().specificEvolveId;
    return id && me.gates.evolveMaxId_right >= id;
}
ItemVo EvolveUI::specifcEvolveCost() const { return firstOf(evolveMo().specificEvolveCost); }

std::vector<EvolveUI> FightProxy::GetEvolveUIs(const Player& player) {
    std::vector<EvolveUI> nodes;
    int left = player.gates.evolveMaxId_left, right = player.gates.evolveMaxId_right, highestRight = 0;
    bool goldMarked = false, goldOffered = false, itemMarked = false, itemOffered = false;
    auto first = [](bool& found, bool fits) { return fits && !std::exchange(found, true); };
    for (const sm_evolve& row : config().evolve) {
        EvolveUI node{.typeId = row.typeId};
        if (nodes.size() % 3 == 2) node.level = row.level;
        bool reached = player.baseInfo.level >= row.level;
        bool next = reached && row.typeId > left;
        node.isExistGoldUnlockButton = first(goldOffered, next);
        node.redMark = first(goldMarked, next && player.baseInfo.gold > row.needGold_unlock);
        if (row.specificEvolveId) {
            bool nextItem = reached && row.specificEvolveId > right;
            ItemVo cost = node.specifcEvolveCost();
            node.isExistItemUnlockButton = first(itemOffered, nextItem);
            node.redMark_specifcEvolve =
                first(itemMarked, nextItem && player.store.items.get(cost.typeId) >= cost.count);
        }
        highestRight = std::max(highestRight, row.specificEvolveId);
        node.ShuTiao_brightState = highestRight && right >= highestRight;
        nodes.push_back(node);
    }
    return nodes;
}

bool FightProxy::isHasRedTip_Qiling(const Player& player) {
    return UserProxy::isUnlock_FunType(E_FunUnlockType::Qiling, player) &&
           std::ranges::any_of(GetEvolveUIs(player), &EvolveUI::redMark);
}

// The first node ends the guide that leads to it, and starts the one to the shop's free gift while that is still there.
void FightProxy::evolved(Player& me, Ret_null&, Evolve track, int) {
    constexpr int here = int(E_GuideTypeState::Qingling_Guide), next = int(E_GuideTypeState::Shop_Guide);
    std::vector<int>& guides = me.privateState.funUnlockRecord_3;
    std::erase(guides, here);
    if (track == Evolve::gold && me.gates.evolveMaxId_left == 1 && ShopProxy::isGiftLeft(me) && !contains(guides, next))
        guides.insert(guides.begin(), next);
}

#pragma once
// The evolve tree (qi ling): nodes that are bought with gold, one after the other. Some have a second one for items.
#include "net/fightProxy.hpp"

struct sm_evolve;
struct sm_predicate;

namespace FightProxy {

struct EvolveUI {
    int typeId = 0;
    int level = 0;  // shown beside every third node, else 0
    // Each of these is true for one node at most.
    bool redMark = false, redMark_specifcEvolve = false;  // he has more gold than it costs, or the items
    bool isExistGoldUnlockButton = false, isExistItemUnlockButton = false;
    bool ShuTiao_brightState = false;  // the branch between the nodes for items is lit up to here

    const sm_evolve& evolveMo() const;
    const sm_predicate& predicateMo() const;
    const sm_predicate& specificPredicateMo() const;
    bool isUnlock() const;
    bool isUnlock_specifcEvolve() const;
    ItemVo specifcEvolveCost() const;
};
std::vector<EvolveUI> GetEvolveUIs(const Player& = mine());
bool isHasRedTip_Qiling(const Player& = mine());

enum class Evolve : int { gold = 1, item = 2 };
void evolved(Player&, Ret_null&, Evolve, int id);
inline constexpr Command<Ret_null(Evolve, int id)> EvolveUnlock{CmdCode::fight_evolveUnlock,
                                                                "gold items evolveMaxId_right evolveMaxId_left task",
                                                                evolved, E_FightPowerChangeReason::QiLing_UpLevel};

}  // namespace FightProxy

#pragma once
// The evolve tree (qi ling): nodes bought with gold, one after the other, and beside some of them one that costs items.
#include "net/fightProxy.hpp"

struct sm_evolve;
struct sm_predicate;

namespace FightProxy {

struct EvolveUI {
    int typeId = 0;
    int level = 0;  // shown beside every third node, else 0
    // Each of these is true for one node at most.
    bool redMark = false, redMark_specifcEvolve = false;  // can be paid for at this moment
    bool isExistGoldUnlockButton = false, isExistItemUnlockButton = false;
    bool ShuTiao_brightState = false;  // the branch between the nodes that cost items shines up to here

    const sm_evolve& evolveMo() const;
    const sm_predicate& predicateMo() const;
    const sm_predicate& specificPredicateMo() const;
    bool isUnlock() const;
    bool isUnlock_specifcEvolve() const;
    ItemVo specifcEvolveCost() const;
};
std::vector<EvolveUI> GetEvolveUIs(const Player& = me);
bool isHasRedTip_Qiling();

enum class Evolve : int { gold = 1, item = 2 };
struct EvolveUnlock_Ret {
    using Counts = Ordered<int, int>;
    RECORD(EvolveUnlock_Ret);
    FIELD(New<int>, gold);
    FIELD(New<Counts>, items);
    FIELD(New<int>, evolveMaxId_right);
    FIELD(New<int>, evolveMaxId_left);
    FIELD(New<Info_Task>, task);
};
void evolved(Player&, EvolveUnlock_Ret&, Evolve, int id);
inline constexpr Command<EvolveUnlock_Ret(Evolve, int id)> EvolveUnlock{CmdCode::fight_evolveUnlock, evolved,
                                                                        E_FightPowerChangeReason::QiLing_UpLevel};

}  // namespace FightProxy

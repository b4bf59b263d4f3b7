// The evolve tab: its tree, and the seals that keep skills out of level-ups.
#include "net/evolve.hpp"

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "net/skillBook.hpp"
#include "server/game/kit.hpp"

using namespace FightProxy;

void evolveAnswers(Answers& answer) {
    // In both tracks a node can only be unlocked after the one before it.
    answer(EvolveUnlock, [](Account& who, Evolve track, int id) {
        for (const EvolveUI& node : GetEvolveUIs(who)) {
            const sm_evolve& row = node.evolveMo();
            // The gold track goes by typeId and the item track by specificEvolveId. Only a node
            // that shows its button can match, so an id further ahead ends in the refusal below
            // the loop.
            if (track == Evolve::gold && node.isExistGoldUnlockButton && row.typeId == id) {
                payGold(who, row.needGold_unlock);
                who.gates.evolveMaxId_left = id;
            } else if (track == Evolve::item && node.isExistItemUnlockButton && row.specificEvolveId == id) {
                pay(who, node.specifcEvolveCost());
                who.gates.evolveMaxId_right = id;
            } else {
                continue;
            }
            return happened(who, E_TaskCmd::Evolve);
        }
        throw Refused{ErrCode::err_illegal};
    });

    answer(SkillLock, [](Account& who, int type) {
        auto& sealed = who.privateState.skillReLocked;
        // The limit concerns new seals: with two lockers and two sealed types, a third type is
        // refused, but one already sealed passes.
        if (!contains(sealed, type) && int(sealed.size()) >= who.privateState.skillLockerNumber)
            throw Refused{ErrCode::err_illegal};
    });
    answer(BuySkillLockerCount, [](Account& who, int count) {
        auto [next, price] = UI_SkillBooks::BuySkillRelockInfo(who);
        // The client must name the count that comes next, and a next of 0 means there is none left
        // to buy.
        if (!next || count != next) throw Refused{ErrCode::err_illegal};
        if (who.baseInfo.cash < price) throw Refused{ErrCode::notenough_cash_msg};
    });
}

/*
 * Answers questions about stage rows: their fight mode, the predicates of a challenge level, and a
 * secret box's drop, picked by weight. The printers add these derived values to a row's own
 * fields.
 */
#include "config/battle/gate.hpp"

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/log.hpp"
#include "foundation/digits.hpp"
#include "foundation/enums.hpp"
#include "foundation/random.hpp"

int gateType(const sm_gate& gate) { return XSlice(gate.gateId, 0, 1); }

const sm_gate* GetMoByGateNum(int num) {
    return itemThat(config().gate, [num](const sm_gate& gate) {
        return gate.gateNum == num && E_FightModel::MainPlot == gateType(gate);
    });
}

std::vector<const sm_predicate*> tzPredicates(const sm_gate& gate, int difficulty) {
    if (difficulty == 1) return predicates(gate.tz_predicates1);
    if (difficulty == 2) return predicates(gate.tz_predicates2);
    if (difficulty == 3) return predicates(gate.tz_predicates3);
    return {};
}

int DropId(const sm_gate_sbox& box) {
    Ordered<int, int> weights;
    int total = 0;
    for (auto [drop, weight] : box.sboxId) {
        // A repeated drop is logged and keeps its first weight. Its second weight stays out of
        // total, which must match what the loop below subtracts.
        if (int* place = weights.add(drop))
            *place = weight, total += weight;
        else
            logError("秘宝掉落数据错误: 出现重复ID!");
    }
    int roll = generalRandom.below(total);
    // Weights 30 and 70 give rolls of 0 to 99: 29 falls below 0 at the first, while 30 leaves 0
    // there and picks the second.
    for (auto& [drop, weight] : weights)
        if ((roll -= weight) < 0) return drop;
    return 0;
}

std::ostream& operator<<(std::ostream& out, const sm_gate& row) {
    std::string derived;
    for (int level : {1, 2, 3}) derived += join(", tz", level, "_词条 = ", printed(tzPredicates(row, level)));
    return printRecord(out, membersOf<sm_gate>, &row, join(derived, ", gateType = ", gateType(row)));
}
// Calls DropId, so printing a row draws from generalRandom and shifts the rolls that follow.
std::ostream& operator<<(std::ostream& out, const sm_gate_sbox& row) {
    return printRecord(out, membersOf<sm_gate_sbox>, &row, join(", DropId = ", DropId(row)));
}

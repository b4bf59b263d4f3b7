#include "net/paidFight.hpp"

#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "net/fightProxy.hpp"

namespace {
struct Noted {
    RECORD(Noted);
    FIELD(int, gateId);
    FIELD(int, waveId);
    FIELD(E_FightModel, model);
    FIELD(bool, isPaid);   // the server said so
    FIELD(int, oncePaid);  // else: what `counted` gives once the server has taken the payment
};
std::string file() { return ownFile("fightStart"); }

// The number that a payment changes: the attempts left in the tower, or the stamina that the season pass counts for
// fights. It counts sweeps, too.
int counted(E_FightModel model) {
    if (E_FightModel::Tower == model) return me.gates.TowerGate.TodayChanNum;
    return me.privateState.battlePass_tili - me.gates.fightSweepNum * config().globalsettings.sweep_cost_tili;
}
}  // namespace

std::string ownFile(std::string_view name) { return join(GetUserDataPath(), name, '-', md5(me.uid), ".json"); }

void FightProxy::notePayment(const FightGate_StartInfo& fight, bool isPaid) {
    int price = E_FightModel::Tower == fight.model ? -1 : config().gate[fight.gateId].cost_tili;
    Noted note{fight.gateId, fight.waveId, fight.model, isPaid, counted(fight.model) + price};
    writeFile(file(), toJson(note), true);
}

std::optional<FightGate_StartInfo> FightProxy::paidFight() {
    auto text = readFile(file());
    Noted last;
    if (!text || !guarded(file(), [&] { last = fromJson<Noted>(*text); })) return {};
    if (!last.isPaid && counted(last.model) != last.oncePaid) return {};
    return FightGate_StartInfo{last.gateId, last.waveId, last.model};
}

bool FightProxy::isPaid(int gateId) {
    auto paid = paidFight();
    return paid && paid->gateId == gateId;
}

void FightProxy::forgetPaidFight() { deleteFile(file()); }

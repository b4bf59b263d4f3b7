#include "net/paidFight.hpp"

#include "config/store/store.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "net/fightProxy.hpp"

namespace {
struct Noted {
    RECORD(Noted);
    FIELD(std::string, uid);
    FIELD(int, gateId);
    FIELD(int, waveId);
    FIELD(E_FightModel, model);
    FIELD(int, oncePaid);  // what `counted` gives once the server has taken the payment
};
std::string file() { return GetUserDataPath() + "fightStart.json"; }

// The number that a payment changes: the attempts left in the tower, or the stamina that the season pass counts.
int counted(E_FightModel model) {
    return E_FightModel::Tower == model ? me.gates.TowerGate.TodayChanNum : me.privateState.battlePass_tili;
}
}  // namespace

void FightProxy::NotePayment(const FightGate_StartInfo& fight) {
    int price = E_FightModel::Tower == fight.model ? -1 : config().gate[fight.gateId].cost_tili;
    Noted note{me.uid, fight.gateId, fight.waveId, fight.model, counted(fight.model) + price};
    writeFile(file(), toJson(note), true);
}

std::optional<FightGate_StartInfo> FightProxy::PaidFight() {
    auto text = readFile(file());
    Noted last;
    if (!text || !guarded(file(), [&] { last = fromJson<Noted>(*text); })) return {};
    if (last.uid != me.uid || counted(last.model) != last.oncePaid) return {};
    return FightGate_StartInfo{last.gateId, last.waveId, last.model};
}

void FightProxy::ForgetPaidFight() { deleteFile(file()); }

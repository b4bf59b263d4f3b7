#pragma once
// A file remembers a fight from before its payment until its end. So a player who closes the game before the first wave
// can enter the same fight again without paying twice.
#include <optional>

struct FightGate_StartInfo;

namespace FightProxy {
void NotePayment(const FightGate_StartInfo&);    // before the payment is requested
std::optional<FightGate_StartInfo> PaidFight();  // the signed-in player's; none if the server took no payment
void ForgetPaidFight();
}  // namespace FightProxy

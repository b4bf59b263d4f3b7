#pragma once
// A file remembers a fight from before its payment until its end. So a player who closes the game before the first wave
// can enter the same fight again without paying twice.
#include <optional>
#include <string>

struct FightGate_StartInfo;

std::string ownFile(std::string_view name);  // of the player who is signed in: others may play on this device

namespace FightProxy {
void notePayment(const FightGate_StartInfo&, bool isPaid);  // before the payment is requested, and after the reply
std::optional<FightGate_StartInfo> paidFight();  // the signed-in player's; none if the server took no payment
bool isPaid(int gateId);                         // it is the gate of that fight, which can be entered at no cost
void forgetPaidFight();
}  // namespace FightProxy

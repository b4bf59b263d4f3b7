#pragma once
// A fight lies in a file from before its payment until it has ended, so that whoever closes the game before the first
// wave finds it again, and has paid once.
#include <optional>

struct FightGate_StartInfo;

namespace FightProxy {
void NotePayment(const FightGate_StartInfo&);    // that the server is about to be asked for
std::optional<FightGate_StartInfo> PaidFight();  // of the player who is signed in; none where the server took nothing
void ForgetPaidFight();
}  // namespace FightProxy

#pragma once
// What the player has won, and what came with it.
#include "app/kit/buttons.hpp"
#include "engine/scene/routine.hpp"
#include "player/item.hpp"

// Shows them, then all that became open with them (unlocks.hpp). Arrives when the last pop-up is closed.
Answer<> showRewards(Items);

// What a command brings is shown. The panel around who asked waits for it.
template <class Reply>
Answer<> receive(Obj asked, Answer<Reply> answer, Call then = {}) {
    Busy busy(asked);
    Reply reply = co_await answer;
    showRewards(reply.items());
    if (then) then();
}
// The most common button: a tap sends a command and shows what it brings.
//     onAsk(*this, ui["Panel/GetButton"], [] { return TaskProc::ActiveTaskRewardSettle(uid); });
template <class Ask>
void onAsk(Behaviour& window, Obj button, Ask ask) {
    window.onTap(button, [=] { receive(button, ask()); });
}

void showContents(const Items& pack, Obj tapped);  // beside it, what is in a pack that isn't opened yet
void showPower(int old, int added);                // the fight power counts up

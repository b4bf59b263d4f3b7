#pragma once
// What the player has won, and what came with it.
#include "engine/scene/routine.hpp"
#include "kit/buttons.hpp"
#include "player/item.hpp"

Answer<bool> canSeeRewards();  // late ones wait for a fight's end. False: he has logged out

// Shows the items, then everything that they unlocked (unlocks.hpp). Arrives when the last pop-up is closed.
Answer<> showRewards(Items, bool isNews = true);  // false: he had them, so that nothing rare is celebrated

// The box opens, with the sign on it, and shows what it held; for several items cards turn. Then as above.
Answer<> reveal(Items, Picture box, Picture sign = {});

// Shows what a command brings. Until then the panel around the button `asked` is locked.
template <class Reply>
Answer<> receive(Obj asked, Answer<Reply> answer, Call then = {}) {
    Busy busy(asked);
    Reply reply = co_await answer;
    showRewards(reply.items());
    if (then && asked) then();
}
// The most common button: a tap sends a command and shows what it brings.
//     onAsk(*this, ui["Panel/GetButton"], [] { return TaskProc::ActiveTaskRewardSettle(uid); });
template <class Ask>
void onAsk(Behaviour& window, Obj button, Ask ask) {
    window.onTap(button, [=] { receive(button, ask()); });
}

// An event: the player has taken them, and the lobby's top bar fetches them from where they lay.
struct ItemsWon {
    struct Prize {
        ItemVo item;
        Point at;
    };
    std::vector<Prize> prizes;
};
void takeFrom(Obj list, const Items&);  // fires it for the items that are seen in the list's cells

void showPower(int old, int added);  // the fight power counts up

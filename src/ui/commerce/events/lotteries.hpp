#pragma once
// What the windows of both lotteries share.
#include "engine/scene/behaviour.hpp"
#include "net/lotteries.hpp"

// A shop where the points of a lottery are spent.
struct LotteryShop : Behaviour {
    using Offers = std::vector<ActiveProc::Ins_ExchangeItem>;
    LotteryShop(Offers (*offers)(const Player&), Command<Rewarded(int id)> exchange)
        : offers(offers), exchange(exchange) {}
    void changed() override;

private:
    Offers (*offers)(const Player&);
    Command<Rewarded(int id)> exchange;
};

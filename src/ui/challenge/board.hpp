#pragma once
// A list of the best players, as the theme's piece "Board" has it.
#include "engine/scene/behaviour.hpp"
#include "net/ranks.hpp"

struct ScoreWords {
    std::string line;          // below the name in the list
    std::string label, value;  // on the podium
};
// A tap on a player shows that player's equipment.
void showBoard(Behaviour&, Obj board, const FightProxy::RankInfo&, const std::function<ScoreWords(const Ins_rank&)>&);
void showPlayer(const Ins_rank&);

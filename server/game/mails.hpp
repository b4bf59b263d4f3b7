#pragma once
#include "player/player.hpp"

// The reward text may be empty.
void sendMail(Player&, std::string title, std::string content, std::string reward);

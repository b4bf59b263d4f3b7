#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/routine.hpp"

// Plain web requests, beside the commands to the game server. They arrive with the answer's text.
namespace HttpHelperLit {
using Fields = std::vector<std::pair<std::string, std::string>>;

Answer<std::string> Get(std::string url);
Answer<std::string> Post(std::string url, Fields);  // as a form
}  // namespace HttpHelperLit

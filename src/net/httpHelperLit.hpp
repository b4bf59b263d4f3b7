#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/routine.hpp"

// Plain web requests, such as simulated purchases. They arrive with the text of the reply.
namespace HttpHelperLit {
using Fields = std::vector<std::pair<std::string, std::string>>;

Answer<std::string> Get(std::string url);
Answer<std::string> Post(std::string url, Fields);  // as a form
}  // namespace HttpHelperLit

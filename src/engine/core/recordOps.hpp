#pragma once
// What can be done with every record through its description.
#include <string>

#include "engine/core/record.hpp"

bool equalValues(const Type&, const void* a, const void* b);

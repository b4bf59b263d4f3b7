#pragma once
#include "content/tables/tables.hpp"

// Adds the predicate and gives its id, as the tables name it.
int effect(GameConfigData& all, const sm_predicate& row);

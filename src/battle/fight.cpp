/*
 * Gives the battle-wide state its one object, shared by the systems.
 */
#include "battle/fight.hpp"

Fight fight;

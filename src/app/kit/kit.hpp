#pragma once
// Everything that windows are written with.
#include "app/kit/buttons.hpp"
#include "app/kit/cells.hpp"
#include "app/kit/centerOnBig.hpp"
#include "app/kit/countdown.hpp"
#include "app/kit/messages.hpp"
#include "app/kit/rewards.hpp"
#include "app/kit/unlocks.hpp"
#include "app/kit/windows.hpp"
#include "engine/ui/scroll.hpp"

void startKit();  // once: connects the server link's messages and the back key

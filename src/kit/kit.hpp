#pragma once
// Everything that windows are written with.
#include "engine/ui/scroll.hpp"
#include "kit/buttons.hpp"
#include "kit/cells.hpp"
#include "kit/centerOnBig.hpp"
#include "kit/countdown.hpp"
#include "kit/messages.hpp"
#include "kit/questions.hpp"
#include "kit/rewards.hpp"
#include "kit/unlocks.hpp"
#include "kit/windows.hpp"

void startKit();  // once: connects the server link's messages and the back key

#pragma once
#include <cstdint>

// Seconds that a test program's calendar is ahead of this machine's. It begins at noon in China: a new day sets back
// much that only the next sign-in brings, so no test may run into one by chance.
extern int64_t ahead;

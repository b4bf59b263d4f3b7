#pragma once
// Loops over several cores. What they do must not depend on how many there are.
#include <cstddef>
#include <functional>

void setWorkers(int count);  // 1 to 8
void inParallel(size_t count, size_t part, const std::function<void(size_t begin, size_t end)>& work);
bool workersRun();  // asked within such a loop

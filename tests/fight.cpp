// Plays a whole fight without a window, and says in one line how it went:
//
//     build/release/fight --gate 11000 --seed 7 [--workers 8] [--still]
#include <chrono>
#include <cstdio>
#include <cstring>

#include "engine/core/files.hpp"
#include "tests/battle/autoFight.hpp"

int main(int count, char** words) {
    AutoFight fight;
    for (int i = 1; i < count; i++) {
        auto is = [&](const char* name) { return std::strcmp(words[i], name) == 0; };
        int* number = is("--gate")      ? &fight.gate
                      : is("--seed")    ? &fight.seed
                      : is("--workers") ? &fight.workers
                                        : nullptr;
        if (is("--still")) {
            fight.still = true;
        } else if (number && i + 1 < count) {
            *number = std::atoi(words[++i]);
        } else {
            std::fprintf(stderr, "fight [--gate N] [--seed N] [--workers N] [--still]\n");
            return 2;
        }
    }
    useFolders(GetStreamingPath(), "fight-data/");
    loadDesignTables();
    auto started = std::chrono::steady_clock::now();
    AutoFight::End end = fight.play();
    double real = std::chrono::duration<double>(std::chrono::steady_clock::now() - started).count();
    std::printf("%s gate=%d seed=%d seconds=%d kills=%d level=%d gold=%d steps=%d state=%016llx real=%.2f\n",
                end.result.c_str(), fight.gate, fight.seed, end.seconds, end.kills, end.level, end.gold, end.steps,
                (unsigned long long)end.state, real);
}

#pragma once
// A fight that plays itself: the hero steers away from the crowd and towards what lies on the ground, and skills are
// chosen at random. It serves tests, benchmarks, and the programs `fight` and `evening`.
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

struct AutoFight {
    int gate = 11000;
    int seed = 1;
    int challenge = 0;    // 1 to 3: the gate is fought as a challenge of this difficulty
    int layer = 1;        // of the tower, where the fight begins
    int power = 100;      // percent of a new player's attack and hit points; equipment adds about 25 from gate to gate
    int pet = 0;          // item id of the pet that goes along
    bool still = false;   // the hero never moves
    float reaction = 0;   // seconds until the hero reacts to what is seen
    bool person = false;  // looks thrice a second in eight directions, overlooks 30 % of blows, walks to loot, gets up
    bool plans = false;   // chooses skills for a break-through, not by chance
    std::vector<int> skills{};               // learnt at the start, in addition to the hero's own
    std::vector<int> against{};              // those of a duel's opponent
    std::function<void()> everyFrame{};      // called after each frame
    std::function<void(bool won)> settle{};  // called before the fight is deleted

    struct End {
        std::string result;  // "win", "loss", or "endless" after forty minutes
        int seconds = 0, kills = 0, level = 0, gold = 0, steps = 0;
        uint64_t state = 0;           // chains the world's hash, taken at every whole second
        int choices = 0, supers = 0;  // skills chosen, and super forms among those owned at the end
        int wave = 0;                 // the last one reached, in the tower the layer
        int64_t damage = 0;           // of all skills together
    };
    End play() const;   // as a new player
    End fight() const;  // as the player who is signed in; FightProxy::current says which fight
};

// A new player with the game's tables, and all random generators at this seed.
void newPlayer(const char* uid, int seed);

// A fight in which monsters that never fall close in on the hero, from further apart with more `spacing`. End it with
// endBattle().
void horde(int monsters, float spacing, int gate = 11001);

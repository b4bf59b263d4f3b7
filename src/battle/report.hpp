#pragma once
// How systems report to the rest of the game.
#include "battle/fight.hpp"

inline void report(World& world, const EventAcceptorDataRequest& result) {
    world.requests<EventAcceptorDataRequest>().push(result);
}
// Until the controller takes it from the hero's hit points, it counts among his wounds.
inline void reportWound(World& world, int playerID, int damage) {
    fight.side(playerID).wounds += damage;
    report(world, {.type = EventHp, .val = -damage, .playerID = playerID});
}
inline void reportKill(World& world, const MonsterData& monster, eSkillType skill, int playerID) {
    report(world, {.type = EventKillMonster,
                   .val = 1,
                   .skillType = skill,
                   .id = monster.monsterTypeID,
                   .num = 1,
                   .isBoss = monster.monsterType == Boss,
                   .playerID = playerID});
}
inline void showNumber(World& world, Vec3 pos, eDamageType type, int damage) {
    if (damage) world.requests<DamageTextDataRequest>().push({pos, type, damage});
}
// In a duel: this side sends them to the other one.
inline void sendMonsters(World& world, int playerID, int count) {
    world.requests<AIMonsterCreateRequest>().push({playerID, playerID ? 1190001 : 2131001, count});
}
void playSound(World&, const AudioDataRequest&);                   // nothing while sounds are muted
void dropLoot(World&, const MonsterData&, bool equipment = true);  // what the monster carried

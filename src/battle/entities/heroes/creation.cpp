/*
 * Turns each request for player stats into changes of its side: the first makes the entity, later
 * ones replace the stats, add shield layers and show the change of hit points. PlayerDeleteSystem
 * takes the heroes away again, and fight.playerDelete keeps it from doing so twice.
 */
#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/report.hpp"
#include "battle/templates.hpp"

static void create(World& world, sPlayerAttribute& side) {
    bool opponent = side.playerId != 0;
    side.entity = world.later().copy(templates.numbered("player", side.ReseId), Transform{.pos = side.pos});
    if (opponent)
        world.later().add(side.entity, AIPlayerData{});
    else
        world.later().add(side.entity, PlayerData{});
}

// A side's first stats make its hero. The opponent has some only in a duel.
void PlayerCreateSystem(World& world, float) {
    for (const EcsPlayerProps& stats : world.requests<EcsPlayerProps>().take()) {
        sPlayerAttribute& side = fight.side(stats.playerId);
        // Replaces only the EcsPlayerProps part. What sPlayerAttribute adds of its own stays as it
        // was.
        static_cast<EcsPlayerProps&>(side) = stats;
        if (!side.entity) create(world, side);
        // Layers add up: 1 left and 2 granted make 3, still under one shield entity.
        side.shieldLayers += stats.sheildLayer;
        if (side.shieldLayers > 0 && !side.shieldEntity) {
            side.shieldEntity = attach(world, side.entity, "playerHuDunEntity");
            side.shieldInvincibleUsedTime = 0;
        }
        showNumber(world, side.pos, stats.hpChange > 0 ? AddHP : Common, stats.hpChange);
        if (stats.isReliveIng) world.later().copy(templates["PlayerRevive"], Transform{.pos = side.pos});
    }
}

void PlayerDeleteSystem(World& world, float) {
    if (fight.playerDelete || world.requests<PlayerDeleteData>().take().empty()) return;
    for (sPlayerAttribute& side : fight.sides) world.later().destroy(std::exchange(side.entity, {}));
    fight.playerDelete = true;
}

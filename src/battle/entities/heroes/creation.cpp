#include "battle/entities/heroes/heroes.hpp"
#include "battle/entities/roles.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/report.hpp"
#include "battle/templates.hpp"

namespace {
void take(sPlayerAttribute& side, const EcsPlayerProps& stats) {
    side.lv = stats.level;
    side.HP = stats.hp;
    side.HPMax = stats.hpMax;
    side.MoveSpeed = stats.speed * 3;
    side.defaultCollectRadius = stats.defaultCollectRadius;
    side.collectRadius = stats.collectRadius;
    side.bigHitRate = stats.bigHitRate;
    side.bigHitVal = stats.bigHitVal;
    side.santHitRate = stats.santHitRate;
    side.instantKillMonsterRate = stats.instantKillMonsterRate;
    side.damage = stats.atk;
    side.starLV = stats.Starlvl;
    side.invincibleTimeOnDeath = float(stats.extraInvincibleOnDeath);
}

// Its shield and protections come with the side's next stats.
void create(World& world, const EcsPlayerProps& stats) {
    int playerID = stats.playerId;
    sPlayerAttribute& side = fight.side(playerID);
    take(side, stats);
    side.playerTypeID = stats.typeID;
    if (!playerID) fight.defaultSkillID = stats.skillId;
    side.pos = playerID ? opponentsGround : Vec3{};
    side.entity =
        world.later().copy(templates.numbered("player", stats.ReseId), Transform{.pos = side.pos}, rows::waiting);
    if (playerID)
        world.later().add(side.entity, AIPlayerData{});
    else
        world.later().add(side.entity, PlayerData{});
}

void update(World& world, const EcsPlayerProps& stats) {
    sPlayerAttribute& side = fight.side(stats.playerId);
    take(side, stats);
    side.shieldLayers = stats.sheildLayer;
    side.shieldInvincibleTime = stats.sheildProtectTime;
    side.mulDamageOnBoss = stats.mulDamageOnBoss;
    side.isInvincible = stats.isInvincible;
    if (side.shieldLayers > 0 && !side.showShield) {
        side.shieldEntity = attach(world, side.entity, "playerHuDunEntity");
        side.shieldInvincibleUsedTime = 0;
        side.showShield = true;
    }
    showNumber(world, side.pos, stats.hpChange > 0 ? AddHP : Common, stats.hpChange);
    if (stats.isReliveIng)
        world.later().copy(templates["PlayerRevive"], EffectDeletData{2}, Transform{.pos = side.pos});
}
}  // namespace

// A side's first stats make its hero. Only in a duel there are any of the opponent.
void PlayerCreateSystem(World& world, float) {
    for (const EcsPlayerProps& stats : world.requests<EcsPlayerProps>().take()) {
        if (fight.side(stats.playerId).entity)
            update(world, stats);
        else
            create(world, stats);
    }
}

void PlayerDeleteSystem(World& world, float) {
    if (fight.playerDelete || world.requests<PlayerDeleteData>().take().empty()) return;
    for (sPlayerAttribute& side : fight.sides) world.later().destroy(std::exchange(side.entity, {}));
    fight.playerDelete = true;
}

/*
 * Plays a battle from start to end without a hand on the controls. The player, the choice of fight
 * and the running battle are globals: newPlayer replaces `me`, play adds a pet and sets
 * FightProxy::current, and fight reads both, so this order matters. In each frame steer turns what
 * the world holds into a direction, which waits in a queue for the reaction time before it reaches
 * the joystick. Result hears from the battle about level-ups, revival and the end, and its `over`
 * stops the loop. horde shares only the preparation and leaves its battle running for the caller.
 */
#include "tests/battle/autoFight.hpp"

#include <algorithm>
#include <deque>

#include "battle/controller/entry.hpp"
#include "battle/controller/gateManager.hpp"
#include "battle/controller/offer.hpp"
#include "battle/controller/screen.hpp"
#include "battle/controller/snapshot.hpp"
#include "battle/entities/monsters/bullets.hpp"
#include "battle/entities/monsters/spawn.hpp"
#include "battle/entities/world/effects.hpp"
#include "battle/entities/world/mechanisms.hpp"
#include "battle/entities/world/pickups.hpp"
#include "battle/fight.hpp"
#include "battle/tables.hpp"
#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/frame.hpp"
#include "foundation/random.hpp"
#include "net/towerSkills.hpp"
#include "tests/asServer.hpp"
#include "tests/folder.hpp"

namespace {
// Rates a card for a player who wants his best skill to break through: first that skill's levels, then its partner.
int worth(const GateBattlingInfo& side, int id) {
    const sm_skills& card = config().skills[id];
    const sm_skills* best = nullptr;
    for (int owned : side.skill_zhudong) {
        const sm_skills& skill = config().skills[owned];
        // A skill already at supperLv needs no more cards and is passed over. Of equal levels the
        // first owned stays, as the comparison is strict.
        if (skill.starLv < skill.supperLv && (!best || skill.starLv > best->starLv)) best = &skill;
    }
    if (best && best->next == id) return 3;
    if (best && contains(best->composeSkill.all(), card.typeId) &&
        !GateBattlingSkill::GetComposeSkillId(side, best->skillId))
        return 3;
    // Other Auto cards give 2 above level 1 and 1 at level 1; the remaining types give 0.
    return card.skillType == int(E_SkillType::Auto) ? card.starLv > 1 ? 2 : 1 : 0;
}

struct Result : BattleScreen {
    int over = 0;  // 1 won, 2 lost
    int choices = 0;
    bool person = false, plans = false;

    void GameOver(bool win) override { over = win ? 1 : 2; }
    void revive(const Revive& choice) override { person ? choice.free() : choice.giveUp(); }
    void UpGradeExp(int level, Call closed) override {
        choices++;
        if (!plans) return BattleScreen::UpGradeExp(level, closed);
        GateBattlingInfo& side = ::gate.self;
        auto offer = GateBattlingSkill::GetFightSelectSkill(side);
        auto best = [&] { return *std::ranges::max_element(offer, {}, [&](int id) { return worth(side, id); }); };
        // An offer without a 3 is exchanged at most once. `best` captures `offer` by reference, so
        // the call below rates the new cards; it dereferences the maximum and must not run on an
        // empty offer.
        if (!offer.empty() && worth(side, best()) < 3 &&
            GateManager::skillRefershType() == E_SkillRefershType::NoGuanggaoRefersh)
            offer = GateManager::GetFightSelectSkill_Refersh();
        if (!offer.empty()) GateBattlingSkill::SelectOneSkill(side, best());
        closed();
    }
};

// The way off marked ground, and out of the path of what flies at the hero. A player sees both coming too.
Vec3 dodge(World& world, Vec3 hero, bool overlooks) {
    Vec3 way;
    // What is overlooked at first stays so.
    auto unseen = [&](Entity what) { return overlooks && (what.born * 2654435761u >> 16) % 10 < 3; };
    // Pushes straight away from the middle, starting 0.6 outside the reach. Exactly on the middle
    // there is no such direction, so +x is taken.
    auto leave = [&](Vec3 middle, float reach) {
        Vec3 from = hero - middle;
        if (length(from) < reach + 0.6f) way += from ? normalized(from) : Vec3{1, 0, 0};
    };
    // `along` is how far ahead of the shot the hero is, `aside` how far left of its line. With
    // direction (1, 0) and the hero at (2, 0.5) from the start they are 2 and 0.5, and he is
    // pushed to +y, further from the line.
    auto stepAside = [&](Vec3 start, Vec3 direction, float far, float wide) {
        Vec3 from = hero - start;
        float along = dot(from, direction), aside = direction.x * from.y - direction.y * from.x;
        if (along > 0 && along < far && std::abs(aside) < wide)
            way += Vec3{-direction.y, direction.x, 0} * (aside < 0 ? -1.0f : 1.0f);
    };
    for (auto [self, at, mark] : world.each<Transform, WarningData>())
        if (!unseen(self))
            mark.warningType == 1 ? stepAside(at.pos, upTurned(at.turn), 9 * at.scale, 1.8f) : leave(at.pos, at.scale);
    for (auto [self, at, lightning] : world.each<Transform, MonsterShanDianData>())
        if (lightning.bMove && !unseen(self)) leave(at.pos, at.scale);
    // A charge counts once its warning is over, and is the one threat that `overlooks` doesn't
    // hide.
    for (auto [self, at, charge] : world.each<Transform, MonsterSkillData_Charge>())
        if (!charge.bWarning) stepAside(at.pos, charge.moveDir, 6, 1.8f);
    for (auto [self, at, bullet] : world.each<Transform, MonsterBulletData>())
        if (bullet.bMove && !bullet.Immovable && !unseen(self))
            monsterSkill(bullet.ecsMonsterSkill).bullet_speed > 0 ? stepAside(at.pos, bullet.moveDir, 2.5f, 0.8f)
                                                                  : leave(at.pos, 0.3f * at.scale);
    return normalized(way);
}

// Away from monsters, the nearer the stronger, and towards the nearest pickup. While none is near, a person walks any
// distance to what bosses leave.
Vec3 steer(World& world, bool person) {
    Vec3 hero = fight.self().pos, away, wanted;
    float nearest = 7;
    for (auto [self, at, monster] : world.each<Transform, MonsterData>()) {
        Vec3 from = hero - at.pos;
        float distance = length(from);
        // The 0.2 keeps the push finite at distance 0. At 1 it is 0.83, at 3 only 0.11.
        if (distance < 4.5f && monster.monsterType != WoodBoxMonster)
            away += normalized(from) * (1 / (0.2f + distance * distance));
    }
    for (auto [self, at, item] : world.each<Transform, DroppedItemData>()) {
        // Needs the finished sum in `away`, so the monsters come first. Dividing by 100 makes a
        // box 500 units off count as 5, within the limit of 7.
        bool isWorthIt = person && !away && IsBox(item.itemType);
        float distance = length(at.pos - hero) / (isWorthIt ? 100 : 1);
        if (distance < nearest) nearest = distance, wanted = normalized(at.pos - hero);
    }
    for (auto [self, at, mechanism] : world.each<Transform, JiGuanData>())
        if (!mechanism.open && distance(at.pos, hero) < nearest) wanted = normalized(at.pos - hero);
    Vec3 circle = directionOf(float(world.time()) * 20);
    // By these weights a single monster outweighs a pickup only when nearer than about 1.8, where
    // 2 / (0.2 + d²) exceeds 0.6. The circle turns once in 18 seconds and leads where nothing else
    // does.
    Vec3 way = dodge(world, hero, person) * 1.5f + away * 2 + wanted * 0.6f + circle * 0.25f;
    way.z = 0;
    // A person's direction snaps to the nearest eighth of a turn: 100° becomes 90°.
    return person ? directionOf(std::round(angleOf(way) / 45) * 45) : normalized(way);
}
}  // namespace

void newPlayer(const char* uid, int seed) {
    if (!GameConfigData::IsReady()) loadDesignTables();
    // Seeded before anything is built or given to the player, so that whatever is drawn there
    // repeats with the seed.
    seedAll(uint32_t(seed));
    SharedStaticTool::build();
    me = {};
    me.uid = uid;
    startAsNewPlayer();
}

AutoFight::End AutoFight::play() const {
    newPlayer("fight", seed);
    if (pet) {
        own({{.count = 1, .typeId = pet}});
        me.store.petUid_fight_position = 1;
    }
    FightProxy::current = {gate, 0, E_FightModel(gateType(config().gate[gate])), 0};
    if (challenge) FightProxy::current = {gate, 0, E_FightModel::MainChallenge, uint8_t(challenge)};
    if (FightProxy::current.model == E_FightModel::Tower) {
        me.gates.TowerGate.CurLayer = layer;
        FightProxy::drawFirstTowerSkills(me);
    }
    return fight();
}

AutoFight::End AutoFight::fight() const {
    SSR::Clear();
    Result screen;
    screen.person = person, screen.plans = plans;
    battleScreen = &screen;
    frameTime = {};
    startBattle();
    // `::gate` is the battle's global, hidden here by the member `gate`. The product is divided as
    // an integer: 15 at 125 percent gives 18.
    for (int* value : {&::gate.self.HeroBase.atk, &::gate.self.HeroBase.hp}) *value = *value * power / 100;
    if (mode(E_FightModel::PvP))
        GateManager::startDuel(me);
    else
        GateManager::StartFight();
    for (int id : skills) GateBattlingSkill::SelectOneSkill(::gate.self, id);
    for (int id : against) GateBattlingSkill::SelectOneSkill(::gate.ai, id);
    // Frames last as on a real screen. With equal ones all clocks of the game would keep step, and hide what happens
    // when they don't.
    Random screenTime{battleRandom.state};
    Frame frame{.world = updateBattle};
    // Starts with one zero direction per frame of delay, 15 for 0.25 s. With none, the direction
    // just pushed is also the front, and acts at once.
    std::deque<Vec3> seen(size_t(reaction * 60));
    Vec3 way;
    End end;
    for (; !screen.over && end.steps < 40 * 60 * 60; end.steps++) {
        if (!person || end.steps % 20 == 0) way = still ? Vec3{} : steer(*::fight.world, person);
        seen.push_back(way);
        ::fight.joystickInput = seen.front();
        seen.pop_front();
        // About one frame in a hundred takes 0.032 s, like a dropped one. These lengths come from
        // a generator of their own and use up none of the battle's random numbers.
        frame.run(screenTime.below(100) ? screenTime.between(0.015f, 0.018f) : 0.032f);
        if (everyFrame) everyFrame();
        // The world's clock is counted from 1000 here. The hash joins the chain when the whole
        // second changes, and the multiplication makes the order of the hashes matter.
        if (int now = int(::fight.world->time()) - 1000; now != end.seconds) {
            end.seconds = now;
            end.state = (end.state ^ ::fight.world->hash()) * 0x9E3779B97F4A7C15u;
        }
    }
    const GateBattlingInfo& side = ::gate.self;
    end.result = screen.over == 1 ? "win" : screen.over ? "loss" : "endless";
    end.kills = side.killedMonsterNum, end.level = side.CurrLevel, end.gold = side.GoldNum;
    end.choices = screen.choices;
    end.wave = ::gate.waves.curWave.Mo.waveId, end.damage = int64_t(::fight.skillHurt);
    end.supers = int(std::ranges::count_if(
        side.skill_zhudong, [](int id) { return config().skills[id].starLv == config().skills[id].supperLv; }));
    // Runs while the battle still exists; an endless fight is reported as not won.
    if (settle) settle(screen.over == 1);
    // `screen` is a local, so the global pointer must leave it before the function returns.
    battleScreen = &noScreen;
    endBattle();
    return end;
}

void horde(int monsters, float spacing, int gate) {
    newPlayer("bench", 1);
    FightProxy::current = {gate, 0, E_FightModel(gateType(config().gate[gate])), 0};
    OwnFolder folder;  // the fight is saved on the device, and must not replace a player's own
    startBattle();
    World& world = *fight.world;
    publish(::gate.self);
    world.step(1 / 60.0f);
    world.step(1 / 60.0f);
    fight.self().isInvincible = true;
    // Each monster stands 137.5° further round, at spacing × √(i + 1): with spacing 1 the fourth
    // is 2 away and the hundredth 10. So the crowd is equally dense everywhere.
    for (int i = 0; i < monsters; i++) {
        Entity made = spawnMonster(
            world, {.id = 1101001, .at = directionOf(float(i) * 137.5f) * (spacing * std::sqrt(float(i) + 1))});
        // The new monster is made by playBack, and find needs it to exist.
        world.playBack();
        world.find<MonsterData>(made)->hp = 1 << 30;
    }
}

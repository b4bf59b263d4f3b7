#pragma once
// The controller of a quiet fight, and effects that the design tables don't have.
#include "battle/entities/skills/emitters.hpp"
#include "config/store/store.hpp"
#include "tests/battle/rules.hpp"
#include "tests/player/tables.hpp"

// The hero has 100 attack and 1000 hit points. Effects are added to the design tables for one test.
struct Controller : Rules {
    GateBattlingInfo& side = gate.self;
    Tables tables;
    std::string before;  // the game's own, once a test has added something
    int next = 990000;

    Controller() {
        side.HeroBase.atk = 100, side.HeroBase.hp = 1000, side.hp = 1000;
        side.PredicateInss.clear();
    }
    ~Controller() {
        if (!before.empty()) tables.InitMsgp(before);
    }

    int effect(Text action, Text first, Text second = "", Text third = "") {
        if (before.empty()) unpack(before = pack(config()), tables);
        next++;
        tables.add(tables.predicate, next,
                   sm_predicate{.id = next,
                                .actionType = action,
                                .actionParam1 = first,
                                .actionParam2 = second,
                                .actionParam3 = third});
        return next;
    }
    void has(Text action, Text first, Text second = "", Text third = "", int times = 0) {
        side.PredicateInss = {{.tid = effect(action, first, second, third), .effectedTimes = times}};
        tables.load();
    }
    EcsSkillMo lance() {
        UpdateEcsPlayerSkills(side);
        return learntLance();
    }
    static EcsSkillMo learntLance() {
        for (const SkillState& skill : fight.skills)
            if (skill.data.typeId == HuoJianQiang && !skill.playerID) return skill.data;
        return {};
    }
    static int found(int item, Vec3 at = {}) {  // on the ground
        fight.world->requests<DroppedItemDataRequest>().push({.pos = at, .type = item});
        return item;
    }
    template <class Request>
    static size_t asked() {  // the number of such requests since the last call
        fight.world->playBack();
        return fight.world->requests<Request>().take().size();
    }
    static void kill(int count, int id = moth) { GateManager::KillMonster(id, count, HuoJianQiang, false); }
};

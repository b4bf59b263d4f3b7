#pragma once
// What one part of the fight asks of another: world.requests<T>().push({…}); the owner serves it in the next step.

#include <optional>

#include "battle/skills.hpp"
#include "engine/core/record.hpp"
#include "engine/core/vec.hpp"
#include "foundation/enums.hpp"
#include "foundation/fixedArrays.hpp"

// --- Results for the controller, applied three times a second ---
struct EventAcceptorDataRequest {
    eMonoEventType type = EventNone;
    int val = 0;        // experience, gold, change of hit points, or the boss's hit points
    int skillType = 0;  // a kill: by which skill
    int id = 0;         // the item, or the monster
    int num = 0;        // how many, or the boss's full hit points
    bool isBoss = false;
    int playerID = 0;
};

// --- Stats for a side; the first one makes the hero ---
struct EcsPlayerProps {
    RECORD(EcsPlayerProps);
    FIELD(int, playerId);
    FIELD(int, ReseId);  // picks the hero's template
    FIELD(int, typeID);
    FIELD(int, Starlvl);
    FIELD(int, skillId);  // type of the hero's own skill
    FIELD(int, atk);
    FIELD(int, hp);
    FIELD(int, hpChange);
    FIELD(int, hpMax);
    FIELD(int, level);
    FIELD(float, speed);
    FIELD(float, defaultCollectRadius);
    FIELD(float, collectRadius);
    FIELD(float, bigHitRate);  // heavy hits, a fraction
    FIELD(float, bigHitVal);
    FIELD(float, santHitRate);             // holy strikes, a fraction
    FIELD(float, instantKillMonsterRate);  // percent
    FIELD(bool, isReliveIng);
    FIELD(int, extraInvincibleOnDeath);  // seconds, once
    FIELD(int, sheildLayer);             // layers that are added
    FIELD(float, sheildProtectTime);
    FIELD(float, mulDamageOnBoss);
    FIELD(bool, isInvincible);
    void Dump() const;  // to the log
};
// The player's pet, at the start of the fight and whenever its skill has grown.
struct EcsPetData {
    int type = 0;  // picks its template
    int hp = 0, hpMax = 0;
};
struct EcsPet {
    EcsPetData data;
    EcsPetSkill skill;
};
struct PlayerDeleteData {};  // the fight is over: the heroes leave

// --- Waves ---
struct WaveComponent {
    Fixed16Int2s monsterIds;  // monster and its share in percent
    int minnum = 0, maxnum = 0;
    int frequency = 0;  // milliseconds
    int bossId = 0, bossId2 = 0;
    float cameraControl = 0, bornOffset = 0;
    int mechanism = 0;
    int isBianshen = 0, BianshenHpPer = 0;  // the boss transforms, at which percent
};
ENUM(En_EventType, int, WaveComing = 0, FlowerWall = 1)  // a pack from one side; a ring around the hero
struct WaveEventItem {
    En_EventType eventType{};
    Fixed16Ints monsterIds;
    int num = 0;
    int duration = 0;
    float radius = 0;
};
struct SecretBox {  // a wood box at a fixed place of the gate, which appears when the hero comes near
    float PosX = 0, PosY = 0;
    int sboxId = 0;  // what it holds
};
struct WoodBoxWave {
    int dropId = 0;
};
struct BombItemData {};  // clears the screen
struct AIMonsterCreateRequest {
    int playerID = 0, monsterID = 0, count = 0;
};

// --- The ground ---
struct EcsMapInfo {
    int gateId = 0;
    int mapRes = 0;  // its thousands digit is the map type
    Fixed16Int2s mapDecorations;
    int gateNum = 0;
    bool hasGoldBox = false, hasSpreadCash = false;
};
struct BossFenceRequest {
    Vec3 pos;
    int type = 0;
    int dis = 0;  // half the length of its chains: on a strip they reach from edge to edge
};
struct BossFenceDeleteData {};
struct JiGuanCreateRequest {  // map mechanism
    int jiguanIndex = 0;
    float charge = 0;             // seconds
    std::optional<Vec3> at = {};  // else around the hero
};
struct DroppedItemDataRequest {
    Vec3 pos;
    int type = 0;  // eDroppedItemType
    float nearRandomRange = 0;
    int id = 0;  // of an equipment bag
};

// A gate's event that lays pickups around the hero at intervals. Each event is an entity.
struct EcsGateEvent {
    // Seconds until the first, seconds between two, then three pairs of number and eDroppedItemType.
    Fixed16Floats Args;
    float waitTime = 0;    // left until the first
    float createTime = 0;  // until the next
};

// --- What is seen and heard ---
struct EffectCreateRequest {
    Vec3 pos;
    eEffectType type = EffectCommon;
    float liveTime = 0;
    float scale = 1;
};
struct MonsterDieEffectRequest {  // the light that rises where a monster dies
    Vec3 pos;
    float liveTime = 0;
};
struct DamageTextDataRequest {
    Vec3 pos;
    eDamageType type = Common;
    int64_t damage = 0;  // may be the sum of several hits; 0 shows nothing
};
struct AudioDataRequest {
    eDroppedItemType itemType = DropNone;
    eSkillType skill = SkillNone;
    eAudioType audioType = AudioNone;
};

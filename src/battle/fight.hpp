#pragma once
// Everything battle-wide of the running fight, in one struct that starts fresh with each: nothing can leak from one
// fight into the next. The tables (tables.hpp), the templates and the sound settings live longer and stand outside.
#include <array>
#include <memory>

#include "battle/camera.hpp"
#include "battle/monster.hpp"
#include "battle/requests.hpp"
#include "battle/skills.hpp"
#include "engine/core/ordered.hpp"

// A living monster that a side fights, as it is when the step begins.
struct Foe {
    Entity entity;
    Vec3 pos;
    float skin = 0;  // radius of a large monster: blasts need to reach only its edge
    int monsterType = 0;
};
struct sNearPositionInfo {
    Vec3 dir;  // unit vector towards the monster. It stays when none is left, and skills still fly that way
    Entity entity;
    Vec3 pos;  // without a monster: the side's own
};

// What protects a hero from touches, and how much of it he has used up.
struct Protection {
    RECORD(Protection);
    FIELD(int, shieldLayers);                  // each absorbs one touch
    FIELD(double, shieldInvincibleUsedTime);   // when the last one broke
    FIELD(double, invincibleUsedTimeOnDeath);  // when a lethal hit started the invincible time
    FIELD(bool, usedInvincibleOnDeath);
};

struct Zoom {
    float size = 8, time = 1;  // the size that a view changes to, and the progress from 0 to 1
};

// One side of the fight as every system of the world sees it: the stats that the controller delivered last, and what
// has become of the hero since. Only PlayerCreateSystem writes the stats, first in each step: the controller publishes
// new ones, and here no wound is taken from `hp`.
struct sPlayerAttribute : EcsPlayerProps, Protection {
    Entity entity;
    Vec3 pos;
    Vec3 inputDir, lastInputDir;
    Vec3 way;                // in this step: an edge may stop him, or a boss hold him
    double woundedAt = 0;    // world time
    Entity shieldEntity;     // shows while there are layers
    int wounds = 0;          // reported, but not taken from `hp` yet
    Camera view{.size = 8};  // the part of the world that its screen shows
    struct {
        Vec3 to, gone;
        bool moves = false;
    } glide;  // of a duel's view: its target, and its present distance from the hall's middle
    Zoom glideSize{8.6f};
    std::vector<Foe> foes;
    sNearPositionInfo nearMonsterInfo;
    Ordered<int, EcsSkillMo> extraSkills;          // skills that its own ones trigger, by id, with this side's bonuses
    float MoveSpeed() const { return speed * 3; }  // units a second
    bool isWeak() const { return hp * 4 < hpMax; }
};

struct MapConfigData {
    float width = 10.24f, height = 10.24f;  // of one tile; of the whole ground on closed maps
    int mapType = NotLaid;
    int mapRes = 0;
    bool endlessAcross() const { return mapType == OpenField || mapType == FlatStrip || mapType == HighStrip; }
    bool endlessUpwards() const { return mapType == OpenField || mapType == UprightStrip; }
    bool isStrip() const { return endlessAcross() != endlessUpwards(); }
};

struct sWaveInfo {
    int minMonsterCount = 0, maxMonsterCount = 0;
    float remainingTime = 0, intervalTime = 0;
    float offsetDis = 3;
    std::array<int, 2> bossIds{};
    struct Wanted {
        int id = 0, count = 0;
    };
    std::array<Wanted, 16> MonsterWaveInfos{};
    int poolIndex = 0;
    std::array<int, 100> MonsterPool{};
};

struct ShakeCameraInfo {
    float shakeAmount = 0, shakeDuration = 0, initialShakeDuration = 0;
};

struct Glance {  // the camera pans to a boss who comes or falls, and back
    static constexpr float seconds = 1.5f;
    Vec3 at;
    float left = 0;  // above `seconds` it hasn't begun yet
    float away() const { return std::max(std::min(left, seconds - left), 0.0f); }  // seconds from the hero
};

// Where a screen shows it, the last boss falls slowly: time drops to a tenth, and rises evenly until it is whole again.
struct SlowTime {
    static constexpr float seconds = 0.6f;  // not slowed themselves
    float left = 0;
    float pace() const { return 1 - 0.9f * left / seconds; }
};

// Monster modifiers of the running fight: layers, and fractions that are added.
struct GateBuff_Monster {
    RECORD(GateBuff_Monster);
    FIELD(int, AddMonsterShields);
    FIELD(float, MulMonsterAtk);
    FIELD(float, MulMonsterHp);
    FIELD(float, MulMonsterSpeed);
    FIELD(float, MulMonsterSize);  // added to the scale
    FIELD(float, MulMonsterNum_min);
    FIELD(float, MulMonsterNum_max);
};

inline constexpr Vec3 opponentsGround{0, 30, 0};  // the middle of it, out of the hero's sight

struct Fight {
    std::unique_ptr<World> world;

    Fight() { sides[1].playerId = 1, sides[1].pos = opponentsGround; }
    std::array<sPlayerAttribute, 2> sides;
    sPlayerAttribute& side(int playerID) { return sides[playerID != 0]; }
    sPlayerAttribute& self() { return sides[0]; }
    std::vector<SkillState> skills;  // of both sides, in the order of learning. Random draws follow it

    E_FightModel GameMode{};
    bool isFightStarted = false;
    Vec3 joystickInput;
    GateBuff_Monster gateBuff_Monster;

    struct {
        Vec3 inputDir;       // steers the opponent while it isn't zero
        float moveTime = 0;  // seconds left of this walk
        Vec3 direction;
    } wander;  // of the duel's opponent

    float heldFor = 0;           // seconds: the hero stands still while a boss takes its second form
    bool playerBehit = false;    // the screen shows its hurt frame and clears this
    bool lastBossFalls = false;  // the screen slows time and clears this
    bool playerDelete = false;   // the heroes are gone: the result window may leave
    float defaultSkillCD = 0, defaultSkillMaxCD = 0;  // of the hero's own skill

    sWaveInfo waveInfo;
    int bossBianshen = OnlyForm;  // of the current wave
    float bossBianHpPer = 0;
    bool bBossing = false;  // a boss lives: only events send monsters
    bool climbsOn = false;  // a further layer of the tower follows this wave
    struct {
        bool stands = false;
        Vec3 middle;
        float wide = 1e6f, high = 1e6f;  // from its middle to its posts
    } fence;                             // of a boss

    MapConfigData map;
    float groundCheck = 0;               // seconds until the tiles may follow the hero again
    float gemCheck = 0;                  // seconds until the heaps of gems are counted again
    int scatteredX = 0, scatteredY = 0;  // the hero's cell when the decorations were placed
    Zoom zoom;                           // of an open field
    ShakeCameraInfo shakeCameraInfo;
    Glance glance;
    SlowTime slowTime;
    Vec3 aside;  // how far both move the drawn picture
    Camera drawn(int playerID) {
        Camera view = side(playerID).view;
        view.at += aside;
        return view;
    }

    double skillHurt = 0;  // all damage by skills
    struct {
        int effectMaxCount = 50, effectCount = 0;
        double createTime = 1000;  // world time begins there
    } hitInfo;                     // numbers and sounds of hits shown in the running second
    struct Heard {
        float window = 0;          // seconds until the counts are forgotten
        Ordered<int, int> counts;  // by skill or item
    };
    std::array<Heard, 5> heard;  // for each eAudioType
};
inline Fight fight;

inline bool mode(E_FightModel model) { return fight.GameMode == model; }
inline bool paysGold() { return mode(E_FightModel::MainPlot); }  // only the story does

#pragma once
// The bullet kinds: each is the shared record under its own name, with the few fields that only it has.
#include "battle/skills.hpp"

struct HJQComponentData : Bullet {};     // fire lance
struct HJQLV6ComponentData : Bullet {};  // super lance: passes through any number
struct BZComponentData : Bullet {};      // ice cone
struct BZ2ComponentData : Bullet {};     // its shards
struct BZ3ComponentData : Bullet {};     // ice cone that sends a second one after the next foe
struct BFBComponentData : Bullet {};     // ice storm bolt
struct SkillSDComponentData : Bullet {   // lightning strike
    bool super = false;                  // strikes twice
};
struct SkillQKQComponentData : Bullet {};      // heaven and earth ring
struct SkillZXDComponentData : Bullet {};      // heart drill
struct SkillXYFWComponentData : Bullet {};     // crescent
struct SkillXYFWSuperComponentData : Bullet {  // crescent that sheds others
    float bandTime = 0;                        // seconds since it last did
};
struct SkillXYFWSonComponentData : Bullet {};  // what it sheds
struct SkillQZComponentData : Bullet {         // thrown brick
    int horizontalRandom = 0;                  // units a second to the side
    int angularRandom = 0;                     // radians a second
};
struct SkillSFKDYComponentData : Bullet {};   // seal bolt: the super brick
struct NewQYJComponentData : Bullet {};       // blue cloud sword: its scale is how far it flies
struct NewQYJ2ComponentData : Bullet {};      // the ones that fly to all sides
struct NewQYJSuperComponentData : Bullet {};  // the golden ones
struct SkillZLJComponentData : Bullet {       // slash wave that goes out and comes back
    float decelerationRate = 1;               // below 0 it comes back
};
struct SkillZLJLV6ComponentData : Bullet {};  // slash wave that curls

// What goes after one monster at a time.
struct Chaser : Bullet {
    Entity target, lastTarget;
    int findCount = 0;  // steps of searching
};
struct SkillXZLJComponentData : Chaser {};   // slash wave that homes in
struct SkillHLZXJComponentData : Chaser {};  // blade that stays for the whole fight

// One leap of chain lightning. The first one has no target yet: it finds the whole chain when its turn comes.
struct SDLComponentData : Bullet {
    Entity origin, target;
    Vec3 targetPos;
    bool super = false;
};
struct SkillFeiJianComponentData : Bullet {  // flying sword
    Entity targetData, lastTarget;           // hunted now; hit last
    float longUpTime = 0;                    // since it left the hero
    float cunSpeed = 0;                      // what braking left of its speed
    float hitTime = 0;                       // seconds since it hit a monster that it still touches
};
struct SkillFeiJianSuperComponentData : Bullet {
    Entity targetData;
    float longUpTime = 0, cunSpeed = 0;
    float lookTime = 0;  // until it looks round again
};
struct SkillFHLComponentData : Bullet {};  // wind and fire wheel
struct SkillYHYHComponentData : Bullet {   // fox fire
    float canRadius = 0.1f;                // of its orbit
    int extraSkill = 0;                    // the blast that its own hero adds
};
struct SkillJGBComponentData : Bullet {  // golden staff
    float elapsedTime = 0;               // since its sweep began
};
struct SkillJGB99ComponentData : Bullet {  // its heavy strike
    float bombDelayTime = 0;               // since it landed
    bool isBomb = false;                   // it has gone off
};
struct MoZhangData : Bullet {  // magic bolt
    Vec3 targetPos;            // where its target stood when it left
    bool isLockTarget = true;  // it turns there until it is near
    int extraSkill = 0;
};
struct Storm : Bullet {
    Entity targetMonsterData;  // the monster that stood there
    Vec3 targetPoint;
    float timer = 0, hitBoxDelay = 0;  // seconds since it hurt a monster that stays inside, and between two times
};
struct LSMTComponentData : Storm {};        // sand storm
struct LSMTXiaoComponentData : Storm {};    // the small one that it throws off
struct LSMTSuperComponentData : Storm {};   // super storm
struct LSMTSuper2ComponentData : Storm {};  // what stays where it ended

// A zone hurts what enters it at once, and again and again what stays inside.
struct BurningZone : Bullet {
    float timer = 0, interval = 0;  // seconds since it hurt those that stay inside, and between two times
};
struct SkillSHZComponentData : BurningZone {};  // fire aura, on its hero
struct SkillTrapComponentData : BurningZone {   // what a firework leaves on the ground
    bool isBig = false;                         // grows to twice its size
    bool isFollowPlay = false;                  // drifts towards the hero
};
struct SkillZJFBComponentData : Bullet {};  // shock wave
struct SkillYHZComponentData : Bullet {     // firework
    Vec3 tangetPos;                         // where it goes off: a place, or an offset from the hero
    bool isToTarget = false;                // a place
    bool super = false;
    float hitBoxDelay = 0;  // of the zone that it leaves
};
struct XGZDComponentData : Bullet {  // watermelon bomb
    Vec3 targetPoint, velocity;      // of the present lob
    bool super = false;              // its blast is as strong at the rim
};
struct SkillBZComponentData : Bullet {  // firecracker
    Vec3 tangetPos;                     // where the super one goes off
    float explodeRange = 0;             // of its blast, independent of its own size
    bool super = false;
};
struct SDXXComponentData : Bullet {  // frost star
    enum { onNearest, onRandom, onCreatePos } landing = onRandom;
    bool super = false;  // strikes by itself, and leaves echoes
    int extraSkill = 0;  // whose stars it brings along
};

// An area that hurts everything in it, once or several times.
struct SkillBoomComponentData : Blow {
    eSkillType skillType = SkillNone;
    float explodeRange = 0;
    bool isDestroy = false;       // the entity ends in the first step, whatever hits are left
    bool explosionDecay = false;  // half the damage in the outer half
    int hitNum = 1;
    float hitInterval = 0, hitIntervalTime = 0;
};

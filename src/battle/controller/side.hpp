#pragma once
// What the controller knows of one side of a fight. Every number that the world gets for a hero comes from here.
#include <deque>
#include <vector>

#include "battle/requests.hpp"
#include "player/player.hpp"

struct sm_gate;
struct sm_pet;
struct sm_pet_skills;
struct sm_skills;

// What a side has gathered and used up. It is kept with the snapshot of a fight.
struct Gathered {
    using Kills = Ordered<int, int>;
    using Effects = std::vector<PredicateIns>;
    using Timed = std::vector<Ins_Buff>;
    RECORD(Gathered);
    FIELD(Effects, PredicateInss);       // of the hero, his equipment and the evolve tree
    FIELD(Effects, SkillPredicateInss);  // of passive skills
    FIELD(Timed, RunTimeExtraBuffs);     // at most one of each kind
    FIELD(Items, item_Cache);            // picked up
    FIELD(Kills, monsterStat);           // by monster
    FIELD(Kills, bossStat);
    FIELD(Kills, killMonsterBySkill);  // by type of skill
    FIELD(int, eatChikenlegsNum);
    FIELD(int, destroyWoodBoxNum);
    FIELD(float, bossSeconds);  // fought while the battle clock stood still
    FIELD(int, skillRefreshNum);
    FIELD(int, skillRefreshNum_Guanggao);
    FIELD(int, choicesLeft);  // of a skill, for levels that he has reached
    FIELD(Kills, unopened);   // boxes that he has picked up, by item
};

struct GateBattlingInfo : Gathered {
    int GateId = 0;
    const Player* player = nullptr;
    Battle_HeroBase HeroBase;
    Predicates gear, tree;  // of worn equipment and the evolve tree, which no fight changes

    ECSAttrBuffInfo skillsBuffInfo;  // sum of the passive skills

    int CurrLevel = 1, ExpNum = 0, GoldNum = 0;
    float restOfExp = 0;         // fraction of a point of bonus experience, kept for the next gain
    float hp = 0, hpChange = 0;  // the change that isn't sent to the world yet
    int reliveNum = 0;
    int killedMonsterNum = 0;
    int BossHp = 0, BossHpMax = 0;

    std::vector<int> skill_zhudong, skill_beidong;  // active and passive ones, six at most
    std::deque<int> guide_skills;                   // shown first in the next offers
    int SkillRandomNum = 0;                         // offers so far

    int PlayerId() const { return player == &me ? 0 : 1; }
    const sm_gate& GateMo() const;
    bool hasReviveLeft() const;
    ECSAttrBuffInfo dynamicBuffInfo() const;  // passive skills and timed buffs
    ECSAttrBuffInfo fullBuff() const { return HeroBase.BaseBuff + dynamicBuffInfo(); }
    float hpMax() const;
    float speed() const;
    float collectRadius() const;
    float mulSkillAtkRange() const;
    float mulBulletSize() const { return fullBuff().mulBulletSize; }
    int killedBossNum() const;
    int bossPercent() const { return BossHpMax ? int(int64_t(BossHp) * 100 / BossHpMax) : 0; }  // of his hit points

    void fightAs(const Player&);
    void Initialize(float hp) { this->hp = hp > 0 ? hp : hpMax(); }
    void changeHp(float num);
    void RecalculateSkillInfo();
    void AddBuff(int buffId);
    void RemoveBuff(int buffId);

    EcsPlayerProps EcsPlayer();  // hands over the pending change of hit points
};

// --- The skills that a side has in the world ---
void UpdateEcsPlayerSkills(GateBattlingInfo&);           // all of them
void publishSkill(GateBattlingInfo&, const sm_skills&);  // one: just chosen, or released by an effect
void publish(GateBattlingInfo&);                         // the hero's numbers
void publishAll(GateBattlingInfo&);
void publishPet(const GateBattlingInfo&);  // if the side has one; every fifth level makes it stronger
int petDamage(int attack, const sm_pet&, const sm_pet_skills&, int level);

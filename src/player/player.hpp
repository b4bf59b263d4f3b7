#pragma once
// The client's copy of a player's record. Replies replace its sections between two frames, so every rule computes from
// what it finds, and nothing derived is stored.
#include "player/gates.hpp"
#include "player/heros.hpp"
#include "player/privateState.hpp"
#include "player/store.hpp"
#include "player/task.hpp"
#include "player/userBase.hpp"

struct Vo_Hero;

struct Player {
    RECORD(Player);
    FIELD(std::string, uid);
    FIELD(int, zoneid);
    FIELD(Secret, TK);         // goes with every request
    FIELD(int, ageRange, -1);  // as the account SDK reports it, -1 unknown
    FIELD(Info_UserBase, baseInfo);
    FIELD(Info_PrivateState, privateState);
    FIELD(Info_Store, store);
    FIELD(Info_Gates, gates);
    FIELD(Info_Heros, heros);
    FIELD(Info_Task, task);

    Vo_Hero CurHero() const;  // Id 0 when he isn't owned
    int Atk() const;
    int Hp() const;
    int FightPower() const;
    ECSAttrBuffInfo BaseBuff() const;
    Battle_HeroBase BattleHero() const;

    Predicates EnvovleLeft() const;  // what both branches of the evolve tree give so far
    Predicates EnvovleRight() const;
    Predicates EquipInlayPredicates() const;  // of worn equipment, its gems and its complete sets

    int GetIns_Pet_atk(const Ins_Pet&) const;
    int GetIns_Pet_hp(const Ins_Pet&) const;

    int CurTili() const;              // stamina now
    int GetTili_RecoverrMax() const;  // what time restores at most

    int GetPreviewGateIndex() const;  // place of the gate that the lobby announces, 0 none
    Items GetPreviewGateRewards() const;
    bool isAreaUnlocked(int area) const;                  // one that pets explore
    std::optional<ItemVo> GetReward(int flipCard) const;  // none while it lies on its face

    int isTriggerGuide() const;  // the guide that waits to be shown, 0 none
    void UpdateGuideTypeState(int guide, bool forceSave);
};

inline Player me;  // who is signed in

// The same, for rules that weren't told whose they are. Throws beside the main thread: the server has many players.
const Player& mine();

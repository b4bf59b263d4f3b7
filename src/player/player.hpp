#pragma once
// A player's record, as client and server have it. In the client, replies may replace its sections between any two
// frames. So rules always compute from the record, and nothing derived is stored.
//
// Saves name each member as it is called here. A renamed one loses its part of every save: savesTest.cpp notices.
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

    Vo_Hero CurHero() const;  // Id 0 when the player doesn't own the hero
    int Atk() const;
    int Hp() const;
    int FightPower() const;
    ECSAttrBuffInfo BaseBuff() const;
    Battle_HeroBase BattleHero() const;

    Predicates EnvovleLeft() const;  // of the unlocked nodes in each branch of the evolve tree
    Predicates EnvovleRight() const;
    Predicates EquipInlayPredicates() const;  // of worn equipment, its gems and its complete sets

    int GetIns_Pet_atk(const Ins_Pet&) const;
    int GetIns_Pet_hp(const Ins_Pet&) const;

    int CurTili() const;  // stamina now
    struct Regained {
        int tili = 0, seconds = 0;  // since it was last counted, and the time towards the next point
    };
    Regained regained() const;
    int GetTili_RecoverrMax() const;  // the most that time restores

    int GetPreviewGateIndex() const;  // number of the gate that the lobby announces, 0 none
    Items GetPreviewGateRewards() const;
    bool isAreaUnlocked(int area) const;                  // an area that pets explore
    std::optional<ItemVo> GetReward(int flipCard) const;  // none while the card is face down

    int isTriggerGuide() const;  // the guide that is due, 0 none
    void UpdateGuideTypeState(int guide, bool forceSave);
};

int& purseOf(Player&, const ItemVo& price);  // his gold or cash

inline Player me;  // the player who is signed in

// The same: the default for rules that take any player. Throws outside the main thread, as the server has many players.
const Player& mine();

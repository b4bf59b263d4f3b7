#pragma once
// What a fight asks of its screen. This one shows nothing and answers everything at once, as a run without a window
// does; the real screen overrides what it has. The controller finishes its own changes before each call, since the
// answer may come during the call.
#include <functional>
#include <string>

#include "battle/controller/offer.hpp"
#include "engine/scene/routine.hpp"

using Call = std::function<void()>;

struct BattleScreen {
    virtual ~BattleScreen() = default;
    virtual void Init();  // the player sees it: the fight begins
    virtual void ShowTianQi(int /*weather*/) {}
    virtual void SetLV(int /*level*/) {}
    virtual void IncreasesExp() {}
    virtual void ChallengeLevel(int /*layer*/) {}
    virtual void climbed(int /*layer*/) {}  // to one that begins without a banner
    virtual void UpdateTimeText(int /*seconds*/) {}
    virtual void UpdateTimeProgress(float) {}
    virtual void BoomFlash() {}
    virtual void EnterBoss() {}
    virtual void ExitBoss() {}
    virtual void BossBianShen(Call ended) { ended(); }  // the boss takes its second form
    virtual void warn(int /*1 a horde, 2 a boss*/) {}
    virtual void speak(const std::string& /*icon*/, const std::string& /*speaker*/, const std::string& /*words*/) {}
    virtual void hintStick() {}
    virtual void guideSkills() {}

    // Each pauses the game until it is closed.
    virtual void ShowPlot(int /*gateId*/, int /*stage*/, Call closed) { closed(); }
    virtual void UpGradeExp(int level, Call closed);  // the choice of a skill
    virtual void PickupSkillBox();
    virtual void PickupNormalBox();  // gold
    struct Revive {
        int price = 0;
        Call giveUp;
        std::function<Answer<>()> pay;  // arrives once he is raised, or asked again
        Call free;
    };
    virtual void revive(const Revive& choice) { choice.giveUp(); }
    virtual void GameOver(bool /*win*/) {}
};
inline BattleScreen noScreen;
inline BattleScreen* battleScreen = &noScreen;  // never null

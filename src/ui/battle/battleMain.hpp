#pragma once
// The screen of a fight: the stick, the bars and numbers, and the pop-ups that stop the game for a choice.
#include <deque>

#include "battle/controller/screen.hpp"
#include "engine/scene/behaviour.hpp"
#include "engine/scene/standstill.hpp"

struct UI_BattleMainWindow : Window<UI_BattleMainWindow>, BattleScreen {
    void Init() override;  // the curtain is up: the fight begins
    void HideAllPanel();   // the result is shown
    void paused();         // opens the pause window
    void brighten();       // out of the black, after a story

    void created() override;
    void shown() override;
    void update(float dt) override;
    void refresh() override;
    void hidden() override;
    void destroyed() override;

    void ShowTianQi(int weather) override;
    void SetLV(int level) override;
    void IncreasesExp() override;
    void ChallengeLevel(int layer) override;
    void climbed(int layer) override;
    void UpdateTimeText(int seconds) override;
    void UpdateTimeProgress(float) override;
    void BoomFlash() override;
    void EnterBoss() override;
    void ExitBoss() override;
    void BossBianShen(Call ended) override;
    void warn(int what) override;
    void ShowPlot(int gateId, int stage, Call closed) override;
    void speak(const std::string& icon, const std::string& speaker, const std::string& words) override;
    void hintStick() override;
    void guideSkills() override;
    void UpGradeExp(int level, Call closed) override;
    void PickupSkillBox() override;
    void PickupNormalBox() override;
    void revive(const Revive&) override;
    void GameOver(bool win) override;

private:
    struct Queued {
        Answer<> (*open)();
        Call closed;
        Standstill untilClosed = {};
    };
    void queue(
        Answer<> (*open)(), Call closed = [] {});
    Routine showPopUps();
    static Answer<> chooseSkill();
    Routine standStill(
        Answer<> until, Call then = [] {});
    void followHero(float dt);
    void followPet(float dt);
    void pointAtBoxes();
    void flash(Obj, float seconds, Clock = Clock::real, float bright = 1);
    void showWound();
    void showWorldBoss(double hurt);
    void showNextPrize();

    std::deque<Queued> windowLst;
    bool isOver = false;
    bool isDark = false;  // below the pop-up that opens: another one has closed in the same frame
    int curGold = -1, curMonter = -1;
    double wordBossHurt = -1;
};

#pragma once
#include "engine/scene/behaviour.hpp"
#include "net/fightProxy.hpp"

// The list of main challenges, the tower, the world boss.
enum class eChallengeSubWindow { None, ZhuXian, YaoWu, WordBoss };

inline constexpr std::string_view difficultyNames[] = {"普通", "困难", "噩梦"};  // of a gate's three challenges

// The conditions and prizes of a main challenge, and the way into its fight.
struct UI_ZhuXianStartPanel : Behaviour {
    void created() override;
    void Show(FightProxy::GateInfoVo, int difficulty);

private:
    Routine start();
    FightProxy::GateInfoVo gate;
    int difficulty = 1;
};

// All gates that were passed, each with its three challenges.
struct UI_ZhuXianListPanel : Behaviour {
    UI_ZhuXianStartPanel* zhuXianStartPanel = nullptr;
    void changed() override;

private:
    void RefreshData(Obj row, const FightProxy::GateInfoVo&);
};

// The lobby's challenge tab: the tower and the main challenges.
struct UI_ChallengeWindow : Window<UI_ChallengeWindow> {
    // Where the last fight was started: the lobby opens there again.
    inline static eChallengeSubWindow subWindow = eChallengeSubWindow::None;

    void created() override;
    void shown() override;
    void changed() override;

private:
    void Init();
    void showList(bool);
    void showNextRare(Obj place, int fromLayer);
    Routine startTower();
};

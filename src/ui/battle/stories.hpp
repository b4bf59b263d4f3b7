#pragma once
#include <deque>

#include "kit/windows.hpp"

struct sm_plot;

// A full-screen story, line after line, in real time.
struct UI_TaskDialogWindow : PopUp<UI_TaskDialogWindow> {
    void created() override;
    Answer<> Init(int gateId, int stageIndex);
    void update(float) override;

private:
    Routine begin();
    Answer<> darken(float from, float to, float seconds);
    void Next();
    Routine end();
    void stage(const sm_plot&, bool heroSpeaks);
    void ClickNext();

    int mGateId = 0, _stageIndex = 0, mCurNum = 0;
    bool isKeyEvent = false;  // as the last line it takes one more tap
    bool isTold = false;      // it has faded out to black
    Routine turning;          // the story fades in or out
    float light[2] = {1, 1};  // on each speaker
};

// A speech bubble while the fight goes on. Several messages wait for their turn.
struct UI_PlotDialogWindow : Window<UI_PlotDialogWindow> {
    void created() override { bubble = ui["Bubble"].alpha(0); }
    void ShowPlot(std::string icon, std::string name, std::string content);
    void HidePlot();

private:
    struct Words {
        std::string icon, name, content;
    };
    void fade(float to);
    Routine show();
    Obj bubble;  // never hidden, or it would miss the window's opening
    std::deque<Words> plotInfos;
    Routine showing;
};

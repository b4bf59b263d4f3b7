#pragma once
#include <deque>

#include "engine/scene/behaviour.hpp"

struct sm_plot;

// A full-screen story, line after line, in real time. What Init returns arrives when it has closed.
struct UI_TaskDialogWindow : Window<UI_TaskDialogWindow> {
    void created() override;
    Answer<> Init(int gateId, int stageIndex);
    void AutoClose();  // who waits for its end ends too
    void SetShowText(bool);

private:
    Routine begin();
    Answer<> darken(float from, float to, float seconds);
    void Next();
    Routine end();
    void stage(const sm_plot&, bool heroSpeaks);
    void ClickNext();
    void Close();
    Routine type(std::string words, float secondsEach);

    int mGateId = 0, _stageIndex = 0, mCurNum = 0;
    std::string speech;       // of the line that is told
    bool isKeyEvent = false;  // if it is the last one, it asks for one tap more
    Routine typing, turning;  // the words; into the story and out of it
    float light[2] = {1, 1};  // on each speaker
    Answer<> closed;
};

// A bubble with short words, while the fight goes on. Several wait for their turn.
struct UI_PlotDialogWindow : Window<UI_PlotDialogWindow> {
    void ShowPlot(std::string icon, std::string name, std::string content);
    void HidePlot();

private:
    struct Words {
        std::string icon, name, content;
    };
    Routine show();
    std::deque<Words> plotInfos;
    Routine showing;
};

#pragma once
// What lies over a change of scenes, and survives it. The back key does nothing there.
#include "engine/scene/behaviour.hpp"

// A curtain that meets in the middle: into a fight.
struct UI_SwitchSceneWindow : Window<UI_SwitchSceneWindow> {
    static UI_SwitchSceneWindow& Instance();
    void created() override;
    void Show() { draw(1); }
    void Hide() { draw(0); }

private:
    void draw(float closed);
    Obj panel, left, right, lantern;
    float closed = 0;  // 1: they meet
};

// A picture with a bar that creeps on, until the lobby or the login is ready.
struct UI_LoadingWindow : Window<UI_LoadingWindow> {
    static UI_LoadingWindow& Instance();
    void created() override;
    void update(float) override;

    void Show();
    void Hide();
    void SetProgress(float percent);
    void SetAddProgress(float percent);

private:
    Obj picture, scene, bar, percent, dot, tips;
    float prog = 0, curt = 0;  // where the bar shall be, and is
    float elips = 0;           // seconds since the last tip
};

// A sign that something is awaited, which keeps taps away. What comes soon doesn't show it.
struct UI_WaitingForWindow : Window<UI_WaitingForWindow> {
    void created() override;
    void shown() override;
    void update(float) override;

private:
    float since = 0;
};
struct Waiting {
    Waiting();
    ~Waiting();
    Waiting(const Waiting&) = delete;
};

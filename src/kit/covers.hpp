#pragma once
// What covers the screen: the back key does nothing there. Those that hide a change of scenes outlive the scenes.
#include "engine/scene/behaviour.hpp"

// Two curtains that meet in the middle, on the way into a fight.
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

// A picture with a progress bar, until the lobby or the login is ready.
struct UI_LoadingWindow : Window<UI_LoadingWindow> {
    static UI_LoadingWindow& Instance();
    void created() override;
    void update(float) override;

    void prepare();  // chooses another picture, which is unpacked in time
    void Show();
    void Hide();
    void SetProgress(float percent);
    void SetAddProgress(float percent);

private:
    Obj ground, scene, bar, percent, dot, tips;
    float prog = 0, curt = 0;  // where the bar should be, and where it is
    float elips = 0;           // seconds since the last tip
};

// Keeps taps away while the game waits for an answer. Its sign is shown only when that takes longer.
struct UI_WaitingForWindow : Window<UI_WaitingForWindow> {
    void created() override;
    void shown() override;
    void update(float) override;

private:
    float since = 0;
};
struct Waiting {  // as long as one exists
    Waiting();
    ~Waiting();
    Waiting(const Waiting&) = delete;

private:
    inline static int all = 0;
};
template <class T>
Answer<T> showWaiting(Answer<T> reply) {  // until it arrives
    Waiting shown;
    co_return co_await reply;
}

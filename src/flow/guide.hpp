#pragma once
#include "kit/windows.hpp"
#include "player/guide.hpp"

// Leads a new player through the first steps: it dims the screen, lifts the control to be tapped above the dimming,
// and points at it. Nothing is dimmed while a tap couldn't reach the control.
struct UI_GuidWindow : Window<UI_GuidWindow> {
    // Ignored while another guide runs, unless the server has already recorded that one as done.
    static void Show(int guide, int step = 0);

    void created() override;
    void hidden() override;

private:
    void lead(int guide, int step);
    Routine run(int guide, std::vector<sGuidInfo> steps, int from);
    void tell(const sGuidInfo&);
    void point(const sGuidInfo&);

    Routine leading;
    int curGuidID = 0;
    bool forceSave = false;  // the server has recorded this guide as done
    Obj targetObj;
    bool tapped = false;
};

#pragma once
#include "app/kit/windows.hpp"
#include "player/guide.hpp"

// Leads a new player through his first steps: it dims the screen, lifts the control that he shall tap above that, and
// points at it. Nothing is dimmed while a tap couldn't reach the control.
struct UI_GuidWindow : Window<UI_GuidWindow> {
    // While another guide leads this is ignored, unless the server has noted that one already.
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
    bool forceSave = false;  // a step was reached with which the guide counts as done
    Obj targetObj;
    bool tapped = false;
};

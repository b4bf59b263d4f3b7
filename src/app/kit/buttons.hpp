#pragma once
// Buttons as windows use them.
#include <span>

#include "engine/scene/behaviour.hpp"
#include "engine/ui/input.hpp"
#include "foundation/enums.hpp"

// As long as this lives, a local of the routine that its tap started, the whole panel around the button waits: nothing
// in it can be tapped, its ways out included, and it shows what it did.
//     Busy busy(ui["Panel/GetButton"]);
class Busy {
public:
    enum What { panel, alone };
    explicit Busy(Obj button, What what = panel) : control(what == panel ? panelAround(button) : button) {
        control.busy(1);
    }
    ~Busy() {
        control.busy(-1);
        news();
    }
    Busy(const Busy&) = delete;

private:
    Obj control;
};

// One of several pages is open, and its button shows a child "Select" or "Active". The window keeps them as a member.
struct Tab {
    std::string_view button, page = {};
};
struct Tabs {
    int chosen = 0;

    void choose(int tab);  // also the one that is chosen already. The window is filled anew

private:
    friend void bindTabs(Behaviour&, Tabs&, std::vector<Tab>, std::function<void()>);
    std::vector<std::pair<Obj, Obj>> all;
    std::function<void()> then;
};
void bindTabs(Behaviour& window, Tabs&, std::vector<Tab>, std::function<void()> then = {});  // taps choose

// A button that leads to a function: hidden while that is locked, with a red dot "Tips" while something waits there.
struct Feature {
    std::string_view control;
    E_FunUnlockType function;
    std::string_view window;
    void (*opens)() = nullptr;  // in place of the window without arguments
};
void showFeatures(Behaviour& window, std::span<const Feature>);  // follows what is open and what waits

// For whatever else has red dots: calls it whenever the window is filled.
void onRedDots(Behaviour& window, Call show);

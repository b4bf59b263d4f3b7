#pragma once
// Buttons as windows use them.
#include <span>

#include "engine/scene/behaviour.hpp"
#include "foundation/enums.hpp"

// Inert as long as this lives: a local of the routine that its tap started. What the window itself says of the button
// meanwhile holds afterwards.
//     Busy busy(ui["Panel/GetButton"]);
class Busy {
public:
    explicit Busy(Obj control) : control(control) { control.busy(1); }
    ~Busy() { control.busy(-1); }
    Busy(const Busy&) = delete;

private:
    Obj control;
};

// One of several is chosen, and shows its child "Select".
struct Tabs {
    std::vector<Obj> buttons;
    std::function<void(int)> opens;
    int chosen = -1;

    void choose(int tab);  // also the one that is chosen already
};
// Taps choose. The window keeps them as a member.
void bind(Behaviour& window, Tabs&, std::initializer_list<std::string_view> buttons, std::function<void(int)> opens);

// A button that leads to a function: hidden while that is locked, with a red dot "Tips" while something waits there.
struct Feature {
    std::string_view control;
    E_FunUnlockType function;
    std::string_view window;
    void (*opens)() = nullptr;  // in place of the window without arguments
};
void showFeatures(Behaviour& window, std::span<const Feature>);  // follows what is open and what waits

// For whatever else has red dots: calls it again and again while the window is shown.
void onRedDots(Behaviour& window, Call show);

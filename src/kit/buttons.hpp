#pragma once
// Buttons as windows use them.
#include <algorithm>
#include <span>
#include <vector>

#include "engine/scene/behaviour.hpp"
#include "engine/ui/taps.hpp"
#include "foundation/enums.hpp"

enum class E_FunUnlockType : int;
struct ItemVo;

// A local variable of the routine that a tap started. As long as it exists, the whole panel around the button is
// locked: nothing in it can be tapped, not even its ways out, and the window isn't filled again.
//     Busy busy(ui["Panel/GetButton"]);
// A button that its template hides at first is a panel of its own: then name what is around it.
class Busy {
public:
    enum What { panel, alone };
    explicit Busy(Obj button, What what = panel) : control(what == panel ? panelAround(button) : button) {
        control.busy(1);
        locked.push_back(control);
    }
    ~Busy() {
        locked.erase(std::ranges::find(locked, control));
        control.busy(-1);
        news();
    }
    Busy(const Busy&) = delete;
    void keepColours() { control.keepColours(); }
    static bool isSeen() { return std::ranges::any_of(locked, &Obj::visible); }

private:
    inline static std::vector<Obj> locked;
    Obj control;
};

// One of several pages is open, and its button shows a child "Select" or "Active". The window has its Tabs as a member.
struct Tab {
    std::string_view button, page = {};
};
struct Tabs {
    int chosen = 0;

    void choose(int tab);  // also the one that is open already. The window is filled again

private:
    friend void bindTabs(Behaviour&, Tabs&, std::vector<Tab>, std::function<void()>);
    std::vector<std::pair<Obj, Obj>> all;
    std::function<void()> then;
};
void bindTabs(Behaviour& window, Tabs&, std::vector<Tab>, std::function<void()> then = {});  // taps choose

// What the player can't pay is red.
inline void colorPrice(Obj price, bool isPayable) { price.color(isPayable ? "white" : "lacking"); }
void showCost(Obj cost, const ItemVo&);  // in the theme's piece `Priced`, which stands on the button

// A button that leads to a function: hidden while that is locked, with a red dot "Tips" while something waits there.
struct Feature {
    std::string_view control;
    E_FunUnlockType function;
    std::string_view window;
    void (*opens)() = nullptr;  // in place of the window without arguments
};
void showFeatures(Behaviour& window, std::span<const Feature>);  // keeps up with unlocks and red dots

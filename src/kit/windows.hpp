#pragma once
// Windows by name: a template and a class of one name.
//
//     open<UI_UnlockRoleWindow>(hero);                 // shows it, then calls its Init(hero)
//     openWindow("UI_MailWindow");                     // where the class isn't known
//     tell(&UI_BottomTabWindow::OpenTab);              // does nothing if that window doesn't exist
//
// A window is made when it is first opened, and destroyed with the scene. A closed one keeps its content.
#include "engine/scene/behaviour.hpp"

Obj openWindow(std::string_view name);  // in front of those of its order; none if it is unknown
void closeWindow(std::string_view name, bool unload = false, bool ani = false);  // `ani`: with the animation
void unloadWindows();  // all, also those that outlive scenes: another account comes
bool isOpen(std::string_view name);
Obj windowOf(Obj control);

// What Init returns, so that the caller can wait for the end of a pop-up.
template <class W, class... Arguments>
auto open(Arguments&&... arguments) {
    using Result = decltype(W::pInit->Init(std::forward<Arguments>(arguments)...));
    openWindow(typeName<W>());
    if (W::pInit) return W::pInit->Init(std::forward<Arguments>(arguments)...);
    return Result();  // never arrives: a routine that waits for it ends
}

template <class W, class Result, class... Parameters, class... Arguments>
void tell(Result (W::*what)(Parameters...), Arguments&&... arguments) {
    if (W::pInit) (W::pInit->*what)(std::forward<Arguments>(arguments)...);
}

// A pop-up that a routine waits for: Init returns `closed`, which arrives when the window closes for any reason.
template <class W>
struct PopUp : Window<W> {
    Answer<> closed;

    void shown() override { closed = {}; }
    void hidden() override {
        Answer<> done = closed;                           // the waiting routine may open it again at once
        this->ui.active() ? done.fail() : done.arrive();  // still active: the scene ends, so nothing may follow
    }
};

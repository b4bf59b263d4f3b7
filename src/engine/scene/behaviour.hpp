#pragma once
// What scene objects do: windows, shelves, managers, the battle controller.
#include <functional>
#include <memory>
#include <string_view>

#include "engine/core/typeName.hpp"
#include "engine/scene/obj.hpp"
#include "engine/scene/routine.hpp"
#include "engine/ui/touch.hpp"

using Call = std::function<void()>;

struct Behaviour {
    Obj ui;                  // the object that it is attached to, and destroyed with
    bool isOpening = false;  // in changed(): the first since it became visible

    virtual ~Behaviour() = default;

    // The hooks, in the order in which they run. Parents are shown, hidden and destroyed before their children; what a
    // frame calls (changed, started, update, refresh) follows the order of attaching.
    virtual void created() {}  // once; for a window, when it is first shown
    virtual void shown() {}    // whenever it becomes visible, also when a parent was shown
    // Fills the controls from the data. Runs after shown() and after news(), before that frame is drawn, but not while
    // a control in or around it is busy. So a routine fills nothing itself, and what it works with stays on show.
    virtual void changed() {}
    virtual void started() {}  // once, in the frame after the first shown()
    // Every frame while it is visible, with the seconds of the game clock. In that of its showing it comes last, with
    // 0, so that what it places has its place in the first picture.
    virtual void update(float) {}
    virtual void refresh() {}  // every 11th of these frames
    virtual void hidden() {}
    virtual void destroyed() {}  // once, if it was created; its object is gone already

    // A handler belongs to the behaviour that binds it, and replaces an earlier one. Changes by the game itself don't
    // call it. If the template lets the tap close something, that is closed before the call.
    void onTap(Obj, Call);       // ignores further taps for half a second, so that nobody buys twice
    void onEveryTap(Obj, Call);  // for what one taps quickly
    void onPress(Obj, std::function<void(bool down)>);
    void onHover(Obj, std::function<void(bool over)>);  // of the mouse, while no button is down
    void onDrag(Obj, std::function<void(Drag)>);
    void onChange(Obj, Call);  // of a value, words or scrolling
    void onEdited(Obj, Call);  // the player has finished a text
    void onBack(Obj, Call);    // the back key, while the control is visible and nothing in front of it takes the key

    Timer after(float seconds, Call, Clock = Clock::real);  // goes on while the owner is hidden
    // Calls step with 0, then every frame with the part of the time that has passed, and finally with 1.
    Answer<> tween(Obj, float seconds, std::function<void(float part)> step, Clock = Clock::real);
    template <class B, class... Arguments>
    B& attach(std::string_view path, Arguments&&... arguments);

private:
    friend struct Life;
    friend class Task;
    virtual void attached() {}
    virtual void gone() {}
    std::vector<Task*> routines;
    uint64_t shownIn = 0;  // the frame of its latest showing
    uint64_t filled = 0;   // number of the news() that it shows; 0 since it was hidden
    int frames = 0;        // in which it was visible
    bool isCreated = false, isShown = false, isStarted = false, isGone = false;
};

void news();  // the data has changed: everything visible is filled again

// Adds it to the object, hidden or not. It is created now, or when it is first seen.
enum class Create { now, whenSeen };
Behaviour& attach(Obj, std::unique_ptr<Behaviour>, Create);
Behaviour* behaviourOf(Obj, int index);  // null: it has fewer

template <class B, class... Arguments>
B& attach(Obj to, Arguments&&... arguments) {
    return static_cast<B&>(attach(to, std::make_unique<B>(std::forward<Arguments>(arguments)...), Create::now));
}
template <class B, class... Arguments>
B& Behaviour::attach(std::string_view path, Arguments&&... arguments) {
    return ::attach<B>(ui[path], std::forward<Arguments>(arguments)...);
}

template <class B>
B* find(Obj on) {
    for (int i = 0; Behaviour* each = behaviourOf(on, i); i++)
        if (auto* found = dynamic_cast<B*>(each)) return found;
    return nullptr;
}
// On the object, else on the nearest parent that has one.
template <class B>
B* FindInParents(Obj from) {
    for (; from; from = from.parent())
        if (B* found = find<B>(from)) return found;
    return nullptr;
}

// The behaviour of this kind that the object has already, else a new one.
template <class B>
B& theOnly(Obj of) {
    B* found = find<B>(of);
    return found ? *found : attach<B>(of);
}

// The class of a window has the name of its template. It needs no registration, and no header for others to include:
// being linked is enough.
//     struct UI_MailWindow : Window<UI_MailWindow> { … };
using MakeWindow = std::unique_ptr<Behaviour> (*)();
bool listWindow(std::string_view type, MakeWindow);
MakeWindow windowType(std::string_view name);  // null: no such class
std::vector<std::string_view> windowTypes();   // in alphabetical order

template <class W>
struct Window : Behaviour {
    inline static W* pInit = nullptr;  // the one that exists
    void close() { ui.hide(); }        // it keeps what it shows

private:
    void attached() final { pInit = static_cast<W*>(this); }
    void gone() final {
        if (pInit == this) pInit = nullptr;
    }
    static std::unique_ptr<Behaviour> make() { return std::make_unique<W>(); }
    inline static const bool listed = listWindow(typeName<W>(), make);
    using Listed = std::integral_constant<const bool*, &listed>;  // its use makes the compiler create `listed`
};

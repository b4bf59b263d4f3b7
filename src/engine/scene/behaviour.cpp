/*
 * Connects a behaviour to the outside: it binds handlers to controls, starts timers and tweens,
 * and looks up window types by name. Handlers are stored in the control's Touch, not in the
 * behaviour, with `ui` as their owner, so one control has one handler of each kind whoever bound
 * it. The window table is separate and shared by the whole program.
 */
#include "engine/scene/behaviour.hpp"

#include <map>

#include "engine/core/log.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/taps.hpp"

namespace {
// `What` is deduced from `place` alone; type_identity_t keeps `call` out of the deduction, so that
// a lambda can be passed and converted.
template <class... What>
void bind(Obj owner, Obj control, Handler<What...> Touch::*place,
          std::type_identity_t<std::function<void(What...)>> call) {
    if (!control) return;
    auto& touch = control.node()->control.touch;
    if (!touch) touch = std::make_unique<Touch>();
    // It may bind another one in its place or destroy its owner, so it is kept until it returns.
    (*touch).*place = {owner, [owner, kept = std::make_shared<decltype(call)>(std::move(call))](What... what) {
                           auto held = kept;
                           guarded(owner.name(), [&] { (*held)(what...); });
                       }};
}
}  // namespace

// The pause lies in the Touch and counts real time, so it also works while the game clock stands
// still. A tap at 10.0 sets 10.5: one at 10.4 is dropped, one at 10.5 counts.
void Behaviour::onTap(Obj control, Call call) {
    bind(ui, control, &Touch::tapped, [control, call = std::move(call)] {
        double now = frameTime.at(Clock::real), &paused = control.node()->control.touch->pausedUntil;
        if (now < paused) return;
        paused = now + 0.5;
        closeAround(control);
        call();
    });
}
void Behaviour::onEveryTap(Obj control, Call call) {
    bind(ui, control, &Touch::tapped, [control, call = std::move(call)] {
        closeAround(control);
        call();
    });
}
void Behaviour::onPress(Obj control, std::function<void(bool)> call) {
    bind(ui, control, &Touch::held, std::move(call));
}
void Behaviour::onHover(Obj control, std::function<void(bool)> call) {
    bind(ui, control, &Touch::hovered, std::move(call));
}
void Behaviour::onDrag(Obj control, std::function<void(Drag)> call) {
    bind(ui, control, &Touch::dragged, std::move(call));
}
void Behaviour::onChange(Obj control, Call call) { bind(ui, control, &Touch::changed, std::move(call)); }
void Behaviour::onEdited(Obj control, Call call) { bind(ui, control, &Touch::ended, std::move(call)); }
void Behaviour::onBack(Obj control, Call call) { bind(ui, control, &Touch::back, std::move(call)); }

// The timer doesn't end with the owner. It holds a weak handle, and the call is skipped if the
// object is gone by then.
Timer Behaviour::after(float seconds, Call call, Clock clock) {
    return Timer(seconds, clock, [owner = ui, call = std::move(call)] {
        if (owner) guarded(owner.name(), call);
    });
}

Answer<> Behaviour::tween(Obj object, float seconds, std::function<void(float)> step, Clock clock) {
    return ::tween(object, seconds, std::move(step), clock, ui);
}

namespace {
// The static is built at the first call, so it exists for whichever initialiser comes first. The
// keys are views: their characters must live as long as the program.
auto& windows() {  // filled before main begins, in any order
    static std::map<std::string_view, MakeWindow> all;
    return all;
}
}  // namespace

// A second type of the same name is not entered; the first stays and the result is false.
bool listWindow(std::string_view type, MakeWindow make) { return windows().emplace(type, make).second; }
MakeWindow windowType(std::string_view name) {
    auto found = windows().find(name);
    return found == windows().end() ? nullptr : found->second;
}
std::vector<std::string_view> windowTypes() {
    std::vector<std::string_view> names;
    for (auto& [name, make] : windows()) names.push_back(name);
    return names;
}

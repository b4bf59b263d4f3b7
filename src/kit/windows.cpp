/*
 * Makes, shows and closes windows by name. The first opening builds the window from its template,
 * translates its texts and attaches its class; later ones find the same object among the roots and
 * bring it to the front.
 */
#include "kit/windows.hpp"

#include "engine/core/log.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/taps.hpp"
#include "engine/ui/template.hpp"
#include "net/gameCfg.hpp"

namespace {
// Texts that the config translates: the key is the window's name and the control's.
void translate(std::string_view window, Obj control) {
    // A control "Title" in UI_MailWindow has the key "UI_MailWindow_Title". Its path doesn't
    // count, so controls of one name in a window share a text.
    if (!control.name().empty())
        if (std::string key = join(window, '_', control.name()); GameCfg::CheckIsExistKey(key))
            control.text(GameCfg::GetStr(key));
    for (int i = 0; i < control.count(); i++) translate(window, control.child(i));
}

struct PopsUp : Behaviour {
    void shown() override { play(ui, "open"); }
};

Obj make(std::string_view name) {
    MakeWindow type = windowType(name);
    if (!type) return logError("no window ", name), Obj();
    Obj window = makeWindow(name);
    if (!window) return {};
    // Translated before the class is attached, so that texts which the class sets later stand.
    translate(name, window);
    for (Obj panel : panelsOf(window)) attach<PopsUp>(panel);
    attach(window, type(), Create::whenSeen);
    return window;
}
}  // namespace

Obj openWindow(std::string_view name) {
    Obj window = findRoot(name);
    if (!window) window = make(name);
    window.toFront().show();
    if (window.order() > 0) play(window, "open");  // pages are there at once
    return window;
}

void closeWindow(std::string_view name, bool unload, bool ani) {
    Obj window = findRoot(name);
    // `unload` outweighs `ani`: a window that is to be destroyed goes without the animation.
    if (ani && !unload) return void(play(window, "close"));
    unload ? window.destroy() : void(window.hide());
}

Obj windowOf(Obj control) {
    while (Obj above = control.parent()) control = above;
    return control;
}

void unloadWindows() {
    for (std::string_view name : windowTypes()) findRoot(name).destroy();
}

bool isOpen(std::string_view name) { return findRoot(name).active(); }

/*
 * Plays the film picture by picture and reports its end through one Answer. Init starts play
 * afresh, and both ways out, the last picture and the skip button, meet in CloseFinish, which lets
 * finished arrive. Opening the skip dialog stops the game's time, and with it the film, until the
 * dialog is hidden.
 */
#include "ui/battle/openingFilm.hpp"

#include <algorithm>
#include <optional>

#include "engine/draw/font.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/standstill.hpp"
#include "net/statHelper.hpp"

namespace {
// Whoever thinks about skipping the film misses nothing.
struct WaitsForAnswer : Behaviour {
    std::optional<Standstill> waiting;
    void shown() override { waiting.emplace(); }
    void hidden() override { waiting.reset(); }
};
}  // namespace

void NoviceTimeLineController::created() {
    Obj dialog = ui["UICanvas/SkipDialog"];
    attach<WaitsForAnswer>("UICanvas/SkipDialog");
    onTap(ui["UICanvas/Button"], [dialog] { dialog.show(); });
    onTap(dialog["skip_btn"], [this] {
        countEvent("e_k_7", "1", "1");  // skipped
        CloseFinish();
    });
}

Answer<> NoviceTimeLineController::Init() {
    // Whoever awaits this showing gets a new answer, not one that arrived earlier.
    finished = {};
    playing.stop();
    playing = play();
    return finished;
}

// Zooms slowly into each picture while the player reads its words.
Routine NoviceTimeLineController::play() {
    constexpr float fading = 0.6f;
    Obj film = ui["UICanvas/NoviceCG"];
    for (int i = 0; i < film.count(); i++) {
        Obj shot = film.child(i).show();
        // Longer words stay longer: 18 signs give 2.4 + 3 = 5.4 s.
        float seconds = 2.4f + float(countSigns(shot["Words"].words())) / 6;
        auto pose = [shot, seconds](float part) {
            float passed = part * seconds;
            // The dark lifts in the first 0.6 s and falls in the last: 0.3 s from either end it is
            // at 0.5.
            shot["Dark"].alpha(1 - std::min(passed, seconds - passed) / fading);
            Obj picture = shot["Picture"].scale(between(1, 1.12f, part));
            picture.find("Lids").amount(1 - stretch(passed, 1.7f, 1.9f));  // the dragon wakes
            picture.find("Moths").move({0, between(-60, 120, part)});      // down from the hills
            shot["Words"].alpha(stretch(passed, fading, 2 * fading));
        };
        co_await tween(shot, seconds, pose, Clock::game);
        shot.hide();
    }
    countEvent("e_k_6", "1", "1");  // watched to the end
    CloseFinish();
}

void NoviceTimeLineController::CloseFinish() {
    ui["UICanvas/Button"].hide();
    ui["UICanvas/SkipDialog"].hide();
    finished.arrive();
}

// The game in a window, or with --headless the same game without window and sound.
#include <SDL.h>

#include <chrono>
#include <optional>
#include <utility>

#include "engine/audio/sound.hpp"
#include "engine/core/worker.hpp"
#include "engine/draw/screen.hpp"
#include "engine/scene/clock.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/scenes.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/template.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/settings.hpp"
#include "server/localServer.hpp"

namespace {
constexpr int frameMilliseconds = 16;
constexpr float longestFrame = 1 / 3.0f;  // after a standstill the game doesn't catch up

const Scene scenes[] = {
    {"UpdateRes",
     [] {
         playMusic(Track::scene, "Lobby");
         for (auto window : {"UI_ShopWindow", "UI_TopMessageWindow", "UI_BottomTabWindow"}) makeWindow(window);
     }},
};

void readInput(Screen& screen) {
    canvas = {screen.canvas().w, screen.canvas().h};
    for (const Input& input : screen.inputs()) {
        if (input.kind == Input::quit) gameEnds = true;
        handle(input);
    }
    screen.typing(isTyping());
    moveControls(frameTime.dt(Clock::real));
}

void draw(Screen& screen) {
    layoutNow();
    paint(screen.begin());
    screen.show();
}
}  // namespace

int main(int count, char** words) {
    using Wall = std::chrono::steady_clock;
    std::unique_ptr<Screen> screen;
    Frame frame;
    if (count < 2 || std::string_view(words[1]) != "--headless") {
        screen = std::make_unique<Screen>("game", 540, 960);
        openSound();
        heardTap = [] { UIAudioManager::PlayUISound("DianJiTongYong"); };
        frame = {.input = [&] { readInput(*screen); }, .draw = [&] { draw(*screen); }};
    } else {
        SDL_Init(SDL_INIT_EVENTS);  // which also turns the signals that end a program into a wish to quit
        frame = {.input = [] { gameEnds |= SDL_QuitRequested(); }};
    }
    std::optional<LocalServer> server;  // part of the game, unless the settings name another machine
    if (FSConfig::Ins().Server_URL.starts_with("http://127.0.0.1")) server.emplace().handToClient();
    useScenes(scenes);
    loadScene("UpdateRes");
    for (auto last = Wall::now(); !gameEnds;) {
        screen ? screen->wait() : SDL_Delay(frameMilliseconds);
        auto now = Wall::now();
        frame.run(std::min(longestFrame, std::chrono::duration<float>(now - std::exchange(last, now)).count()));
    }
    endBackground();
    endScenes();
    closeSound();
}

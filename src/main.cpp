// The game in a window. With --headless a new guest signs in without window and sound and goes on to the first fight,
// which shows that the game runs. His saves are his own, and are deleted.
#include <SDL.h>
#if __has_include(<malloc.h>)
#include <malloc.h>
#endif

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <optional>
#include <utility>

#include "battle/controller/entry.hpp"
#include "battle/fight.hpp"
#include "engine/audio/sound.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/core/worker.hpp"
#include "engine/draw/screen.hpp"
#include "engine/scene/clock.hpp"
#include "engine/ui/field.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/taps.hpp"
#include "flow/game.hpp"
#include "foundation/audioControl.hpp"
#include "foundation/constants.hpp"
#include "foundation/random.hpp"
#include "foundation/settings.hpp"
#include "kit/messages.hpp"
#include "net/httpHelper.hpp"
#include "net/shell.hpp"
#include "server/localServer.hpp"

namespace {
constexpr const char* title = "岚川异录";
constexpr float longestFrame = 1 / 3.0f;  // after a standstill the game doesn't catch up

bool ended = false;
double touched = -1;  // when the player last lifted a finger or pressed a key

void readInput(Screen& screen) {
    canvas = {screen.canvas().w, screen.canvas().h};
    for (const Input& input : screen.inputs()) {
        if (input.kind == Input::quit) ended = true;
        if (input.kind == Input::release || input.kind == Input::keyDown) touched = frameTime.at(Clock::real);
        handle(input);
    }
    screen.typing(caretOnCanvas());
    moveControls(frameTime.dt(Clock::real));
}

// The game stands still while it is minimised, like an app in the background of a phone.
void standStill(const Screen& screen) {
    pauseSound(true);
    SDL_EnableScreenSaver();  // and the device may sleep
    while (screen.minimised()) SDL_Delay(50);
    SDL_DisableScreenSaver();
    pauseSound(false);
}

// Otherwise says what is missing, also in a message box: the window can't show it.
bool canShow(const Screen& screen) {
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER")) {
        std::fputs("There is no display. --headless plays without one.\n", stderr);
        return false;
    }
    std::string missing = screen.missing();
    if (missing.empty()) return true;
    missing.insert(0, "The game can't be shown without:\n");
    logError(missing);
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title, missing.c_str(), nullptr);
    return false;
}

void draw(Screen& screen) {
    layoutNow();
    Batch& batch = screen.begin();
    drawBattle(batch);
    paint(batch);
    // A page that a tap opens is shown with its pictures and the server's answer. But a fight must not falter, nor a
    // page that asks by itself now and then.
    bool isFighting = fight.world && frameTime.speed > 0;
    bool hasAsked = httpHelper().busy() && frameTime.at(Clock::real) - touched < 0.1;
    screen.show(isFighting || (batch.isComplete() && !hasAsked));
}

// Taps through login, film and story like a player in a hurry. False: after a minute he isn't there.
bool reachFirstFight(Frame& frame) {
    constexpr std::string_view agree = "UI_LoginWindow/Root/LoginPanel/AgreeToggle";
    constexpr std::string_view taps[] = {
        "UI_LoginWindow/Root/LoginPanel/EnterButton", "NoviceTimeLineController/UICanvas/SkipDialog/skip_btn",
        "NoviceTimeLineController/UICanvas/Button", "UI_TaskDialogWindow/Panel/CloseButton"};
    constexpr int perSecond = 60, longest = 60;
    for (int i = 0; i < longest * perSecond && !fight.isFightStarted && !SDL_QuitRequested(); i++) {
        SDL_Delay(1000 / perSecond);
        moveControls(1.0f / perSecond);
        frame.run(1.0f / perSecond);
        if (findRoot(agree).visible() && !findRoot(agree).value())
            tap(agree);
        else
            std::ranges::any_of(taps, [](auto path) { return tap(path); });
    }
    return fight.isFightStarted;
}
}  // namespace

int main(int count, char** words) {
#ifdef M_ARENA_MAX  // the threads that unpack pictures share what they have freed: otherwise an evening takes 400 MB
    mallopt(M_ARENA_MAX, 2);
#endif
    using Wall = std::chrono::steady_clock;
    if (!std::filesystem::exists(GetStreamingPath())) {
        std::fprintf(stderr, "The game can't start without its folder %s\n", GetStreamingPath().c_str());
        return 1;
    }
    bool headless = count > 1 && std::string_view(words[1]) == "--headless";
    seedFromClock();
    if (headless)
        useFolders(GetStreamingPath(),
                   (std::filesystem::temp_directory_path() / join("game-", generalRandom.next(), '/')).string());
    std::optional<LocalServer> server;
    std::string trouble;  // why nobody can play: another game uses the saves, or nothing can be saved
    try {
        if (FSConfig::Ins().Server_URL.empty()) server.emplace().handToClient();
    } catch (const std::exception& fault) {
        trouble = fault.what();
        logError(trouble);
        if (headless) return 1;
    }

    std::optional<Screen> screen;
    Frame frame = gameFrame();
    if (!headless) {
        if (!guarded("screen", [&] { screen.emplace(title, 540, 960); }) || !canShow(*screen)) return 1;
        openSound();
        heardTap = [] { UIAudioManager::PlayUISound("DianJiTongYong"); };
        frame.input = [&] { readInput(*screen); };
        frame.draw = [&] {
            draw(*screen);
            updateMusic();
        };
    } else {
        SDL_Init(SDL_INIT_EVENTS);  // which also turns SIGINT and SIGTERM into a request to quit
    }
    textMessage = [](const std::string&, const std::string& words) {
        onMainThread([words] { showPage("短信", words); });
    };
    startGame();
    if (!trouble.empty()) shell.fatalError(trouble);
    if (headless) {
        bool arrived = reachFirstFight(frame);
        endGame();
        server.reset();
        std::filesystem::remove_all(GetUserDataPath());
        std::puts(arrived ? "Arrived in the first fight." : "The first fight wasn't reached.");
        return !arrived;
    }
    for (auto last = Wall::now(); !ended;) {
        if (screen->minimised()) standStill(*screen);
        screen->wait(Const::GAME_MAX_FRAME);
        auto now = Wall::now();
        frame.run(std::min(longestFrame, std::chrono::duration<float>(now - std::exchange(last, now)).count()));
    }
    endGame();
    closeSound();
}

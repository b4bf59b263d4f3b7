/*
 * Checks how a Screen turns SDL events into inputs, and when and what it draws. The fixture opens
 * a small window with SDL's dummy video driver and the software renderer, so no display is needed.
 * Tests push events into SDL's own queue and then call inputs(), which gives back what the game
 * would hear. Drawing goes through begin(), the batch and show(), and is judged by one pixel of
 * the renderer or by a saved picture. Events therefore have to be pushed before the call of
 * inputs() that should see them.
 */
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/core/files.hpp"
#include "engine/draw/screen.hpp"
#include "tests/calendar.hpp"
#include "tests/folder.hpp"

struct Screens : testing::Test {
    Screens() {
        // SDL reads both variables while the window and its renderer are made, so they must be set
        // before the emplace below.
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        setenv("SDL_RENDER_DRIVER", "software", 1);  // drivers of graphics cards leak
        screen.emplace("test", 108, 192);
    }
    // Looks the place up from the letter, so both agree as they do on the current layout. Tests of
    // other layouts call the overload below with a place of their own.
    Key hear(uint32_t type, SDL_Keycode code, uint16_t with = KMOD_NONE, bool repeated = false) {
        return hear(type, SDL_GetScancodeFromKey(code), code, with, repeated);
    }
    // Pushes one key event, empties the queue through inputs() and returns the key of the last
    // input of the same direction. Other kinds of input are passed over, and Key::none means that
    // the event led to nothing.
    Key hear(uint32_t type, SDL_Scancode place, SDL_Keycode code, uint16_t with = KMOD_NONE, bool repeated = false) {
        SDL_Event event{.type = type};
        event.key.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.key.repeat = repeated;
        event.key.keysym = {.scancode = place, .sym = code, .mod = with};
        SDL_PushEvent(&event);
        Key key = Key::none;
        for (const Input& input : screen->inputs())
            if (input.kind == (type == SDL_KEYDOWN ? Input::keyDown : Input::keyUp)) key = input.key;
        return key;
    }
    // Window ids count up from 1 and aren't used again, so after a screen was replaced the search
    // walks past the old ids. It ends only at a window, so one has to be open.
    static SDL_Renderer* renderer() {
        SDL_Window* window = nullptr;
        for (uint32_t id = 1; !window; id++) window = SDL_GetWindowFromID(id);
        return SDL_GetRenderer(window);
    }
    // Reads the top left pixel. RGBA32 puts the bytes in the order r, g, b, a on any machine, and
    // one row of one pixel is as long as one Color.
    static Color pixel() {
        Color seen;
        SDL_Rect corner{0, 0, 1, 1};
        SDL_RenderReadPixels(renderer(), &corner, SDL_PIXELFORMAT_RGBA32, &seen, sizeof seen);
        return seen;
    }
    // Optional, so that it is made after the variables are set, and so that a test can replace it
    // with a window of another size.
    std::optional<Screen> screen;
};

TEST_F(Screens, HearOfEveryKeyThatIsLifted) {
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_w), Key::up);
    EXPECT_EQ(hear(SDL_KEYUP, SDLK_w, KMOD_LCTRL), Key::up) << "or the hero would walk on";
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_a), Key::left);
    // From here on a text field counts as open, so letters that are pressed are meant as text and
    // no longer steer.
    screen->typing(Rect{});
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_d), Key::none) << "a letter";
    EXPECT_EQ(hear(SDL_KEYUP, SDLK_a), Key::left) << "a text field was opened meanwhile";
}

TEST_F(Screens, LettersSteerByTheirPlacesAndCopyByThemselves) {
    EXPECT_EQ(hear(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_z), Key::up) << "a French keyboard";
    EXPECT_EQ(hear(SDL_KEYDOWN, SDL_SCANCODE_Z, SDLK_w), Key::none);
    EXPECT_EQ(hear(SDL_KEYDOWN, SDL_SCANCODE_A, 0x444), Key::left) << "a Cyrillic one";
    // Steering goes by the scancode, but copying goes by the letter: here the c lies where other
    // keyboards have their i.
    EXPECT_EQ(hear(SDL_KEYDOWN, SDL_SCANCODE_I, SDLK_c, KMOD_LCTRL), Key::copy) << "Dvorak's";
}

TEST_F(Screens, AHeldKeyRepeatsOnlyWhileSomebodyWrites) {
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_ESCAPE), Key::back);
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_ESCAPE, KMOD_NONE, true), Key::none) << "or windows would close one after another";
    screen->typing(Rect{});
    // The same kind of repeated event that was dropped above comes through now, as a held
    // backspace should go on erasing.
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_BACKSPACE, KMOD_NONE, true), Key::erase);
}

TEST_F(Screens, HaveTheCanvasInTheMiddleOfAWideWindow) {
    // The canvas of 1080 by 1920 is shown at a tenth, 108 pixels wide, with (384 - 108) / 2 = 138
    // pixels left on each side. The mouse at 192 is thus at (192 - 138) * 10 = 540, and 96 * 10 =
    // 960.
    screen.emplace("test", 384, 192);
    SDL_Event mouse{.type = SDL_MOUSEBUTTONDOWN}, finger{.type = SDL_FINGERDOWN};
    mouse.button.button = SDL_BUTTON_LEFT, mouse.button.state = SDL_PRESSED;
    mouse.button.x = 192, mouse.button.y = 96;
    // SDL gives fingers as fractions of the window, so a half means the same spot as the mouse's
    // pixel.
    finger.tfinger.x = 0.5f, finger.tfinger.y = 0.5f;
    SDL_PushEvent(&mouse), SDL_PushEvent(&finger);
    std::vector<Point> pressed;
    for (const Input& input : screen->inputs())
        if (input.kind == Input::press) pressed.push_back(input.at);
    EXPECT_EQ(pressed, std::vector(2, Point{540, 960}));
}

// It could be above a button that gives a fight up.
TEST_F(Screens, ThePressThatBringsTheWindowBackMeansNothingElse) {
    auto tell = [](uint8_t what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = what;
        SDL_PushEvent(&event);
    };
    // Looks at the last input, as the change of focus may have put others before the press.
    auto isHeard = [&] {
        SDL_Event event{.type = SDL_MOUSEBUTTONDOWN};
        event.button.button = SDL_BUTTON_LEFT, event.button.state = SDL_PRESSED;
        SDL_PushEvent(&event);
        auto heard = screen->inputs();
        return !heard.empty() && heard.back().kind == Input::press;
    };
    EXPECT_TRUE(isHeard());
    // The first press is swallowed whether the gain of focus is reported before it or not, and the
    // second one counts again.
    for (bool isFocused : {true, false}) {
        tell(SDL_WINDOWEVENT_FOCUS_LOST);
        if (isFocused) tell(SDL_WINDOWEVENT_FOCUS_GAINED);
        EXPECT_FALSE(isHeard()) << isFocused;
        EXPECT_TRUE(isHeard()) << isFocused;
    }
    tell(SDL_WINDOWEVENT_FOCUS_LOST);
    tell(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(screen->inputs().at(0).kind, Input::asleep) << "or his fight would go on without him";
    // No press came with the focus this time. After a quarter of a second the next one is no
    // longer taken for the one that woke the window.
    SDL_Delay(250);
    EXPECT_TRUE(isHeard()) << "he came back by a key";
    // No window event is sent here, so the jump in time alone has to be noticed. It is taken back
    // below because ahead outlives this test.
    ahead += 60;
    EXPECT_EQ(screen->inputs().at(0).kind, Input::asleep) << "a laptop was closed, and its window kept the focus";
    ahead -= 60;
}

TEST_F(Screens, ShowTheSameAfterTheGraphicsDeviceWasLost) {
    OwnFolder own;
    // Draws, shows and saves the same picture, and returns the bytes of the file for an exact
    // comparison.
    auto picture = [&](std::string name) {
        screen->begin().box({100, 100, 800, 800}, {.fill = white, .radius = 200});
        screen->show();
        screen->save(own.path + name);
        return readFile(own.path + name).value();
    };
    auto before = picture("before.png");
    // After this event SDL's textures have to be made anew. The screen learns of it in inputs(),
    // so that call must come before the second picture.
    SDL_Event lost{.type = SDL_RENDER_DEVICE_RESET};
    SDL_PushEvent(&lost);
    screen->inputs();
    EXPECT_EQ(picture("after.png"), before);
}

TEST_F(Screens, AreDrawnOnlyWhenTheyChangeOrWereCovered) {
    // Paints the renderer in a strange colour behind the screen's back. If show() skips an equal
    // picture, that colour is still there and the pixel differs.
    auto isDrawn = [&](Color color) {
        SDL_SetRenderDrawColor(renderer(), 1, 2, 3, 255);  // which no picture here has
        SDL_RenderClear(renderer());
        screen->begin().box(screen->canvas(), {.fill = color});
        screen->show();
        return pixel() == color;
    };
    EXPECT_TRUE(isDrawn(white));
    EXPECT_FALSE(isDrawn(white)) << "or a still picture would take a whole core";
    EXPECT_TRUE(isDrawn(bark));
    EXPECT_FALSE(isDrawn(bark));
    // The picture is the same as the last one, so only the event can be the reason for drawing it
    // again.
    SDL_Event uncovered{.type = SDL_WINDOWEVENT};
    uncovered.window.event = SDL_WINDOWEVENT_EXPOSED;
    SDL_PushEvent(&uncovered);
    screen->inputs();
    EXPECT_TRUE(isDrawn(bark));
}

TEST_F(Screens, KeepTheLastFrameForAMomentUntilTheNextIsComplete) {
    // Takes a new shade at each call, so a frame is never left out for being equal to the last
    // one.
    auto isShown = [&](bool complete) {
        static uint8_t shade = 0;
        Color color{++shade, 0, 0};
        screen->begin().box(screen->canvas(), {.fill = color});
        screen->show(complete);
        return pixel() == color;
    };
    // The second round shows that a complete frame starts the waiting anew.
    for (int page = 0; page < 2; page++) {
        EXPECT_TRUE(isShown(true));
        EXPECT_FALSE(isShown(false));
        EXPECT_FALSE(isShown(false));
        // Longer than an incomplete frame is held back. After that, three in a row are shown
        // without another wait.
        SDL_Delay(260);
        for (int i = 0; i < 3; i++) EXPECT_TRUE(isShown(false)) << "what never comes is waited for once";
    }
}

// What stays the same below is drawn only once.
TEST_F(Screens, ShowWhatMovesAboveWhatDoesNot) {
    OwnFolder own;
    // Draws a still ground with one turning box above it. Both have half transparent parts, so a
    // layer that is blended twice or left out changes the picture.
    auto draw = [shown = own.path + "shown.png"](Screen& on, Color ground, float turn) {
        Batch& batch = on.begin();
        batch.box(on.canvas(), {.fill = {ground, bark}});
        batch.box({200, 200, 600, 600}, {.fill = white.faded(0.5f), .radius = 100});
        batch.place({540, 960}, 1, turn);
        batch.box({340, 560, 400, 800}, {.fill = Color{200, 80, 40, 128}});
        batch.endPlace();
        on.show();
        on.save(shown);
        return readFile(shown).value();
    };
    constexpr Color blue{20, 40, 200}, green{20, 200, 40};
    for (int i = 0; i < 150; i++) {
        // The ground changes at frames 50 and 100, so what was kept of it has to be replaced
        // twice.
        Color ground = i / 50 % 2 ? green : blue;
        auto seen = draw(*screen, ground, float(i));
        // Compares frames 0, 50 and 100, where the ground is new, and each tenth one, such as 9
        // and 19, where it has been still for a while.
        if (i % 10 != 9 && i % 50) continue;
        // A new window has nothing kept from earlier frames, so its picture shows how the frame
        // should look.
        Screen another("another", 108, 192);
        EXPECT_TRUE(draw(another, ground, float(i)) == seen) << "frame " << i;
    }
}

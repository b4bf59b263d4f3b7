#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/draw/screen.hpp"

TEST(Screen, HearsOfEveryKeyThatIsLifted) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    setenv("SDL_RENDER_DRIVER", "software", 1);  // drivers of graphics cards leak
    Screen screen("test", 108, 192);
    auto hear = [&](uint32_t type, SDL_Keycode code, uint16_t with = KMOD_NONE) {
        SDL_Event event{.type = type};
        event.key.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.key.keysym = {.sym = code, .mod = with};
        SDL_PushEvent(&event);
        Key key = Key::none;
        for (const Input& input : screen.inputs())
            if (input.kind == (type == SDL_KEYDOWN ? Input::keyDown : Input::keyUp)) key = input.key;
        return key;
    };
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_w), Key::up);
    EXPECT_EQ(hear(SDL_KEYUP, SDLK_w, KMOD_LCTRL), Key::up) << "or the hero would walk on";
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_a), Key::left);
    screen.typing(Rect{});
    EXPECT_EQ(hear(SDL_KEYDOWN, SDLK_d), Key::none) << "a letter";
    EXPECT_EQ(hear(SDL_KEYUP, SDLK_a), Key::left) << "a text field was opened meanwhile";
}

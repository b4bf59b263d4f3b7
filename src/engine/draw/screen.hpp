#pragma once
// The window of the game: what is drawn in it, and what the player does in it.
// Without a display, SDL_VIDEODRIVER=offscreen in the environment gives one that only save() can see.
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/batch.hpp"

enum class Key : uint8_t { none, left, right, up, down, back, enter, erase, remove, home, end, copy, tab };

struct Input {
    enum Kind : uint8_t { press, move, release, wheel, keyDown, keyUp, text, asleep, quit } kind;
    Point at;        // on the canvas; of a wheel, how far it turned
    int finger = 0;  // several may touch at once; the mouse is 0
    Key key = Key::none;
    std::string words;  // typed
};

class Screen {
public:
    Screen(const std::string& title, int width, int height);  // throws when there is nothing to draw on
    ~Screen();
    Screen(const Screen&) = delete;

    // What this device lacks to show the game, a line each: OpenGL, fonts. A window without them still opens.
    std::string missing() const;

    std::vector<Input> inputs();  // since the last call
    // While the player edits a text, with this caret, letters don't steer, and input methods show their words there.
    void typing(std::optional<Rect> caret);

    Rect canvas() const { return {0, 0, 1080, height}; }  // at least 1920 high
    Batch& begin();
    // While a frame isn't complete the last one stays, or a page would flash half empty: but only for a moment, and
    // what never comes is waited for once.
    void show(bool isComplete = true);
    void wait(int framesASecond);  // until the next one is due
    bool minimised() const;
    void save(const std::string& path);  // what was last shown, as a PNG

private:
    struct Parts;
    std::unique_ptr<Parts> own;
    float height = 1920;
};

#pragma once
// The texture atlas that everything is drawn from. Pictures, glyphs and round corners get their place at first use, in
// the size in which they are seen, so that a frame needs one draw call and small pictures stay clean.
#include <array>
#include <functional>
#include <future>
#include <span>
#include <unordered_map>
#include <unordered_set>

#include "engine/draw/bitmap.hpp"
#include "engine/draw/pictures.hpp"
#include "engine/draw/steps.hpp"
#include "engine/draw/typeface.hpp"

enum class Toning : uint8_t { plain, grey, ice, silhouette };  // the last is white, for flashes

struct Vertex;

// A place on the page in pixels. For glyphs `left` and `top` are their offset from the pen on the base line.
struct Spot {
    uint16_t x = 0, y = 0, w = 0, h = 0;
    int16_t left = 0, top = 0;
    Rect seen{0, 0, 1, 1};  // the part of a picture that lies here: the rest is empty. Steps reach beyond it
    bool stayed = false;    // when the page was emptied
    Rect area() const { return {float(x), float(y), float(w), float(h)}; }
};

class Page {
public:
    static constexpr int size = 4096;
    using Upload = std::function<void(const Spot&, const Bitmap&)>;
    explicit Page(Upload upload) : upload(std::move(upload)) {}

    // Sizes are those in pixels on the screen.
    Spot picture(Picture, Toning, float height, Step = {});  // nowhere while it is being made in the background
    Spot glyph(FontFile, char32_t, int size, float outline);
    Spot disc(float radius, float ring, float soft);  // ring: its width, for a hollow one; soft: width of its border

    // Unpacks large pictures in the background, so they appear a few frames later: for a player, not for a test.
    bool patient = false;

    // Only between two frames, since it may forget all places that it has given out. Large pictures that the last frame
    // showed stay, and the others come back in the background.
    void makeRoom(std::span<const Vertex> shown);
    void clear();
    bool isFull() const { return full; }  // what was asked for last has no place before the next frame

private:
    struct Ready {
        Bitmap framed;
        Rect seen;
    };
    Spot stepOf(Picture, Toning, float height, Step);
    static Ready ready(Bitmap, Toning, float room = 0);
    Spot keep(uint64_t key, const Bitmap& framed, int frame, Spot = {});

    Upload upload;
    std::unordered_map<uint64_t, Spot> spots;
    std::unordered_map<uint64_t, std::future<std::vector<Ready>>> underway;
    std::unordered_set<uint64_t> missed;  // large ones that were on the screen when they had to go
    static constexpr int column = 4;
    std::array<int, size / column> filled{};  // how far down each column of pixels is used
    bool full = false;
};

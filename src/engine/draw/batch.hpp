#pragma once
// One frame's triangles, collected in canvas units (1080 wide) and drawn with one call from one page.
#include <string_view>
#include <vector>

#include "engine/core/color.hpp"
#include "engine/core/rect.hpp"
#include "engine/draw/font.hpp"
#include "engine/draw/pictures.hpp"
#include "engine/draw/steps.hpp"

inline constexpr Color bark{0x2b, 0x16, 0x10};  // the contour of everything that can be touched or won

// A vertical gradient.
struct Fill {
    Color top = transparent, bottom = transparent;
    constexpr Fill() = default;
    constexpr Fill(Color one) : top(one), bottom(one) {}
    constexpr Fill(Color top, Color bottom) : top(top), bottom(bottom) {}
    constexpr bool seen() const { return top.a || bottom.a; }
    bool operator==(const Fill&) const = default;
};

// A rounded surface. Parts that are left out aren't drawn.
struct Box {
    Fill fill;
    float radius = 0;
    float shadow = 0;  // how far the soft shadow below reaches
    float glow = 0;    // how far light of glowColor reaches around it
    Color glowColor = white;
    float edge = 0;  // width of the contour, inside the rectangle
    Color edgeColor = bark;
    float rim = 0;  // width of the frame within the contour
    Fill rimFill;
    float lip = 0;  // height of the darker band below that makes it look like a button
    Fill lipFill;
    float gloss = 0;  // strength of the light on the upper half, 0 to 1
};

struct Letters {
    Face face = Face::body;
    float size = 30;
    Fill color = white;
    Color outline = transparent;  // its width is 9 % of the size
};

struct Image {
    Color tint;             // multiplies; its alpha fades
    float turn = 0;         // degrees, clockwise on the canvas
    bool mirrored = false;  // left and right change places
    bool grey = false;
    bool frozen = false;            // its light and shade in blue, its contour in frost
    bool glowing = false;           // added to what lies below instead of covering it
    Color flash = transparent;      // added to the picture's own colours within its outline
    Rect part = {0, 0, 1, 1};       // the part of it that fills the rectangle
    Step step;                      // of a figure that moves; it may reach beyond the rectangle
    Picture instead;                // takes its place once it is ready
    float grown = 1;                // the part of its size that it has for a moment: the page has the whole one
    const Color* colors = nullptr;  // four colours in place of the tint, clockwise from the upper left
};

// A corner of a triangle in pixels, as the renderer takes it.
struct Vertex {
    Point at;
    Color color;  // premultiplied by its alpha; alpha 0 adds light
    Point on;     // place on the page, 0 to 1
    bool operator==(const Vertex&) const = default;
};

class Page;

class Batch {
public:
    explicit Batch(Page& page) : page(page) {}

    void box(Rect, const Box&);
    Picture image(Rect, Picture, const Image& = {});  // stretched over the rectangle; gives the one that was ready
    void text(Point left, std::string_view words, const Letters&);  // one line; `left` is the middle of its left end

    // Until the matching end, what is drawn is cut to the rectangle, or scaled and turned around a point and faded.
    void clip(Rect);
    void endClip();
    void place(Point around, float scale, float turn = 0, float alpha = 1);
    void endPlace();

    // Begins a frame. `pixels` are those that the canvas covers, `scale` is the size of a canvas unit in pixels.
    void begin(Rect pixels, float scale);
    const std::vector<Vertex>& vertices() const { return corners; }
    const std::vector<int>& indices() const { return order; }
    bool isComplete() const;  // else a picture that would be seen is still being unpacked, or the page is full

private:
    // From canvas units to pixels.
    struct Placing {
        float scale = 1, degrees = 0, alpha = 1;
        Turn turn;
        Point offset;
        Point operator()(Point p) const { return turn(p) * scale + offset; }
    };
    float made() const;
    Rect visible(Rect) const;  // the part of it that isn't cut off, in pixels; its turn is left out
    struct Round;
    void round(Rect, const Round&);
    void quad(Rect, Rect on, Fill, bool glowing = false, float turn = 0, Point around = {},
              const Color* colors = nullptr);

    Page& page;
    Placing now;
    Rect cut;
    float unit = 1;  // pixels of a canvas unit, outside of place()
    std::vector<Placing> places;
    std::vector<Rect> cuts;
    std::vector<Vertex> corners;
    std::vector<int> order;
    bool complete = true;
};

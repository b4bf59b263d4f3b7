#include "battle/draw/drawWorld.hpp"

#include <algorithm>
#include <cmath>
#include <span>
#include <vector>

#include "battle/draw/poses.hpp"
#include "engine/core/angle.hpp"
#include "engine/draw/batch.hpp"
#include "engine/world/world.hpp"

namespace {
constexpr float groundDepth = 100;     // below all shadows: tiles, marks on the ground
constexpr Color night{128, 144, 188};  // multiplies the ground's, but nothing that stands on it
constexpr float lampReach = 9;

struct Sprite {
    const Sheet* sheet;
    Vec3 at;
    float depth = 0;  // smaller is in front
    float turn = 0;   // degrees, counterclockwise
    float scale = 1;
    float part = 0;  // of its row, 0 to 1
    Picture blink;   // only while it blinks
    Picture kind;    // of those that yield: their first picture, where several take turns
    float seen = 1;  // its alpha: what its time and newer ones of its kind leave of it
    float grown = 1;
};

void drawBar(Batch& batch, Point middle, float width, float part) {
    Rect frame{middle.x - width / 2, middle.y, width, 15};
    batch.box(frame, {.fill = Color{26, 15, 20, 230}, .radius = 7});
    frame = frame.grown(-3);
    frame.w *= std::clamp(part, 0.0f, 1.0f);
    if (frame.w > 2) batch.box(frame, {.fill = {{255, 138, 90}, {208, 31, 42}}, .radius = 4});
}

void drawShadow(Batch& batch, const Camera& camera, const Sprite& sprite) {
    static const Picture shadow = pictureOf("Shadow");
    if (sprite.sheet->shadow <= 0) return;
    float size = sprite.sheet->size * sprite.scale * camera.unit(), width = size * sprite.sheet->shadow;
    Point foot = camera.toCanvas(sprite.at);
    batch.image({foot.x - width / 2, foot.y + size * 0.42f - width * 0.18f, width, width * 0.36f}, shadow,
                {.tint = white.faded(sprite.seen)});
}

// From white near the lamp to the colour of the night. Without one it is day.
Color lightAt(Vec3 place, const Vec3* lamp) {
    if (!lamp) return white;
    float dark = std::clamp(1.2f * distance(place, *lamp) / lampReach - 0.2f, 0.0f, 1.0f);
    return mix(white, night, dark * dark * (3 - 2 * dark));
}

// The alpha of a sprite that yields to the lamp: a half beside it, more for large sprites, which only lie around it.
float clearAt(const Sprite& sprite, const Vec3* lamp) {
    if (!lamp) return 1;
    return std::clamp(0.2f + 0.3f * distance(sprite.at, *lamp) + 0.15f * sprite.sheet->size * sprite.scale, 0.5f, 1.0f);
}

// The part of its width that another one lies over.
float coveredBy(const Sprite& other, const Sprite& sprite) {
    float wide = sprite.sheet->size * sprite.scale, its = other.sheet->size * other.scale;
    return std::clamp((wide + its) / 2 - distance(sprite.at, other.at), 0.0f, std::min(wide, its)) / wide;
}

// Of what yields on the ground, newer ones take the place of older ones of their kind: three rings of wheels would hide
// it, and look like dough. Wheels of one cast have one age, and stay whole; its fireworks open one after another.
void yieldToNewer(std::span<Sprite> ground) {
    static std::vector<Sprite*> all;  // newest first
    all.clear();
    for (Sprite& sprite : ground)
        if (sprite.sheet->yields) all.push_back(&sprite);
    std::ranges::sort(all, {}, [](const Sprite* sprite) { return sprite->sheet->age; });
    for (Sprite* older : all) {
        float most = 0, next = 0;  // by two: further ones mostly cover the same part
        for (const Sprite* newer : all) {
            if (newer->sheet->age >= older->sheet->age) break;
            if (newer->kind != older->kind) continue;
            float come = std::min(4 * newer->sheet->age, 1.0f);  // some have their full size at once
            float covered = coveredBy(*newer, *older) * newer->seen * come;
            next = std::max(next, std::min(most, covered)), most = std::max(most, covered);
        }
        older->seen *= std::clamp(1.8f - 2 * (most + next), 0.0f, 1.0f);  // where they hardly meet both are whole
    }
}

// Draws the ground in cells; each corner has its own light.
void drawGround(Batch& batch, const Camera& camera, const Sprite& sprite, const Vec3* lamp) {
    constexpr float cell = 1.3f;
    const Sheet& sheet = *sprite.sheet;
    Point natural = sizeOf(sheet.picture);
    float high = sheet.size * sprite.scale, wide = high * natural.x / natural.y;
    int columns = int(std::ceil(wide / cell)), rows = int(std::ceil(high / cell));
    Point middle = camera.toCanvas(sprite.at);
    float across = wide * camera.unit(), down = high * camera.unit();
    // A little larger than it is, or there would be lines between tiles.
    Rect area = Rect{middle.x - across / 2, middle.y - down / 2, across, down}.grown(0.5f);
    float w = area.w / float(columns), h = area.h / float(rows);
    for (int row = 0; row < rows; row++)
        for (int column = 0; column < columns; column++) {
            Rect part{area.x + w * float(column), area.y + h * float(row), w, h};
            if (part.right() < camera.canvas.x || part.x > camera.canvas.right() || part.bottom() < camera.canvas.y ||
                part.y > camera.canvas.bottom())
                continue;
            Color lit[4];
            for (int i = 0; i < 4; i++) {
                float right = float(column + (i == 1 || i == 2)) / float(columns),
                      down = float(row + i / 2) / float(rows);
                lit[i] = lightAt(sprite.at + Vec3{wide * (right - 0.5f), high * (0.5f - down), 0}, lamp);
            }
            batch.image(part, sheet.picture,
                        {.part = {float(column) / float(columns), float(row) / float(rows), 1 / float(columns),
                                  1 / float(rows)},
                         .colors = lit});
        }
}

// Wherever a boss falls, the ring reaches into the picture.
void drawRing(Batch& batch, const Camera& camera, const Sprite& boss) {
    static const Picture ring = pictureOf("VictoryRing");
    const Rect& seen = camera.canvas;
    Point middle = camera.toCanvas(boss.at);
    float away = std::hypot(middle.x - std::clamp(middle.x, seen.x, seen.right()),
                            middle.y - std::clamp(middle.y, seen.y, seen.bottom()));
    float reach = away + 1.7f * boss.sheet->size * boss.scale * camera.unit() * burstSize(boss.part);
    batch.image({middle.x - reach, middle.y - reach, 2 * reach, 2 * reach}, ring,
                {.tint = white.faded(2 * (1 - boss.part))});
}

void drawSprite(Batch& batch, const Camera& camera, const Sprite& sprite, Color light = white) {
    const Sheet& sheet = *sprite.sheet;
    Pose pose = poseOf(sheet, sprite.part);
    float dent = 0.15f * float(sheet.flash.a) / 255;  // a hit squashes it
    pose.wide *= 1 + dent, pose.high *= 1 - dent;
    Point natural = sizeOf(sheet.picture),
          middle = camera.toCanvas(sprite.at + directionOf(sprite.turn) * (sheet.beam / 2));
    float size = sheet.size * sprite.scale * camera.unit(), high = size * pose.high;
    float wide = sheet.beam > 0 ? sheet.beam * camera.unit() : size * pose.wide * natural.x / natural.y;
    middle.y += (size - high) / 2 - size * pose.lift;
    Rect area{middle.x - wide / 2, middle.y - high / 2, wide * sheet.fill, high};
    Point up{0, -high / 2}, leant = Turn(sheet.lean)(up);  // from the feet, which stay, to the middle
    area.x += leant.x - up.x, area.y += leant.y - up.y;
    float shine = 0.8f / std::max(sheet.size * sprite.scale, 1.0f);  // a flash as large as a boss would blind
    static const Picture spark = pictureOf("HitLight");
    if (sheet.flash.a) {
        float reach = size * (0.5f + dent * 4);
        batch.image({middle.x - reach, middle.y - reach, 2 * reach, 2 * reach}, spark,
                    {.tint = mix(transparent, sheet.flash, shine), .turn = middle.x, .glowing = true});
    }
    if (fallsAsBoss(sheet)) drawRing(batch, camera, sprite);
    Color tint = sheet.frozen ? white.faded(float(sheet.tint.a) / 255) : sheet.tint * light;  // ice has its own colour
    batch.image(area, sheet.picture,
                {.tint = tint.faded(pose.alpha),
                 .turn = (sheet.mirrored ? -pose.turn : pose.turn) - sprite.turn + sheet.lean,
                 .mirrored = sheet.mirrored,
                 .frozen = sheet.frozen,
                 .flash = mix(transparent, sheet.flash, shine),
                 .part = {0, 0, sheet.fill, 1},
                 .step = stepOf(sheet, sprite.part),
                 .instead = sprite.blink,
                 .grown = sprite.grown});
    if (sheet.bar >= 0) drawBar(batch, {middle.x, middle.y - high / 2 - 20}, std::min(size * 0.8f, 200.0f), sheet.bar);
}

// On which a mark's outline runs. Around it there is room for a soft edge.
float outlineRadius(const Sprite& mark) { return (0.96f - mark.sheet->rim / 2) * mark.sheet->size * mark.scale / 2; }

// Marks that overlap are one area: of each outline only that is drawn which lies within no other mark. But one that is
// whole within another is a blow of its own, and a weak one doesn't hide a strong one.
void drawOutline(Batch& batch, const Camera& camera, const Sprite& mark, const std::vector<Sprite>& all) {
    static const Picture line = pictureOf("WarningRim");
    static std::vector<const Sprite*> over;  // the marks that hide a part of it
    over.clear();
    float radius = outlineRadius(mark);
    for (const Sprite& other : all)
        if (other.sheet->rim >= mark.sheet->rim &&
            std::abs(distance(mark.at, other.at) - outlineRadius(other)) < radius)
            over.push_back(&other);

    constexpr int pieces = 180;
    float unit = camera.unit(), wide = 1.1f * radius * unit * fullTurn / pieces,  // they overlap a little
        high = mark.sheet->rim * mark.sheet->size * mark.scale * unit;            // half of the picture is clear
    for (int i = 0; i < pieces; i++) {
        float turn = 360.0f * float(i) / pieces;
        Vec3 at = mark.at + directionOf(turn) * radius;
        auto hides = [at](const Sprite* other) { return distance(at, other->at) < outlineRadius(*other); };
        if (std::ranges::any_of(over, hides)) continue;
        Point middle = camera.toCanvas(at);
        batch.image({middle.x - wide / 2, middle.y - high / 2, wide, high}, line, {.turn = 90 - turn});
    }
}

// Sorts them first.
void drawSprites(Batch& batch, const Camera& camera, std::vector<Sprite>& sprites, const Vec3* lamp) {
    std::sort(sprites.begin(), sprites.end(), [](const Sprite& a, const Sprite& b) {
        return a.depth != b.depth ? a.depth > b.depth : a.at.y > b.at.y;
    });
    auto standing = std::ranges::find_if(sprites, [](auto& s) { return s.depth < groundDepth / 2; });
    yieldToNewer({sprites.begin(), standing});
    auto draw = [&](const Sprite& sprite) {
        if (sprite.seen == 0) return;
        const Sheet& sheet = *sprite.sheet;
        Color light = sheet.lies ? lightAt(sprite.at, lamp) : white;
        drawSprite(batch, camera, sprite,
                   light.faded(sheet.yields ? std::min(clearAt(sprite, lamp), sprite.seen) : sprite.seen));
        if (sheet.rim > 0) drawOutline(batch, camera, sprite, sprites);
    };
    for (auto sprite = sprites.begin(); sprite != standing; ++sprite)
        sprite->sheet->lies ? drawGround(batch, camera, *sprite, lamp) : draw(*sprite);
    for (auto sprite = standing; sprite != sprites.end(); ++sprite) drawShadow(batch, camera, *sprite);
    for (auto sprite = standing; sprite != sprites.end(); ++sprite) draw(*sprite);
}

void drawLabel(Batch& batch, const Camera& camera, const Label& label, Vec3 at, float scale) {
    Point middle = camera.toCanvas(at);
    batch.place(middle, scale);
    batch.text({middle.x - widthOf(Face::title, label.size, label.words) / 2, middle.y}, label.words,
               {.face = Face::title, .size = label.size, .color = {label.top, label.bottom}, .outline = bark});
    batch.endPlace();
}

// What somebody wears comes and goes with him.
Entity wearerOf(World& world, Entity self) {
    const Attached* link = world.find<Attached>(self);
    return link && world.alive(link->parent) ? wearerOf(world, link->parent) : self;
}
}  // namespace

void drawWorld(Batch& batch, const Camera& camera, World& world, const Vec3* lamp) {
    static std::vector<Sprite> seen;
    seen.clear();
    bool blink = blinks(world.time());
    for (auto [self, at, sheet] : world.each<Transform, Sheet>()) {
        if (at.scale == 0 || !sheet.picture) continue;
        float depth = at.pos.z + sheet.depth;
        Entity wearer = wearerOf(world, self);
        const Sheet* his = world.find<Sheet>(wearer);
        float grown = his ? grownOf(*his) : 1, larger = grown;
        if (depth < groundDepth / 2 && !sheet.flat) larger *= camera.figures;
        float scale = at.scale * larger;
        Vec3 place = at.pos;
        if (wearer != self)  // a sign keeps its place on him, whatever size he is drawn in
            place += (at.pos - world.find<Transform>(wearer)->pos) * (larger - 1);
        // Room for its width, its shadow and a leap.
        float reach = sheet.size * scale * 2.5f * camera.unit() + sheet.beam * camera.unit();
        Point middle = camera.toCanvas(place);
        if (!camera.canvas.grown(reach).has(middle) && !fallsAsBoss(sheet)) continue;
        float part = partOf(sheet, self, world.time());
        if (sheet.motion == Motion::grow) depth -= 0.01f * part;  // the fullest mark lies on top: it strikes first
        const Frames* turns = sheet.yields ? world.find<Frames>(self) : nullptr;
        seen.push_back({&sheet, place, depth, at.turn, scale * leftOf(sheet, part), part,
                        blink ? sheet.blink : Picture(), turns ? turns->pictures[0] : sheet.picture,
                        his ? seenOf(*his) : 1, grown});
    }
    drawSprites(batch, camera, seen, lamp);
    for (auto [self, at, label] : world.each<Transform, Label>()) drawLabel(batch, camera, label, at.pos, at.scale);
}

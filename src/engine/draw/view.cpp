#include "engine/draw/view.hpp"

#include <algorithm>
#include <cmath>

#include "engine/world/world.hpp"

namespace {
constexpr float circle = 6.2831853f;
constexpr Color black{0, 0, 0};

struct Sprite {
    const Sheet* sheet;
    Vec3 at;
    float depth = 0;  // smaller is in front
    float turn = 0;   // degrees, counterclockwise
    float scale = 1;
    float part = 0;  // of its row, 0 to 1
    Picture blink;   // only while it blinks
};
struct Lamp {
    Vec3 at;
    float reach = 0;
    Color night;  // multiplies what lies in the dark
};

// How a frame differs from the picture. Lengths are parts of its height; it is squashed towards its feet.
struct Pose {
    float lift = 0, wide = 1, high = 1, turn = 0, alpha = 1;
};

// --- Roles ---

bool isRole(Motion motion) { return motion >= Motion::walker && motion <= Motion::hopper; }
bool isInTheAir(Motion motion) { return motion == Motion::flyer || motion == Motion::floater; }
bool fallsAsBoss(const Sheet& sheet) { return isRole(sheet.motion) && sheet.row == RoleRow::bossFalling; }
// Whoever has wings uses them in one place, too.
bool waits(const Sheet& sheet) {
    return sheet.row == RoleRow::moving && sheet.rest > 0.1f && !isInTheAir(sheet.motion);
}

// Roles of a kind are out of step, or a swarm would beat its wings as one.
float partOf(const Sheet& sheet, Entity self, double time) {
    float part = std::clamp(sheet.frame / std::max<int>(sheet.columns, 1), 0.0f, 1.0f);
    if (!isRole(sheet.motion) || sheet.row != RoleRow::moving || sheet.paused) return part;
    if (isInTheAir(sheet.motion)) part = float(std::fmod(time * (sheet.motion == Motion::flyer ? 2 : 0.8), 1));
    if (waits(sheet)) part = float(std::fmod(time / 3, 1));
    return std::fmod(part + float(self.place) * 0.382f, 1.0f);
}

// How much of a monster is left while it falls. It is gone long before its row ends: the living matter more.
float leftOf(const Sheet& sheet, float part) {
    if (!isRole(sheet.motion) || sheet.row != RoleRow::falling) return 1;
    return std::clamp(1.43f - 3.2f * part, 0.0f, 1.0f);
}

// What is added to the steps of a figure's limbs.
Pose moving(Motion motion, float part) {
    float swing = std::sin(part * circle), up = std::abs(swing);
    switch (motion) {
        case Motion::flyer:
        case Motion::floater:
            return {.lift = 0.12f - 0.05f * swing};
        case Motion::slider:
            return {.wide = 1 + 0.04f * swing, .high = 1 - 0.04f * swing};
        case Motion::hopper:  // from side to side: narrow and high in the air, wide and flat when it lands
            return {.lift = 0.11f * up, .wide = 1.06f - 0.1f * up, .high = 0.93f + 0.12f * up, .turn = 6 * swing};
        default:  // leans ahead, and falls from foot to foot
            return {.lift = 0.05f * up, .wide = 1.02f - 0.03f * up, .high = 0.98f + 0.03f * up, .turn = 4 + 2 * swing};
    }
}

// Crouches, flies in an arc, and comes down flat. In the last third he can be touched, so he is seen where he is.
Pose leap(float part) {
    constexpr float start = 0.16f, end = 2 / 3.0f;
    if (part < start) return {.wide = 1 + part, .high = 1 - part * 2};
    float air = std::min((part - start) / (end - start), 1.0f), landing = std::max(0.0f, part - 0.9f) * 2.5f;
    return {.lift = 1.1f * air * (1 - air) * 4, .wide = 1 + landing, .high = 1.1f - 1.5f * landing};
}

// Around its middle, where a figure would grow from its feet.
Pose grown(float size) { return {.lift = (1 - size) / 2, .wide = size, .high = size}; }

// Grows ever slower, and fades in the last fifth of its time: half clear things hide what lies below them.
Pose burst(float part) {
    Pose pose = grown(0.4f + 0.6f * (1 - (1 - part) * (1 - part)));
    pose.alpha = std::min(1.0f, 5 * (1 - part));
    return pose;
}

Pose poseOf(const Sheet& sheet, float part) {
    if (sheet.frozen) return {};
    float swing = std::sin(part * circle);
    if (isRole(sheet.motion)) {
        if (sheet.row == RoleRow::leap) return leap(part);
        if (sheet.row != RoleRow::moving)  // thrown over
            return {.lift = 0.3f * std::sin(part * circle / 2),
                    .turn = -85 * std::min(1.0f, part * 1.4f),
                    .alpha = fallsAsBoss(sheet) ? 1 - part * part : 1};
        if (waits(sheet)) return {.wide = 1 + 0.015f * swing, .high = 1 - 0.03f * swing};
        return moving(sheet.motion, part);
    }
    switch (sheet.motion) {
        default:
            return {};
        case Motion::spin:
            return {.turn = part * 360};
        case Motion::pulse:
            return {.wide = 1 + 0.08f * swing, .high = 1 + 0.08f * swing};
        case Motion::flame:
            return {.wide = 1 - 0.06f * swing, .high = 1 + 0.1f * swing, .turn = 4 * std::sin(part * circle * 2)};
        case Motion::burst:
            return burst(part);
        case Motion::strike:
            return {.wide = 1 + 0.25f * std::sin(part * circle * 3), .alpha = std::min(1.0f, 1.6f * (1 - part))};
        case Motion::bolt:
            return {.wide = 1 + 0.25f * swing, .alpha = part < 1 ? 1.0f : 0};
        case Motion::rise:
            return {.lift = 1.3f * part, .wide = 0.5f + part / 2, .high = 0.5f + part / 2, .alpha = 1 - part};
        case Motion::grow:
            return grown(part);
        case Motion::drop: {
            float fallen = std::min(part * 2, 1.0f),
                  bounce = part > 0.5f ? std::sin((part - 0.5f) * circle) * 0.12f : 0;
            return {.lift = 2 * (1 - fallen * fallen) + bounce};
        }
    }
}

// Who waits, lies, shrinks or is frozen is seen as he was painted.
Step stepOf(const Sheet& sheet, float part) {
    if (!isRole(sheet.motion) || sheet.motion == Motion::hopper || waits(sheet) || part >= 1 || sheet.frozen ||
        sheet.row == RoleRow::falling)
        return {};
    return {sheet.motion, uint8_t(part * Step::count)};
}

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
    batch.image({foot.x - width / 2, foot.y + size * 0.42f - width * 0.18f, width, width * 0.36f}, shadow);
}

// From white near a lamp to the colour of its night. Without any lamp it is day.
Color lightAt(Vec3 place, const std::vector<Lamp>& lamps) {
    Color brightest = lamps.empty() ? white : black;
    for (const Lamp& lamp : lamps) {
        float dark = std::clamp(1.2f * length(place - lamp.at) / lamp.reach - 0.2f, 0.0f, 1.0f);
        Color light = mix(white, lamp.night, dark * dark * (3 - 2 * dark));
        if (light.g > brightest.g) brightest = light;
    }
    return brightest;
}

// The alpha of a sprite that yields to lamps: a half beside one, more for large sprites, which only lie around it.
float clearAt(const Sprite& sprite, const std::vector<Lamp>& lamps) {
    float nearest = 10;
    for (const Lamp& lamp : lamps) nearest = std::min(nearest, length(sprite.at - lamp.at));
    return std::clamp(0.2f + 0.3f * nearest + 0.15f * sprite.sheet->size * sprite.scale, 0.5f, 1.0f);
}

// Draws the ground in cells; each corner has its own light.
void drawGround(Batch& batch, const Camera& camera, const Sprite& sprite, const std::vector<Lamp>& lamps) {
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
                lit[i] = lightAt(sprite.at + Vec3{wide * (right - 0.5f), high * (0.5f - down), 0}, lamps);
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
    float reach = away + 1.7f * boss.sheet->size * boss.scale * camera.unit() * burst(boss.part).wide;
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
                 .turn = (sheet.mirrored ? -pose.turn : pose.turn) - sprite.turn,
                 .mirrored = sheet.mirrored,
                 .frozen = sheet.frozen,
                 .flash = mix(transparent, sheet.flash, shine),
                 .part = {0, 0, sheet.fill, 1},
                 .step = stepOf(sheet, sprite.part),
                 .instead = sprite.blink});
    if (sheet.bar >= 0) drawBar(batch, {middle.x, middle.y - high / 2 - 20}, std::min(size * 0.8f, 200.0f), sheet.bar);
}

// The radius on which a mark's outline runs. Around it there is room for a soft edge.
float rimOf(const Sprite& mark) { return (0.96f - mark.sheet->rim / 2) * mark.sheet->size * mark.scale / 2; }

// Marks that overlap are one area: of each outline only that is drawn which lies within no other mark. But one that is
// whole within another is a blow of its own, and a weak one doesn't hide a strong one.
void drawRim(Batch& batch, const Camera& camera, const Sprite& mark, const std::vector<Sprite>& all) {
    static const Picture rim = pictureOf("WarningRim");
    static std::vector<const Sprite*> over;  // the marks that hide a part of it
    over.clear();
    float radius = rimOf(mark);
    for (const Sprite& other : all)
        if (other.sheet->rim >= mark.sheet->rim && std::abs(distance(mark.at, other.at) - rimOf(other)) < radius)
            over.push_back(&other);

    constexpr int pieces = 180;
    float unit = camera.unit(), wide = 1.1f * radius * unit * circle / pieces,  // they overlap a little
        high = mark.sheet->rim * mark.sheet->size * mark.scale * unit;          // half of the picture is clear
    for (int i = 0; i < pieces; i++) {
        float turn = 360.0f * float(i) / pieces;
        Vec3 at = mark.at + directionOf(turn) * radius;
        auto hides = [at](const Sprite* other) { return distance(at, other->at) < rimOf(*other); };
        if (std::ranges::any_of(over, hides)) continue;
        Point middle = camera.toCanvas(at);
        batch.image({middle.x - wide / 2, middle.y - high / 2, wide, high}, rim, {.turn = 90 - turn});
    }
}

// Sorts them first.
void drawSprites(Batch& batch, const Camera& camera, std::vector<Sprite>& sprites, const std::vector<Lamp>& lamps) {
    std::sort(sprites.begin(), sprites.end(), [](const Sprite& a, const Sprite& b) {
        return a.depth != b.depth ? a.depth > b.depth : a.at.y > b.at.y;
    });
    auto standing = std::ranges::find_if(sprites, [](auto& s) { return s.depth < groundDepth / 2; });
    auto draw = [&](const Sprite& sprite) {
        const Sheet& sheet = *sprite.sheet;
        drawSprite(batch, camera, sprite,
                   sheet.lies     ? lightAt(sprite.at, lamps)
                   : sheet.yields ? white.faded(clearAt(sprite, lamps))
                                  : white);
        if (sheet.rim > 0) drawRim(batch, camera, sprite, sprites);
    };
    for (auto sprite = sprites.begin(); sprite != standing; ++sprite)
        sprite->sheet->lies ? drawGround(batch, camera, *sprite, lamps) : draw(*sprite);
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
}  // namespace

void drawWorld(Batch& batch, const Camera& camera, World& world) {
    static std::vector<Sprite> seen;
    static std::vector<Lamp> lamps;
    seen.clear(), lamps.clear();
    bool blink = blinks(world.time());
    for (auto [self, at, sheet] : world.each<Transform, Sheet>()) {
        if (sheet.light > 0 && camera.canvas.has(camera.toCanvas(at.pos)))
            lamps.push_back({{at.pos.x, at.pos.y, 0}, sheet.light, sheet.tint});
        if (at.scale == 0 || !sheet.picture) continue;
        float depth = at.pos.z + sheet.depth;
        float scale = depth < groundDepth / 2 ? at.scale * camera.figures : at.scale;
        Vec3 place = at.pos;
        const Attached* link = scale != at.scale ? world.find<Attached>(self) : nullptr;
        if (const Transform* its = link ? world.find<Transform>(link->parent) : nullptr)
            place += (at.pos - its->pos) * (camera.figures - 1);  // a sign keeps its place on an enlarged figure
        // Room for its width, its shadow and a leap.
        float reach = sheet.size * scale * 2.5f * camera.unit() + sheet.beam * camera.unit();
        Point middle = camera.toCanvas(place);
        if (!camera.canvas.grown(reach).has(middle) && !fallsAsBoss(sheet)) continue;
        float part = partOf(sheet, self, world.time());
        if (sheet.motion == Motion::grow) depth -= 0.1f * part;  // the fullest mark lies on top: it strikes first
        seen.push_back(
            {&sheet, place, depth, at.turn, scale * leftOf(sheet, part), part, blink ? sheet.blink : Picture()});
    }
    drawSprites(batch, camera, seen, lamps);
    for (auto [self, at, label] : world.each<Transform, Label>()) drawLabel(batch, camera, label, at.pos, at.scale);
}

void SheetSystem(World& world, float dt) {
    for (auto [self, sheet] : world.each<Sheet>()) {
        if (sheet.speed == 0) sheet.rest += dt;
        if (sheet.paused || sheet.speed == 0) continue;
        // What plays once begins when it shows. Only the few that do are looked up.
        const Transform* at = sheet.once ? world.find<Transform>(self) : nullptr;
        if (at && at->scale == 0) continue;
        sheet.frame += dt * sheet.speed;
        if (sheet.frame >= sheet.columns)
            sheet.frame = sheet.once ? sheet.columns : std::fmod(sheet.frame, float(sheet.columns));
    }
    for (auto [self, sheet, frames] : world.each<Sheet, Frames>())
        sheet.picture = frames.pictures[std::min(int(sheet.frame), sheet.columns - 1)];
}

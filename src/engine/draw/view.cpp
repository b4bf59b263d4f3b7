#include "engine/draw/view.hpp"

#include <algorithm>
#include <cmath>

#include "engine/world/world.hpp"

namespace {
constexpr float circle = 6.2831853f;

// How a frame differs from the picture. Lengths are parts of its height; it is squashed towards its feet.
struct Pose {
    float lift = 0, wide = 1, high = 1, turn = 0, alpha = 1;
};

Pose moving(Motion motion, float part) {
    float swing = std::sin(part * circle);
    switch (motion) {
        case Motion::flyer:
            return {.lift = 0.12f + 0.06f * swing,
                    .wide = 1 - 0.08f * std::cos(part * circle * 2),
                    .high = 1 + 0.05f * swing};
        case Motion::slider:
            return {.wide = 1 + 0.08f * swing, .high = 1 - 0.08f * swing, .turn = 3 * std::cos(part * circle)};
        default:
            return {.lift = 0.07f * std::abs(swing),
                    .wide = 1 - 0.03f * std::abs(swing),
                    .high = 1 + 0.05f * std::abs(swing),
                    .turn = 7 * swing};
    }
}

// Crouches, flies in an arc, and lands flat.
Pose leap(float part) {
    if (part < 0.15f) return {.wide = 1 + part, .high = 1 - part * 2};
    float air = std::min((part - 0.15f) / 0.75f, 1.0f), landing = std::max(0.0f, part - 0.9f) * 2.5f;
    return {.lift = 1.1f * air * (1 - air) * 4, .wide = 1 + landing, .high = 1.1f - 1.5f * landing};
}

Pose poseOf(const Sheet& sheet) {
    float part = std::clamp(sheet.frame / std::max<int>(sheet.columns, 1), 0.0f, 1.0f);
    float swing = std::sin(part * circle);
    switch (sheet.motion) {
        case Motion::still:
            return {};
        case Motion::walker:
        case Motion::flyer:
        case Motion::slider:
            if (sheet.row == 0) return moving(sheet.motion, part);
            if (sheet.row == 1)
                return {.wide = 1 + 0.15f * part,
                        .high = 1 - 0.35f * part,
                        .turn = 80 * std::min(1.0f, part * 1.5f),
                        .alpha = 1 - 0.4f * part};
            if (sheet.once) return leap(part);
            return {.wide = 1 + 0.015f * swing, .high = 1 - 0.03f * swing};
        case Motion::spin:
            return {.turn = part * 360};
        case Motion::pulse:
            return {.wide = 1 + 0.08f * swing, .high = 1 + 0.08f * swing};
        case Motion::flame:
            return {.wide = 1 - 0.06f * swing, .high = 1 + 0.1f * swing, .turn = 4 * std::sin(part * circle * 2)};
        case Motion::burst: {
            float grown = 0.4f + 0.6f * (1 - (1 - part) * (1 - part));
            return {.wide = grown, .high = grown, .alpha = std::min(1.0f, 2 * (1 - part))};
        }
        case Motion::strike:
            return {.wide = 1 + 0.25f * std::sin(part * circle * 3), .alpha = std::min(1.0f, 1.6f * (1 - part))};
        case Motion::grow:
            return {.lift = (1 - part) / 2, .wide = part, .high = part};  // around its middle
        case Motion::drop: {
            float fallen = std::min(part * 2, 1.0f),
                  bounce = part > 0.5f ? std::sin((part - 0.5f) * circle) * 0.12f : 0;
            return {.lift = 2 * (1 - fallen * fallen) + bounce};
        }
    }
    return {};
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

void drawSprite(Batch& batch, const Camera& camera, const Sprite& sprite, bool ground) {
    const Sheet& sheet = *sprite.sheet;
    Pose pose = poseOf(sheet);
    Point natural = sizeOf(sheet.picture),
          middle = camera.toCanvas(sprite.at + directionOf(sprite.turn) * (sheet.beam / 2));
    float size = sheet.size * sprite.scale * camera.unit(), high = size * pose.high;
    float wide = sheet.beam > 0 ? sheet.beam * camera.unit() : size * pose.wide * natural.x / natural.y;
    middle.y += (size - high) / 2 - size * pose.lift;
    Rect area{middle.x - wide / 2, middle.y - high / 2, wide * sheet.fill, high};
    float shine = 0.8f / std::max(sheet.size * sprite.scale, 1.0f);  // a flash as large as a boss would blind
    if (ground) area = area.grown(0.5f);                             // or there would be lines between tiles
    batch.image(area, sheet.picture,
                {.tint = sheet.tint.faded(pose.alpha),
                 .turn = (sheet.mirrored ? -pose.turn : pose.turn) - sprite.turn,
                 .mirrored = sheet.mirrored,
                 .glowing = sheet.glowing,
                 .flash = mix(transparent, sheet.flash, shine),
                 .part = {0, 0, sheet.fill, 1}});
    if (sheet.bar >= 0) drawBar(batch, {middle.x, middle.y - high / 2 - 20}, std::min(size * 0.8f, 200.0f), sheet.bar);
}
}  // namespace

void drawSprites(Batch& batch, const Camera& camera, std::vector<Sprite>& sprites) {
    auto depth = [](const Sprite& s) { return s.at.z + s.sheet->depth; };
    std::sort(sprites.begin(), sprites.end(), [&](const Sprite& a, const Sprite& b) {
        return depth(a) != depth(b) ? depth(a) > depth(b) : a.at.y > b.at.y;
    });
    auto standing = std::find_if(sprites.begin(), sprites.end(), [&](auto& s) { return depth(s) < groundDepth / 2; });
    for (auto sprite = sprites.begin(); sprite != standing; ++sprite) drawSprite(batch, camera, *sprite, true);
    for (auto sprite = standing; sprite != sprites.end(); ++sprite) drawShadow(batch, camera, *sprite);
    for (auto sprite = standing; sprite != sprites.end(); ++sprite) drawSprite(batch, camera, *sprite, false);
}

void drawLabel(Batch& batch, const Camera& camera, const Label& label, Vec3 at, float scale) {
    Point middle = camera.toCanvas(at);
    batch.place(middle, scale);
    batch.text({middle.x - widthOf(Face::title, label.size, label.words) / 2, middle.y}, label.words,
               {.face = Face::title,
                .size = label.size,
                .color = {label.top, label.bottom},
                .outline = bark.faded(label.top.a / 255.0f)});
    batch.endPlace();
}

void drawWorld(Batch& batch, const Camera& camera, World& world) {
    static std::vector<Sprite> seen;
    seen.clear();
    for (auto [self, at, sheet] : world.each<Transform, Sheet>()) {
        if (at.scale == 0 || !sheet.picture) continue;
        // Room for its width, its shadow and a leap.
        float reach = sheet.size * at.scale * 2.5f * camera.unit() + sheet.beam * camera.unit();
        Point middle = camera.toCanvas(at.pos);
        if (camera.canvas.grown(reach).has(middle)) seen.push_back({&sheet, at.pos, at.turn, at.scale});
    }
    drawSprites(batch, camera, seen);
    for (auto [self, at, label] : world.each<Transform, Label>()) drawLabel(batch, camera, label, at.pos, at.scale);
}

void SheetSystem(World& world, float dt) {
    for (auto [self, sheet] : world.each<Sheet>()) {
        if (sheet.paused || sheet.speed == 0) continue;
        sheet.frame += dt * sheet.speed;
        if (sheet.frame >= sheet.columns)
            sheet.frame = sheet.once ? sheet.columns : std::fmod(sheet.frame, float(sheet.columns));
    }
}

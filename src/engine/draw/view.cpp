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
}  // namespace

void drawSprites(Batch& batch, const Camera& camera, std::vector<Sprite>& sprites) {
    auto depth = [](const Sprite& s) { return s.at.z + s.sheet->depth; };
    std::sort(sprites.begin(), sprites.end(), [&](const Sprite& a, const Sprite& b) {
        return depth(a) != depth(b) ? depth(a) > depth(b) : a.at.y > b.at.y;
    });
    float unit = camera.unit();
    static const Picture shadow = pictureOf("Shadow");
    auto shadows = [&] {
        for (auto& [sheet, at, turn, scale] : sprites) {
            if (sheet->shadow <= 0 || depth({sheet, at}) >= groundDepth / 2) continue;
            float size = sheet->size * scale * unit, width = size * sheet->shadow;
            Point foot = camera.toCanvas(at);
            batch.image({foot.x - width / 2, foot.y + size * 0.42f - width * 0.18f, width, width * 0.36f}, shadow);
        }
    };
    bool ground = true;
    for (auto& sprite : sprites) {
        auto& [sheet, at, turn, scale] = sprite;
        if (ground && depth(sprite) < groundDepth / 2) shadows(), ground = false;
        Pose pose = poseOf(*sheet);
        Point natural = sizeOf(sheet->picture), middle = camera.toCanvas(at);
        float size = sheet->size * scale * unit;
        float high = size * pose.high, wide = size * pose.wide * sheet->stretch * natural.x / natural.y;
        middle.y += (size - high) / 2 - size * pose.lift;
        Rect area{middle.x - wide / 2, middle.y - high / 2, wide * sheet->fill, high};
        if (ground) area = area.grown(0.5f);  // or there would be lines between tiles
        batch.image(area, sheet->picture,
                    {.tint = sheet->tint.faded(pose.alpha),
                     .turn = (sheet->mirrored ? -pose.turn : pose.turn) - turn,
                     .mirrored = sheet->mirrored,
                     .glowing = sheet->glowing,
                     .flash = sheet->flash,
                     .part = {0, 0, sheet->fill, 1}});
        if (sheet->bar >= 0)
            drawBar(batch, {middle.x, middle.y - high / 2 - 20}, std::min(size * 0.8f, 200.0f), sheet->bar);
    }
}

void drawLabel(Batch& batch, const Camera& camera, const Label& label, Vec3 at) {
    Point middle = camera.toCanvas(at);
    batch.place(middle, label.scale);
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
        float reach = sheet.size * at.scale * std::max(2.5f, sheet.stretch * 8) * camera.unit();
        Point middle = camera.toCanvas(at.pos);
        if (camera.canvas.grown(reach).has(middle)) seen.push_back({&sheet, at.pos, at.turn, at.scale});
    }
    drawSprites(batch, camera, seen);
    for (auto [self, at, label] : world.each<Transform, Label>()) drawLabel(batch, camera, label, at.pos);
}

void SheetSystem(World& world, float dt) {
    for (auto [self, sheet] : world.each<Sheet>()) {
        if (sheet.paused || sheet.speed == 0) continue;
        sheet.frame += dt * sheet.speed;
        if (sheet.frame >= sheet.columns)
            sheet.frame = sheet.once ? sheet.columns : std::fmod(sheet.frame, float(sheet.columns));
    }
}

// Items: gems by quality, currency, keys, and the equipment of every set.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace {
// Each quality has its own colour, and one facet more than the one before.
Art gem(int quality) {
    constexpr const char* colors[][2] = {{"ffffff", "9a948a"}, {"d4ffa0", "3f9a2a"}, {"b8ecff", "2270d0"},
                                         {"ecc4ff", "7a2ac8"}, {"fff0a0", "e8861a"}, {"ffb8a0", "c82420"},
                                         {"ffd0f4", "5a6aff"}};
    Color light = Tone(colors[quality - 1][0]), dark = Tone(colors[quality - 1][1]);
    int sides = quality + 3;
    std::vector<Point> outer, inner;
    for (int i = 0; i < sides; i++) {
        Point corner = directionAt(360.0f * i / sides - 90 + (sides % 2 ? 0 : 180.0f / sides));
        outer.push_back({corner.x * 0.8f, corner.y * 0.8f});
        inner.push_back({corner.x * 0.46f, corner.y * 0.46f});
    }
    Art art;
    for (int i = 0; i < sides; i++) {
        int next = (i + 1) % sides;
        float high = (outer[i].y + outer[next].y) / 1.6f, side = (outer[i].x + outer[next].x) / 4;
        art.paint(polygon({outer[i], outer[next], inner[next], inner[i]}),
                  mix(light, dark, std::clamp(0.5f + high / 2 + side / 2, 0.0f, 1.0f)));
    }
    return art.paint(polygon(inner), shaded(mix(light, white, 0.5f), mix(light, dark, 0.5f), -0.5f, 0.5f))
        .paint(star(4, 0.26f, 0.05f), [](Point) { return white; })
        .rim();
}

// A block of raw metal.
Art billet() {
    return Art()
        .paint(polygon({{-0.86f, -0.14f}, {-0.5f, -0.56f}, {0.86f, -0.56f}, {0.5f, -0.14f}}), "f2f6fa")
        .paint(polygon({{-0.86f, -0.14f}, {0.5f, -0.14f}, {0.5f, 0.56f}, {-0.86f, 0.56f}}),
               shaded("c2ccd8", "8592a4", -0.14f, 0.56f))
        .paint(polygon({{0.5f, -0.14f}, {0.86f, -0.56f}, {0.86f, 0.14f}, {0.5f, 0.56f}}), "667386")
        .rim();
}

struct Piece {
    const char* emoji;
    Put how;
};
// Weapon, helmet, gloves, breastplate, necklace, shoes.
const Piece sets[][6] = {
    {{"🏹", {}},
     {"👒", {}},
     {"🧤", {.hue = 30}},
     {"👕", {.hue = 190, .colourful = 0.6f}},
     {"📿", {}},
     {"🩴", {}}},
    {{"🔱", {.hue = -20}}, {"🎩", {.tint = "ffaa78"}}, {"🧤", {.hue = 150}}, {"🦺", {}}, {"🔔", {}}, {"🥾", {}}},
    {{"⚔️", {.tint = "ffe678"}},
     {"👑", {}},
     {"🥊", {.hue = -90}},
     {"🥋", {.tint = "ffe18c"}},
     {"🔮", {}},
     {"👢", {.hue = 20}}},
    {{"🗡️", {.tint = "aae1ff"}}, {"🪖", {.hue = 130}}, {"🧤", {}}, {"🧥", {}}, {"💠", {}}, {"⛸️", {}}},
};

// Twelve prizes, the first at the top.
Art wheel() {
    auto wedges = [](Point p) -> Color {
        constexpr Tone colors[] = {"fff0c0", "ffb24a", "ff8a5c"};
        float degrees = std::atan2(p.x, -p.y) * 180 / std::numbers::pi_v<float> + 360 + 15;
        return mix(colors[int(degrees / 30) % 3], Tone("7a2a10"), 0.25f * (1 - std::hypot(p.x, p.y)));
    };
    Art art(592);
    art.paint(disc(0.98f), shaded("ffe08a", "b86f25"))
        .paint(disc(0.88f), Paint(wedges))
        .paint(ring(disc(0.885f), 0.02f), bark);
    for (int i = 0; i < 12; i++) {
        Point edge = directionAt(float(i) * 30 + 15), lamp = directionAt(float(i) * 30);
        art.paint(line({edge.x * 0.2f, edge.y * 0.2f}, {edge.x * 0.88f, edge.y * 0.88f}, 0.012f), "7a4018");
        art.paint(moved(disc(0.03f), lamp.x * 0.93f, lamp.y * 0.93f), "fffbe0");
    }
    return art.rim(0.012f);
}
}  // namespace

void itemPictures(Pictures& all) {
    all.emplace_back("Wheel", wheel);
    for (int quality = 1; quality <= 7; quality++)
        all.emplace_back("Gem_" + std::to_string(quality) + "_Icon", [=] { return gem(quality); });
    for (int hero = 1; hero <= 7; hero++) {
        std::string who = "Hero_" + std::to_string(hero);
        all.emplace_back(who + "_Shard", [who] { return marked("🧩", who); });
    }
    all.emplace_back("GemKey", [=] { return marked("🔑", "💎"); });
    all.emplace_back("BrightGemKey", [=] { return marked("🗝️", "💎"); });
    all.emplace_back("EquipKey", [=] { return marked("🔑", "🛡️"); });
    all.emplace_back("BrightEquipKey", [=] { return marked("🗝️", "🛡️"); });
    for (int set = 1; set <= 4; set++)
        for (int position = 1; position <= 6; position++) {
            const Piece& piece = sets[set - 1][position - 1];
            if (set == 1) {
                all.emplace_back("Blueprint_" + std::to_string(position), [=] { return marked("📜", piece.emoji); });
                all.emplace_back("Material_" + std::to_string(position), [=] { return marked(billet(), piece.emoji); });
            }
            all.emplace_back("Equip_" + std::to_string(set * 10 + position),
                             [=] { return Art().emoji(piece.emoji, piece.how).rim(); });
        }
}

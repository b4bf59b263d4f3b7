// Items that wear a sign, and the wheel of prizes.
#include <cmath>
#include <numbers>

#include "content/pictures/art.hpp"
#include "content/pictures/pictures.hpp"

namespace {
// With a small sign in the corner that has no number.
Art marked(std::string_view thing, std::string_view sign, float y = -0.4f) {
    return Art(fine)
        .emoji(thing, {.size = 0.95f})
        .rim()
        .over(Art(fine).emoji(sign, {.x = -0.4f, .y = y, .size = 0.56f}).rim(0.06f));
}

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
    for (int hero = 1; hero <= 7; hero++) {
        std::string who = "Hero_" + std::to_string(hero);
        all.emplace_back(who + "_Shard", [who] { return marked("🧩", who, -0.24f); });
    }
    all.emplace_back("GemKey", [] { return marked("🗝️", "Gem_3_Icon"); });
    all.emplace_back("BrightGemKey", [] { return marked("🔑", "Gem_5_Icon"); });
    all.emplace_back("EquipKey", [] { return marked("🗝️", "🛡️"); });
    all.emplace_back("BrightEquipKey", [] { return marked("🔑", "🛡️"); });
}

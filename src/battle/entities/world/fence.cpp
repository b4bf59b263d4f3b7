// The fence around a boss fight. It holds the hero and the boss.
#include "battle/places.hpp"
#include "battle/templates.hpp"

namespace {
struct BossFenceData {};  // a post, or a piece of the chain
}  // namespace

void BossFenceSystem(World& world, float) {
    if (fight.fence.stands) return;  // the next fence waits until this one is gone
    auto asked = world.requests<BossFenceRequest>().take();
    if (asked.empty()) return;
    const BossFenceRequest& wanted = asked.front();  // of two bosses the first one's
    int n = wanted.dis;
    auto post = [&](std::string_view look, float x, float y) {
        world.later().copy(templates[look], BossFenceData{}, Transform{.pos = wanted.pos + Vec3{x, y, 0}});
    };
    // The long chains on a high strip hang as near as in a field.
    float end = float(n) + 0.5f, side = fight.map.mapType == HighStrip ? end - 13 : end;
    bool sides = fight.map.endlessAcross(), ends = fight.map.endlessUpwards();
    fight.fence = {true, wanted.pos, sides ? side : 1e6f, ends ? end : 1e6f};
    for (int i = -n; i <= n; i++) {
        bool stands = std::abs(i) % 3 == n % 3;  // a post; the chain hangs between them
        const char *upright = stands ? "bossFencePostV" : "bossFenceEntityV",
                   *across = stands ? "bossFencePostH" : "bossFenceEntityH";
        if (sides && ends && std::abs(i) == n)  // both chains end at one post in the corner
            upright = i > 0 ? "bossFencePostTop" : "bossFencePostBottom", across = "bossFenceCornerH";
        if (sides) post(upright, -side, float(i)), post(upright, side, float(i));
        if (ends) post(across, float(i), end), post(across, float(i), -end);
    }
}

void BossFenceDeleteSystem(World& world, float) {
    if (world.requests<BossFenceDeleteData>().take().empty()) return;
    fight.fence = {};
    for (auto [self, at] : world.each<Transform, BossFenceData>()) {
        world.requests<DroppedItemDataRequest>().push({.pos = at.pos, .type = ExpGem1});
        world.later().destroy(self);
    }
}

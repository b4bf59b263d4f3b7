// How the gems on the ground look.
#include <cmath>
#include <unordered_map>

#include "battle/entities/world/pickups.hpp"
#include "battle/tables.hpp"
#include "battle/templates.hpp"
#include "engine/core/join.hpp"
#include "engine/draw/sheet.hpp"

// Gems that lie close together are shown as one larger gem of their summed value, or a long fight would bury its ground
// under crumbs. Each stays what and where it is, and comes to the hero by itself.
void GemHeapSystem(World& world, float dt) {
    constexpr float cell = 1.4f, alone = 1;  // seconds in which one sees what has just fallen
    constexpr float period = 0.1f;           // thousands of gems were half of a step's work
    if ((fight.gemCheck -= dt) > 0) return;
    fight.gemCheck = period;
    struct Heap {
        Entity oldest;  // shows it, so that it stays in its place while others join
        int value = 0;
    };
    static std::unordered_map<int64_t, Heap> heaps;
    heaps.clear();
    const Sheet* looks[4];
    for (int i = 0; i < 4; i++) looks[i] = templates[join("ExpGem", i + 1, "Entity")].find<Sheet>();
    auto show = [&](Entity gem, int type) {
        const Sheet& look = *looks[type - ExpGem1];
        Sheet& own = *world.find<Sheet>(gem);
        own.picture = look.picture, own.size = look.size, own.tint = look.tint;
    };
    for (auto [self, at, item, sheet] : world.each<Transform, DroppedItemData, Sheet>()) {
        if (!isGem(item.itemType) || item.moveState == DroppedItemData::homing) continue;
        if (item.moveState == DroppedItemData::recoiling) {
            show(self, item.itemType);
        } else if ((item.seen += period) > alone) {
            Heap& heap = heaps[std::lround(at.pos.x / cell) * 1'000'000 + std::lround(at.pos.y / cell)];
            heap.value += item.value;
            if (!heap.oldest || self.born < heap.oldest.born) heap.oldest = self;
            sheet.picture = {};
        }
    }
    for (auto& [place, heap] : heaps) {
        int type = ExpGem4;
        while (type > ExpGem1 && heap.value < SharedStaticTool::itemWorth(type)) type--;
        show(heap.oldest, type);
    }
}

/*
 * Rolls what a box gives by setting running sums of percentages against a roll of 1 to 100, so
 * that a chance of 0 never hits.
 */
#include "config/battle/box.hpp"

#include "foundation/listTexts.hpp"
#include "foundation/random.hpp"

namespace {
int percentRoll() { return generalRandom.below(100) + 1; }
}  // namespace

int rollDropstr(std::string_view text) {
    int roll = percentRoll();
    for (std::string_view item : split(text, ',')) {  // further parts of an item are ignored
        int id = number<int>(cut(item, ':'));
        // Each cut takes a part off item, so the id must be read first. With "7:30,8:70" a roll of
        // 30 gives 7; 31 leaves 1, which gives 8.
        if ((roll -= number<int>(cut(item, ':'))) <= 0) return id;
    }
    return 0;
}

std::vector<int> GetGoldBoxBoomItems(const sm_battleBox& box) {
    std::string_view prizes = box.extends, counts = cut(prizes, '|');
    std::vector<int> items(prizes.data() ? rollDropstr(counts) : 0);
    // Each place rolls anew, so items can repeat or be 0.
    for (int& item : items) item = rollDropstr(prizes);
    return items;
}

SkillBoxBoomResult GetSkillBoxBoomIds(const sm_battleBox& box) {
    int roll = percentRoll(), sum = 0;
    for (std::string_view item : split(box.extends, ',')) {
        auto parts = split(item, ':');
        if (parts.size() < 4) continue;
        sum += number<int>(parts[1]);
        if (roll > sum) continue;
        int least = number<int>(parts[2]), most = number<int>(parts[3]);
        // The upper bound is left out: 100 and 200 give 100 to 199. Equal bounds give that amount,
        // since max keeps the range at 1.
        return {number<int>(parts[0]), least + generalRandom.below(std::max(most - least, 1))};
    }
    return {};
}

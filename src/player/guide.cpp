/*
 * Turns the rows of the guide table into lists of steps, one list for each guide. A malformed key
 * or place throws BadData and so ends the whole load.
 */
#include "player/guide.hpp"

#include "config/store/store.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"

// Only an empty text gives the default. Half a place such as "12" throws, while "12,-30" gives x
// 12 and y -30.
static Point readPoint(std::string_view text, Point otherwise) {
    if (text.empty()) return otherwise;
    std::string_view rest = text;
    auto x = readNumber<float>(cut(rest, ',')), y = readNumber<float>(cut(rest, ','));
    if (!x || !y) throw BadData(join("this is no place in a guide: ", text));
    return {*x, *y};
}

Ordered<int, std::vector<sGuidInfo>> GetGuides() {
    Ordered<int, std::vector<sGuidInfo>> guides;
    for (auto& [key, row] : config().guide.entries()) {
        // The key "3-2" puts the row into guide 3. Its second number is only checked to be one:
        // the step comes from stepId, and the order from the table.
        std::string_view step = key;
        auto guide = readNumber<int>(cut(step, '-'));
        if (!guide || !readNumber<int>(cut(step, '-'))) throw BadData(join("this is no step of a guide: ", key));
        guides[*guide].push_back({
            .btnPath = row.btnPath.str(),
            .lightPath = row.lightPath.str(),
            .step = row.stepId,
            .arrOffsetPos = readPoint(row.arrOffsetPos, {0, 100}),
            .tipsOffsetPos = readPoint(row.tipsOffsetPos, {0, 400}),
            .tips = row.tips.str(),
            .arrAngle = row.arrAngle,
            .type = row.type,
            .guidParameter = row.guidParameter.str(),
            .forceSave = row.forceSave == 1,
            .notGoOn = row.notGoOn == 1,
            .delayTime = row.delayTime,
            .ignoreClickEvent = row.ignoreClickEvent == 1,
            .floatWindowType = row.floatWindowType,
        });
    }
    return guides;
}

// Pets that explore an area bring items for each full hour, for 10 to 18 hours at most, by the area's level.
#include <algorithm>

#include "config/store/store.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/text.hpp"
#include "foundation/serverClock.hpp"
#include "net/storeProxy.hpp"
#include "server/game/kit.hpp"

using namespace StoreProxy;

namespace {
Ins_ExploreArea& areaOf(Account& who, int id) {
    if (!who.isAreaUnlocked(id)) throw Refused{ErrCode::gate_GateNoUnlock};
    Ins_ExploreArea& open = who.store.exploreArea[id];
    // The id is set on each call, because rowOf finds the table row by it.
    open.areaId = id;
    return open;
}
// Follows the area's present level, so after an upgrade the same area leads to another row.
const sm_pet_area_level& rowOf(const Ins_ExploreArea& area) { return config().pet_area_level(area.areaId, area.level); }

// All checks come before the first change to the trip, so a refusal leaves the pets and times as
// they were. Success restarts the clock, and time that wasn't collected before is lost.
void dispatch(Account& who, int id, const std::vector<int>& pets) {
    Ins_ExploreArea& area = areaOf(who, id);
    const sm_pet_area_level& row = rowOf(area);
    if (int(pets.size()) > row.dispatchPetNum) throw Refused{ErrCode::err_illegal};
    for (int uid : pets) {
        // A pet listed twice would count twice in the yield, so duplicates are refused.
        if (!who.store.pet.has(uid) || std::ranges::count(pets, uid) > 1) throw Refused{ErrCode::user_store_NoItem};
        // The area itself is left out, so pets that are already here can be sent again.
        for (auto& [other, busy] : who.store.exploreArea)
            if (other != id && contains(busy.explorePetList, uid)) throw Refused{ErrCode::err_illegal};
    }
    area.explorePetList = pets;
    // The trip keeps its own copy of these numbers. An upgrade during the trip therefore doesn't
    // change its length or pace, though the items are read from the new level's row.
    area.output_num = row.output_num, area.output_ts = row.output_time;
    area.startTs = deviceNow();
    // Ten outputs of 3600 seconds end the trip after 36000 seconds.
    area.endTs = area.startTs + int64_t(row.output_num) * row.output_time;
}

void bringHome(Account& who, int id) {
    Ins_ExploreArea& area = areaOf(who, id);
    // Time after the end brings nothing more. After 9000 seconds at 3600 for each output, two
    // outputs are ready.
    int64_t away = std::min(deviceNow(), area.endTs) - area.startTs;
    // The check avoids a division by zero in an area where no trip has set the time yet.
    int times = area.output_ts ? int(away / area.output_ts) : 0;
    // The pets' shares add up, and a pet that no longer exists adds nothing. With a sum of 0 the
    // request is refused and the clock isn't touched.
    int percent = 0;
    for (int uid : area.explorePetList)
        if (const Ins_Pet* pet = who.store.pet.find(uid))
            percent += number<int>(config().pet_exploreoutput(pet->typeId, pet->qual).exploreOutput);
    if (times < 1 || !percent) throw Refused{ErrCode::tower_rewardNo};
    Items found = ParsItemContentStr(rowOf(area).reward_fixed);
    // Multiplied first and divided last, so that little is lost to rounding: 5 items, 3 outputs
    // and 150 percent give 2250 / 100 = 22. Dividing the percentage first would give 15.
    for (ItemVo& item : found) item.count = item.count * times * percent / 100;
    // Moves the end by the time that has passed, so the next trip is as long as this one: start 0,
    // end 36000 and now 9000 become start 9000 and end 45000. This must happen before the start is
    // overwritten. The unfinished part of an output is dropped.
    area.endTs += deviceNow() - area.startTs;
    area.startTs = deviceNow();
    give(who, found);
}
}  // namespace

void petAreaAnswers(Answers& answer) {
    // Without `pets` nobody is sent; the reply lists the pets that are there.
    answer(DispatchPet, [](Account& who, int id, const New<std::vector<int>>& pets) {
        if (pets) dispatch(who, id, *pets);
        return Dispatch_ret{areaOf(who, id).explorePetList};
    });
    answer(Pet_RemoveDispatchPet, [](Account& who, int id) { areaOf(who, id).explorePetList.clear(); });
    answer(Pet_ReceiveReward, bringHome);
    answer(Pet_AreaLevelUpgrade, [](Account& who, int id) {
        Ins_ExploreArea& area = areaOf(who, id);
        // The key joins area and level: area 3 at level 1 looks for "3-2". No row means that the
        // area is at its highest level, which is refused with the same error as a player level
        // that is too low.
        const sm_pet_area_level* next = config().pet_area_level.find(join(id, '-', area.level + 1));
        if (!next || who.baseInfo.level < next->unlockArea_userLv) throw Refused{ErrCode::user_levelnotenough_msg};
        payGold(who, next->unlockArea_gold);
        area.level++;
    });
}

/*
 * Lists the sections that a reply can carry and finds, while compiling, where each one lies within
 * Player. `placeInPlayer` matches a field of `Sections` by name and wrapped type, and `places`
 * keeps the offsets in the order of declaration. A section that can't be placed, or that differs
 * from the list `sections`, stops the build.
 */
#pragma once
// The sections of the player's record that replies can bring. Only what reads or writes them includes this: it compiles
// slowly.
#include "net/command.hpp"

namespace commandDetail {
// The type inside `New` must be exactly that of the member in Player, or the section isn't found.
struct Sections {
    using Ids = std::vector<int>;
    using Counts = Ordered<int, int>;
    RECORD(Sections);
    FIELD(New<Info_UserBase>, baseInfo);
    FIELD(New<int>, gold);
    FIELD(New<int>, cash);
    FIELD(New<int>, tili);
    FIELD(New<int64_t>, tili_ts);
    FIELD(New<int>, xp);
    FIELD(New<int>, maxXp);
    FIELD(New<int>, level);
    FIELD(New<int>, accumulateYuanBao);
    FIELD(New<Info_Store>, store);
    FIELD(New<Counts>, items);
    FIELD(New<Info_Heros>, heros);
    FIELD(New<Info_Task>, task);
    FIELD(New<Info_Gates>, gates);
    FIELD(New<int>, fightSweepNum);
    FIELD(New<int64_t>, fightSweepTs);
    FIELD(New<int>, evolveMaxId_left);
    FIELD(New<int>, evolveMaxId_right);
    FIELD(New<Info_PrivateState>, privateState);
    FIELD(New<int>, redTip_Mail);
    FIELD(New<Ids>, worldBoss_received);
    FIELD(New<int64_t>, onlineGiftts);
    FIELD(New<Ids>, onlineGiftIDs);
    FIELD(New<Ids>, funUnlockRecord);
    FIELD(New<Ids>, funUnlockRecord_2);
    FIELD(New<Ids>, funUnlockRecord_3);
    FIELD(New<Ids>, skillUnlockRecord);
    FIELD(New<int>, firstRechargeUI_OpenTip);
};

// The offset of a section within Player, in bytes.
constexpr long placeInPlayer(const Field& news) {
    for (const Field& section : membersOf<Player>) {
        if (section.name == news.name && section.type == news.type->element) return section.offset;
        if (section.type->kind != Kind::record) continue;
        // Searches one level deep, in records that are direct members of Player. A record at
        // offset 64 with the member at 8 gives 72. The first match wins.
        for (const Field& member : *section.type->members)
            if (member.name == news.name && member.type == news.type->element) return section.offset + member.offset;
    }
    // Reached while `places` is computed, this is a compile error, not an exception at run time.
    throw "the player's record has no such section";
}
inline constexpr auto places = [] {
    std::array<long, membersOf<Sections>.count> all{};
    for (size_t i = 0; i < all.size(); i++) all[i] = placeInPlayer(membersOf<Sections>.first[i]);
    return all;
}();
// Names are compared in order and to the end, so a missing, additional or swapped section fails
// here.
static_assert(std::ranges::equal(sections, membersOf<Sections>, {}, {}, &Field::name));
}  // namespace commandDetail

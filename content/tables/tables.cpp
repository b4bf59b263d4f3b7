#include "content/tables/tables.hpp"

#include <deque>
#include <functional>

#include "config/store/msgpack.hpp"

using Subject = void(GameConfigData&);
Subject lances, lightning, cones, passives;
Subject rebounding, bricks, slashes, cloudSwords, chains;
Subject bombs, fireworks, auras, stars;
Subject wheels, flyingSwords, sandStorms, staffs;
Subject buffs, drops, equipment, fightLevels, gates, gems, growth, guides, heroes, monsters, stories, system;
Subject activities, economyItems, lotteries, ranks, shops, tasks;
Subject pets;

void designTables(GameConfigData& all) {
    // Passives name the active skills before them, guides a skill, shops, activities, tasks and ranks the gates.
    for (Subject* fill : {lances, lightning, cones, rebounding, bricks, slashes, cloudSwords, chains, bombs, fireworks, auras, stars,
                          wheels, flyingSwords, sandStorms, staffs, passives, buffs, monsters, gates, fightLevels, drops, stories, heroes,
                          equipment, gems, pets, growth, system, guides, economyItems, shops, activities, lotteries, tasks, ranks})
        fill(all);
    // The version changes with the content and with nothing else: a new one ends an interrupted fight.
    all.ver = text(std::hash<std::string>{}(pack(all)) >> 1);
}

Text inWords(int number) {
    constexpr Text words[] = {"零", "一", "两", "三", "四", "五", "六", "七", "八", "九", "十"};
    return number >= 0 && number < int(std::size(words)) ? words[number] : text(number);
}

Text keep(std::string words) {
    static std::deque<std::string> kept;
    return Text(std::string_view(kept.emplace_back(std::move(words))));
}

// The floor: a few tiles that move along with the hero, so that it seems endless where the map is open.
#include <cmath>

#include "battle/entities/roles.hpp"
#include "battle/places.hpp"
#include "battle/templates.hpp"

namespace {
struct MapData {  // a tile; its cell counts from the one that the hero stands in
    int column = 0, row = 0;
};
struct MapElementEntityData {  // a decoration
    int type = 1;
};
struct Cell {
    int x = 0, y = 0;
    bool operator==(const Cell&) const = default;
};

// Indexed by the map type, so the rows must keep the order of the types and reach up to HighStrip.
constexpr struct {
    float width, height;
} tileSizes[] = {{10.24f, 10.24f}, {10.24f, 10.24f}, {10.52f, 13}, {14.3f, 14.4f}, {10.24f, 20.48f}, {10.24f, 30.72f}};

// The conversion cuts towards zero, so cell 0 is twice as wide as the others: with a width of
// 10.24 it covers everything between -10.24 and 10.24.
Cell heroCell() { return {int(fight.self().pos.x / fight.map.width), int(fight.self().pos.y / fight.map.height)}; }

Vec3 tilePlace(const MapData& tile, Cell around) {
    return {fight.map.width * float(around.x + tile.column), fight.map.height * float(around.y + tile.row), 0};
}

void layTiles(World& world) {
    // Two tiles on either side make five in an endless direction, 25 if both are endless. A closed
    // direction has a single one.
    int across = fight.map.endlessAcross() ? 2 : 0, up = fight.map.endlessUpwards() ? 2 : 0;
    const Prefab& tile = templates.numbered("Map", fight.map.mapRes);
    for (int column = -across; column <= across; column++)
        for (int row = -up; row <= up; row++)
            world.later().copy(tile, MapData{column, row}, Transform{.pos = tilePlace({column, row}, {})});
}

void scatter(Transform& at) {
    Vec3 place = somewhereAround(fight.self().pos, 6, 25);
    standAt(at, place.x, place.y);
}
}  // namespace

void MapCreateSystem(World& world, float) {
    for (const EcsMapInfo& wanted : world.requests<EcsMapInfo>().take()) {
        bool duel = mode(E_FightModel::PvP);
        // The thousands give the type: 3012 is type 3. Anything out of range counts as an open
        // field, while mapRes itself still picks the picture.
        int type = wanted.mapRes / 1000;
        if (type < OpenField || type > HighStrip) type = OpenField;
        if (duel) type = ClosedArena;
        // Has to be set before layTiles, which reads the tile size and the endless directions from
        // it.
        fight.map = {tileSizes[type].width, tileSizes[type].height, type, wanted.mapRes};
        if (duel) {  // two halls, each seen as a whole
            const Prefab& hall = templates.numbered("Map", wanted.mapRes);
            for (Vec3 middle : {Vec3{}, opponentsGround})
                world.later().copy(hall, Transform{.pos = middle, .scale = 1.25f});
            continue;
        }
        if (mode(E_FightModel::MainPlot) || mode(E_FightModel::MainChallenge)) {
            auto& drops = world.requests<DroppedItemDataRequest>();
            if (wanted.hasGoldBox) drops.push({.pos = {0, 3, 0}, .type = GoldBox});
            for (int i = 0; wanted.hasSpreadCash && i < 20; i++)
                drops.push({.pos = somewhereAround({}, 2, 4), .type = ExpGem1});
        }
        layTiles(world);
        // Each entry holds the number of an element in x and how many copies of it in y.
        for (int k = 1; type == OpenField && k <= 6; k++)
            for (int i = 0; i < wanted.mapDecorations[k].y; i++) {
                Transform at;
                scatter(at);
                world.later().copy(templates.numbered("Element", wanted.mapDecorations[k].x), MapElementEntityData{},
                                   at);
            }
    }
}

void MapUpdateSystem(World& world, float dt) {
    if ((fight.groundCheck -= dt) > 0 || dt == 0) return;
    fight.groundCheck = 1;
    // In a closed direction the cell stays 0, so the tiles do not move there. With the hero in
    // cell 3 of an endless one, columns -2 to 2 lie in cells 1 to 5.
    Cell here = heroCell(), along{fight.map.endlessAcross() ? here.x : 0, fight.map.endlessUpwards() ? here.y : 0};
    for (auto [self, at, tile] : world.each<Transform, MapData>()) at.pos = tilePlace(tile, along);

    // Decorations stay until the hero is four cells from where they were last scattered, in either
    // direction. Then all of them are placed anew around him, which reuses the same entities
    // however far he walks.
    if (std::abs(here.x - fight.scatteredX) < 4 && std::abs(here.y - fight.scatteredY) < 4) return;
    fight.scatteredX = here.x, fight.scatteredY = here.y;
    for (auto [self, at, decoration] : world.each<Transform, MapElementEntityData>()) scatter(at);
}

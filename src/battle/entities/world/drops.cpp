// What monsters leave behind, and how it comes to the hero.
#include "battle/entities/world/pickups.hpp"
#include "battle/places.hpp"
#include "battle/report.hpp"
#include "battle/tables.hpp"
#include "battle/templates.hpp"
#include "engine/draw/sheet.hpp"
#include "foundation/random.hpp"

// Without `equipment` each number in a slot is a type of pickup, even above 1000.
void dropLoot(World& world, const MonsterData& monster, bool equipment) {
    Vec3 at = world.find<Transform>(monster.monsterEntity)->pos;
    auto& drops = world.requests<DroppedItemDataRequest>();
    // A single DropId replaces the whole list of slots.
    if (monster.DropId) return drops.push({.pos = at, .type = monster.DropId});
    // The range grows with the slot so that a rich drop spreads out. Slot 1 gets 0.2, slot 2 gets
    // 2.4 and slot 20 gets 6, while a bag in slot 5 gets 1. throwOut takes a random part of it.
    for (int slot = 1; slot <= 20; slot++) {
        int id = monster.DropIds.ids[slot - 1];
        if (id <= 0) continue;
        if (id >= 1000 && equipment)
            drops.push({.pos = at, .type = WeaponBag, .nearRandomRange = 0.2f * float(slot), .id = id});
        else
            drops.push({.pos = at, .type = id, .nearRandomRange = (slot == 1 ? 0 : 2) + 0.2f * float(slot)});
    }
}

namespace {
constexpr struct {
    eDroppedItemType type;
    std::string_view look;
} looks[] = {
    {Gold1, "Gold1Entity"},           {Gold2, "Gold2Entity"},     {Gold3, "Gold3Entity"},
    {ExpGem1, "ExpGem1Entity"},       {ExpGem2, "ExpGem2Entity"}, {ExpGem3, "ExpGem3Entity"},
    {ExpGem4, "ExpGem4Entity"},       {Magnet, "MagnetEntity"},   {Bomb, "BombEntity"},
    {ChickenLeg, "ChickenLegEntity"}, {GoldBox, "GoldBoxEntity"}, {SkillBox, "SkillBoxEntity"},
    {BlueprintBag, "TuZhiEntity"},
};
std::string_view lookOf(int type) {
    for (auto& row : looks)
        if (row.type == type) return row.look;
    // An empty name means that the type has no look, and DroppedItemCreateSystem then skips the
    // drop.
    return isEquipmentBag(type) ? "EquipBoxPrefab" : "";
}

// Builds the curve that DroppedItemAnimationSystem follows. Its control point lies 2 above the
// middle of the way, which makes the arc. End and control point both pass through GetSceenInPos.
DroppedItemAnimationData throwOut(const DroppedItemDataRequest& drop) {
    Vec3 direction = anyDirection();
    Vec3 end = GetSceenInPos(drop.pos + direction * (drop.nearRandomRange * battleRandom.fraction()), 0);
    Vec3 top = GetSceenInPos((drop.pos + end) * 0.5f + Vec3{0, 2, 0}, 0);
    return {0, drop.pos, top, end};
}
}  // namespace

// Only main gates pay gold, equipment and blueprints, and the tower gives no experience.
static bool counts(int type) {
    if (mode(E_FightModel::MainPlot)) return true;
    // Relies on the enum keeping the gems and the magnet in one run from ExpGem1 to Magnet.
    if (type >= ExpGem1 && type <= Magnet) return !mode(E_FightModel::Tower);
    return type == Bomb || type == ChickenLeg || type == SkillBox;
}

void DroppedItemCreateSystem(World& world, float) {
    // Taken before the mode is looked at, so that requests made in a duel are discarded and do not
    // pile up.
    auto drops = world.requests<DroppedItemDataRequest>().take();
    if (mode(E_FightModel::PvP)) return;
    for (const DroppedItemDataRequest& drop : drops) {
        std::string_view look = lookOf(drop.type);
        if (look.empty() || !counts(drop.type)) continue;
        bool bag = isEquipmentBag(drop.type);
        DroppedItemData item{.itemType = eDroppedItemType(drop.type)};
        // For a bag the value is the id of its content, not an amount, and take() reads it back as
        // such.
        item.value = bag ? drop.id : IsBox(drop.type) ? 1 : SharedStaticTool::itemWorth(drop.type);
        Entity made = world.later().copy(templates[look], item);
        if (bag || drop.type == GoldBox || drop.type == SkillBox)
            world.later().add(made, SceenTipData{drop.type == SkillBox});
        // Only types from Magnet upwards in the enum are thrown. Those before it appear at the
        // place of the drop.
        if (drop.type >= Magnet) world.later().add(made, throwOut(drop));
        playSound(world, {item.itemType, SkillNone, DropItem});
        world.later().add(made, Transform{.pos = GetSceenInPos(drop.pos, battleRandom.fraction() * 0.05f)});
    }
}

// Lays a gate's pickups around the hero at intervals. At the world boss they are his only source of experience.
void WorldBossGemSpawnerSystem(World& world, float dt) {
    for (auto [self, event] : world.each<EcsGateEvent>()) {
        // The interval starts to run only when waitTime is used up, because the second test is not
        // reached before. The check of dt comes last and keeps a paused step from laying anything.
        if ((event.waitTime -= dt) > 0 || (event.createTime -= dt) > 0 || dt == 0) continue;
        event.createTime = event.Args[2];
        // Without an interval the event ends here, but the loop below still lays its pickups this
        // one time.
        if (event.createTime <= 0) world.later().destroy(self);  // once
        // Each pair is a count followed by a type: Args[3] = 5 and Args[4] = ExpGem1 lay five
        // small gems. A count of zero lays none.
        for (int pair : {3, 5, 7})
            for (int left = int(event.Args[pair]); left > 0; left--)
                world.requests<DroppedItemDataRequest>().push(
                    {.pos = somewhereAround(fight.self().pos, 1, 6), .type = int(event.Args[pair + 1])});
    }
}

void DroppedItemAnimationSystem(World& world, float dt) {
    for (auto [self, at, item, flight] : world.each<Transform, DroppedItemData, DroppedItemAnimationData>()) {
        // Time runs doubled, so a flight lasts half a second. The position is a quadratic curve:
        // at t = 0.5 the start, control and end points weigh 0.25, 0.5 and 0.25.
        float t = flight.aniTime += 2 * dt;
        if (t >= 1)
            world.later().remove<DroppedItemAnimationData>(self);
        else if (dt > 0)
            at.pos =
                flight.startPos * ((1 - t) * (1 - t)) + flight.controlPos * (2 * t * (1 - t)) + flight.endPos * (t * t);
    }
}

namespace {
void take(World& world, Entity self, const DroppedItemData& item) {
    world.later().destroy(self);
    int type = item.itemType;
    if (isGold(type)) return report(world, {.type = EventGold, .val = item.value});
    if (isGem(type)) {
        playSound(world, {item.itemType, SkillNone, PutupItem});
        return report(world, {.type = EventExp, .val = item.value});
    }
    if (type == Magnet || type == Bomb) playSound(world, {item.itemType, SkillNone, PlaySkill});
    // A magnet ends here without a report, whereas a bomb goes on and is reported as well.
    if (type == Magnet) return world.requests<MagnetPickupData>().push({});
    if (type == Bomb) world.requests<BombItemData>().push({});
    // A weapon bag is reported under the id that its value carries, anything else under its type.
    report(world, {.type = EventGetItem, .val = item.value, .id = type == WeaponBag ? item.value : type, .num = 1});
}
}  // namespace

// Near the hero a pickup first backs away, then comes.
void DroppedItemPickupSystem(World& world, float dt) {
    if (dt == 0) return;
    constexpr float taken = 0.4f, share = 0.8f;
    const sPlayerAttribute& hero = fight.self();
    for (auto [self, at, item] : world.each<Transform, DroppedItemData>()) {
        Vec3 way = hero.pos - at.pos;
        // Types after ExpGem4 are measured by defaultCollectRadius, so a change to collectRadius
        // alone affects only gold and gems.
        float away = length(way),
              reach = (item.itemType > ExpGem4 ? hero.defaultCollectRadius : hero.collectRadius) * share;
        // Tested before the states, so a pickup that the hero walks over is taken even while it
        // lies or recoils. It also keeps `way` from being zero where it is normalized below.
        if (away < taken) {
            take(world, self, item);
        } else if (item.moveState == DroppedItemData::lying) {
            if (away < reach || item.useMagnet) item.moveState = DroppedItemData::recoiling;
        } else if (item.moveState == DroppedItemData::homing) {
            // The hero's own movement is added, or pickups would never reach a quick hero.
            at.pos += way * std::min(1.0f, dt * item.moveSpeed) + hero.way;
            // Full size from a distance of 2, shrinking to 0.6 at 1.2 and nearer.
            at.scale = std::clamp(away / 2, 0.6f, 1.0f);  // many at once would cover the hero
        } else {
            // The sign sinks by 3 a second, and while it is negative the step leads away from the
            // hero. The step that reaches -1 switches to homing and sets the sign to 1, so it
            // already leads towards him.
            item.moveSign -= 3 * dt;
            if (item.moveSign <= -1) {
                item.moveState = DroppedItemData::homing;
                if (Sheet* look = world.find<Sheet>(self)) look->depth = -0.2f;  // above the crowd
                item.moveSign = 1;
            }
            at.pos += normalized(way) * (item.moveSign * item.moveSpeed * dt);
        }
    }
}

void MagnetPickupSystem(World& world, float) {
    if (world.requests<MagnetPickupData>().take().empty()) return;
    // Marks only what lies there now, and several magnets in one step act as one. The mark stays,
    // and DroppedItemPickupSystem then starts the pickup at any distance.
    for (auto [self, item] : world.each<DroppedItemData>()) item.useMagnet |= item.itemType <= ExpGem4;
}

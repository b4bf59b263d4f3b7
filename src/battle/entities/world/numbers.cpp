// Damage and healing as floating numbers.
#include <algorithm>
#include <cmath>

#include "battle/fight.hpp"
#include "engine/core/contains.hpp"
#include "engine/core/join.hpp"
#include "engine/draw/sheet.hpp"

namespace {
struct MonoDamageText {
    enum : int { grows, shrinks, done } scaleState = grows;
    float seconds = 0;
    Vec3 speed;
    DamageTextDataRequest sum{};  // of the hits that it shows
};
constexpr float usual = 1.5f, most = 2;  // scales

bool heals(const DamageTextDataRequest& number) { return number.type == AddHP; }
bool isOfHero(const DamageTextDataRequest& number) { return number.damage < 0 || heals(number); }

Label labelOf(const DamageTextDataRequest& number) {
    struct Look {
        float size;
        Color top, bottom;
    };
    // By eDamageType: white hits, green healing, orange heavy hits, golden holy strikes, violet instant kills.
    static constexpr Look looks[] = {{36, {255, 255, 255}, {255, 232, 170}},
                                     {40, {214, 255, 160}, {70, 200, 60}},
                                     {42, {255, 214, 120}, {255, 120, 40}},
                                     {50, {255, 250, 190}, {255, 190, 30}},
                                     {54, {255, 190, 255}, {190, 70, 255}}};
    static constexpr Look wound{40, {255, 170, 140}, {230, 40, 30}};  // only what heroes lose has a minus
    const Look& look = number.damage < 0 ? wound : looks[size_t(number.type) < std::size(looks) ? number.type : Common];
    // Both halves of a duel show their heroes smaller.
    Label label{.size = look.size * (mode(E_FightModel::PvP) ? 0.65f : 1), .top = look.top, .bottom = look.bottom};
    std::string words = number.type == AddHP ? join('+', number.damage) : join(number.damage);
    words.copy(label.words, sizeof label.words - 1);
    return label;
}

// By this factor in a sixtieth of a second.
void scale(Transform& at, float factor, float dt) { at.scale *= std::pow(factor, 60 * dt); }

// Flies away from the hero in an arc, and shrinks.
void fall(Transform& at, MonoDamageText& number, float dt) {
    at.pos += (number.speed + Vec3{0, -10 * number.seconds, 0}) * dt;
    scale(at, 0.98f, dt);
    if (number.seconds >= 0.65f) number.scaleState = number.done;
}
void pop(Transform& at, MonoDamageText& number, float dt) {
    if (number.scaleState == number.grows) {
        scale(at, heals(number.sum) ? 1.008f : 1.02f, dt);
        at.pos.y += 3 * dt;
        if (at.scale >= most) number.scaleState = heals(number.sum) ? number.done : number.shrinks;
    } else {
        scale(at, 0.97f, dt);
        at.pos.y -= 2 * dt;
        if (at.scale <= usual) number.scaleState = number.done;
    }
}
}  // namespace

// Hundreds of ordinary numbers would cover a crowd: each is smaller the more others tell as much or more. It is itself
// among those in the world, or the fresh ones.
static Label labelAmong(World& world, const std::vector<DamageTextDataRequest>& fresh,
                        const DamageTextDataRequest& number) {
    Label label = labelOf(number);
    if (number.type != Common || number.damage < 0 || mode(E_FightModel::PvP)) return label;
    auto tells = [&](const DamageTextDataRequest& other) { return other.damage >= number.damage; };
    auto others = std::ranges::count_if(fresh, tells) - 1;
    for (auto [self, shown] : world.each<MonoDamageText>()) others += tells(shown.sum);
    label.size *= std::max(1 - 0.02f * float(others), 0.6f);
    return label;
}

// Numbers are wider than high, and those of heavy hits are larger.
static bool samePlace(const DamageTextDataRequest& first, const DamageTextDataRequest& more) {
    if (isOfHero(first) != isOfHero(more) || heals(first) != heals(more)) return false;
    Vec3 from = more.pos - first.pos;
    return std::hypot(from.x, 2 * from.y) < (std::max(first.type, more.type) > AddHP ? 1.4f : 1);
}

// Numbers must not hide the hero: beside him only heavy hits get one, further out. False when it gets none.
static bool keepOffHero(DamageTextDataRequest& number) {
    constexpr float room = 2;
    Vec3 hero = fight.self().pos, away = number.pos - hero;
    if (length(away) >= room) return true;
    number.pos = hero + normalized(away) * room;
    return number.type != Common;
}

// Each place has one number. For a moment further hits are added to it; later, or when a heavier one comes, it makes
// room for a fresh one.
static void merge(World& world, std::vector<DamageTextDataRequest>& fresh, const DamageTextDataRequest& number) {
    for (auto [self, at, shown, label] : world.each<Transform, MonoDamageText, Label>()) {
        DamageTextDataRequest flying = shown.sum;
        flying.pos = at.pos;
        if (shown.scaleState == shown.done || !(samePlace(shown.sum, number) || samePlace(flying, number))) continue;
        if (shown.seconds > 0.25f || number.type > shown.sum.type) {
            shown.scaleState = shown.done;
            continue;
        }
        shown.sum.damage += number.damage;
        label = labelAmong(world, {}, shown.sum);
        return;
    }
    auto* same = itemThat(fresh, [&](auto& other) { return samePlace(other, number); });
    if (!same)
        fresh.push_back(number);
    else if (number.type > same->type)
        *same = number;
    else
        same->damage += number.damage;
}

void DamageTextSystem(World& world, float dt) {
    std::vector<DamageTextDataRequest> fresh;
    for (DamageTextDataRequest number : world.requests<DamageTextDataRequest>().take())
        if (isOfHero(number) || keepOffHero(number)) merge(world, fresh, number);
    for (const DamageTextDataRequest& number : fresh) {
        Vec3 speed = directionOf(80) * 4;
        if (number.pos.x <= fight.self().pos.x) speed.x = -speed.x;
        float above = isOfHero(number) ? 1.2f : 0;  // over their heads
        world.later().make(MonoDamageText{.speed = speed, .sum = number}, labelAmong(world, fresh, number),
                           Transform{.pos = {number.pos.x, number.pos.y + above, -1}, .scale = usual});
    }
    if (dt == 0) return;
    for (auto [self, at, number] : world.each<Transform, MonoDamageText>()) {
        if (number.scaleState == number.done) {
            world.later().destroy(self);
            continue;
        }
        number.seconds += dt;
        if (number.sum.type == Common)
            fall(at, number, dt);
        else
            pop(at, number, dt);
    }
}

// Damage and healing as floating numbers.
#include <algorithm>
#include <cstring>

#include "battle/fight.hpp"
#include "engine/core/join.hpp"
#include "engine/draw/sheet.hpp"

namespace {
struct MonoDamageText {
    int scaleState = 0;  // 0 grows, 1 shrinks, 2 is done
    float seconds = 0;
    Vec3 speed;
    DamageTextDataRequest sum{};  // of the hits that it shows
};
constexpr float shown = 1.5f, most = 2, settled = 1.5f;

Label labelOf(const DamageTextDataRequest& number) {
    struct Look {
        float size;
        Color top, bottom;
    };
    static constexpr Look looks[] = {{36, {255, 255, 255}, {255, 232, 170}},
                                     {40, {214, 255, 160}, {70, 200, 60}},
                                     {42, {255, 214, 120}, {255, 120, 40}},
                                     {50, {255, 250, 190}, {255, 190, 30}},
                                     {54, {255, 190, 255}, {190, 70, 255}}};
    static constexpr Look wound{40, {255, 170, 140}, {230, 40, 30}};  // only the hero's come with a minus
    const Look& look = number.damage < 0 ? wound : looks[size_t(number.type) < std::size(looks) ? number.type : Common];
    // Both halves of a duel show their heroes smaller.
    Label label{.size = look.size * (mode(E_FightModel::PvP) ? 0.65f : 1), .top = look.top, .bottom = look.bottom};
    std::string words = number.type == AddHP ? join('+', number.damage) : join(number.damage);
    words.copy(label.words, sizeof label.words - 1);
    return label;
}

// Flies away from the hero in an arc, and shrinks.
void fall(Transform& at, MonoDamageText& number, Label& label, float dt) {
    at.pos += (number.speed + Vec3{0, -10 * number.seconds, 0}) * dt;
    at.scale *= 0.98f;
    label.top.a = label.bottom.a = uint8_t(255 * std::clamp(4 * (0.65f - number.seconds), 0.0f, 1.0f));
    if (number.seconds >= 0.65f) number.scaleState = 2;
}
void pop(Transform& at, MonoDamageText& number, float dt) {
    bool heals = number.sum.type == AddHP;
    if (number.scaleState == 0) {
        at.scale *= heals ? 1.008f : 1.02f;
        at.pos.y += 3 * dt;
        if (at.scale >= most) number.scaleState = heals ? 2 : 1;
    } else {
        at.scale *= 0.97f;
        at.pos.y -= 2 * dt;
        if (at.scale <= settled) number.scaleState = 2;
    }
}
}  // namespace

// Hits at the same place share one number for a moment. Heavy hits have larger numbers, which need more room.
static bool samePlace(const DamageTextDataRequest& first, const DamageTextDataRequest& more) {
    return first.type == more.type && distance(first.pos, more.pos) < (first.type == Common ? 0.3f : 1.2f);
}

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

static bool joined(World& world, const DamageTextDataRequest& number) {
    for (auto [self, shown, label] : world.each<MonoDamageText, Label>()) {
        if (shown.seconds > 0.25f || !samePlace(shown.sum, number)) continue;
        shown.sum.damage += number.damage;
        label = labelAmong(world, {}, shown.sum);
        return true;
    }
    return false;
}

void DamageTextSystem(World& world, float dt) {
    std::vector<DamageTextDataRequest> numbers;
    for (DamageTextDataRequest number : world.requests<DamageTextDataRequest>().take()) {
        if (number.type != AddHP && number.damage > 0) {
            // Numbers must not hide the hero. Beside him only heavy hits get one, which is moved outwards.
            constexpr float room = 2;
            Vec3 away = number.pos - fight.self().pos;
            if (length(away) < room) {
                if (number.type == Common) continue;
                number.pos = fight.self().pos + normalized(away) * room;
            }
            if (joined(world, number)) continue;
            auto same = std::ranges::find_if(numbers, [&](auto& other) { return samePlace(other, number); });
            if (same != numbers.end()) {
                same->damage += number.damage;
                continue;
            }
        }
        numbers.push_back(number);
    }
    for (const DamageTextDataRequest& number : numbers) {
        Vec3 speed = directionOf(80) * 4;
        if (number.pos.x <= fight.self().pos.x) speed.x = -speed.x;
        float above = number.damage < 0 || number.type == AddHP ? 1.2f : 0;  // the heroes' own stand over their heads
        world.later().make(MonoDamageText{.speed = speed, .sum = number}, labelAmong(world, numbers, number),
                           Transform{.pos = {number.pos.x, number.pos.y + above, -1}, .scale = shown});
    }
    if (dt == 0) return;
    for (auto [self, at, number, label] : world.each<Transform, MonoDamageText, Label>()) {
        if (number.scaleState == 2) {
            world.later().destroy(self);
            continue;
        }
        number.seconds += dt;
        if (number.sum.type == Common)
            fall(at, number, label, dt);
        else
            pop(at, number, dt);
    }
}

// The short sounds of windows and fights. Those with a melody are in music.cpp.
#include "content/sounds/sounds.hpp"

#include <cmath>

#include "content/sounds/synth.hpp"
#include "engine/core/join.hpp"

namespace {
// The five-tone scale that all sounds and pieces share: step 0 is a D, every fifth step an octave.
float pitch(int step) {
    constexpr int halves[] = {0, 2, 4, 7, 9};
    int octave = step >= 0 ? step / 5 : -((4 - step) / 5);
    return 293.66f * std::pow(2.0f, octave + halves[step - octave * 5] / 12.0f);
}

Wave bell(float pitch, float length) {
    Wave wave = tone({.pitch = pitch, .length = length, .attack = 0.002f, .fade = 5 / length, .overtones = 0.15f});
    add(wave, tone({.pitch = pitch * 2.76f, .length = length * 0.6f, .attack = 0.001f, .fade = 12 / length}), 0, 0.25f);
    return wave;
}

// One after the other.
Wave run(std::initializer_list<int> steps, float each, float length) {
    Wave wave;
    float at = 0;
    for (int step : steps) add(wave, bell(pitch(step), length), at), at += each;
    return wave;
}

Wave gong(float pitch, float length) {
    Wave wave;
    for (auto [part, loud] :
         {std::pair{1.0f, 1.0f}, {1.48f, 0.7f}, {2.03f, 0.6f}, {2.71f, 0.4f}, {3.62f, 0.3f}, {5.11f, 0.15f}})
        add(wave,
            tone({.pitch = pitch * part,
                  .length = length,
                  .attack = 0.01f + 0.03f * part,
                  .fade = part * 3 / length,
                  .overtones = 0}),
            0, loud);
    return wave;
}

Wave clang(float pitch, float length) {
    Wave wave;
    for (float part : {1.0f, 1.47f, 2.09f})
        add(wave, tone({.pitch = pitch * part, .length = length, .attack = 0.001f, .fade = 4 * part / length}), 0,
            1 / part);
    return wave;
}

Wave horn(float pitch, float length) {
    Wave wave;
    for (float beside : {1.0f, 1.006f})  // two players
        add(wave,
            tone({.pitch = pitch * beside, .length = length, .attack = 0.12f, .fade = 0.25f, .overtones = 0.85f}));
    return wave;
}

Wave both(Wave wave, const Wave& other, float at = 0, float volume = 1) {
    add(wave, other, at, volume);
    return wave;
}
}  // namespace

void makeSounds(const std::filesystem::path& folder) {
    auto make = [&](std::string_view name, float volume, Wave wave) {
        save(folder / join(name, ".wav"), std::move(wave), volume);
    };
    // A bomb clears the field as the boss comes: two calls of a horn go on after it. A phone can't play the bass alone.
    Wave boss = both(gong(147, 1.6f), horn(220, 0.6f), 0.1f, 1.6f);
    add(boss, horn(294, 2.1f), 0.6f, 2);
    Wave chest = rush(0.35f, 300, 1800, 0.2f, 3);
    add(chest, run({5, 8, 10, 13}, 0.06f, 0.8f), 0.25f);

    // Windows.
    make("DianJiTongYong", 0.5f, both(drum(420, 0.09f, 0.2f), bell(880, 0.06f), 0, 0.3f));  // any button
    make("ChouJiangXuanZhuan", 0.3f, drum(700, 0.05f, 0.5f));                      // a slot of a lottery passes
    make("kaibaoxiang", 0.55f, hall(chest, 0.4f));                                 // a chest opens
    make("huodeyuanbao", 0.45f, hall(run({12, 15, 13, 16}, 0.05f, 0.35f), 0.3f));  // ingots
    make("jiesuo", 0.55f, hall(both(drum(300, 0.12f, 0.8f), run({5, 10}, 0.12f, 0.8f), 0.1f), 0.4f));  // unlocked
    make("dengjitisheng", 0.55f, hall(run({0, 3, 5, 8, 10}, 0.1f, 0.9f), 0.5f));  // the player's level
    auto rise = [](std::initializer_list<int> steps) { return hall(run(steps, 0.07f, 0.7f), 0.4f); };
    make("shengji", 0.55f, rise({3, 5, 7, 10}));  // the hero's, in a fight: one of three endings
    make("shengji-2", 0.55f, rise({3, 5, 7, 8, 12}));
    make("shengji-3", 0.55f, rise({3, 5, 7, 13, 10}));
    make("BossChuChang", 0.85f, hall(boss, 0.6f));  // a boss comes

    // Fights: frequent sounds are quiet, and vary in pitch. What has notes is in the key of the music.
    for (int take : {1, 2, 3}) {
        float up = 0.7f + 0.15f * float(take);
        std::string end = take > 1 ? join('-', take) : "";
        make("Hit" + end, 0.47f, both(drum(300 * up, 0.12f, 0.9f), rush(0.1f, 2600 * up, 900, 0.001f, 25), 0, 0.8f));
        make("HitBlade" + end, 0.38f,
             both(rush(0.1f, 3800 * up, 2000, 0.001f, 28), clang(pitch(10 + take), 0.14f), 0, 0.5f));
        make("HitFire" + end, 0.53f,
             both(rush(0.24f, 1900 * up, 600, 0.003f, 12), drum(180 * up, 0.12f, 0.4f), 0, 0.4f));
        make("HitBlast" + end, 0.48f,
             both(rush(0.3f, 2600 * up, 350, 0.001f, 11), drum(130 * up, 0.2f, 0.9f), 0, 0.6f));
        make("HitIce" + end, 0.43f,
             both(rush(0.1f, 4200 * up, 2500, 0.001f, 25), run({12 + take, 14 + take}, 0.03f, 0.22f), 0, 0.5f));
        make("HitThunder" + end, 0.46f,
             both(rush(0.25f, 3400 * up, 500, 0.001f, 13), drum(120 * up, 0.16f, 0.8f), 0, 0.4f));

        make("CastBlade" + end, 0.15f, rush(0.26f, 1200 * up, 4200 * up, 0.05f, 18));
        make("CastMetal" + end, 0.2f, both(clang(pitch(8 + take), 0.3f), rush(0.2f, 2500, 4500, 0.05f, 10), 0, 0.5f));
        make("CastHeavy" + end, 0.18f,
             both(rush(0.26f, 600 * up, 1500 * up, 0.1f, 8), drum(200 * up, 0.15f), 0.1f, 0.2f));
        make("CastWind" + end, 0.15f, rush(0.4f, 500 * up, 1600 * up, 0.15f, 5));
        make("CastFire" + end, 0.18f, rush(0.35f, 600 * up, 1700 * up, 0.03f, 8));
        make("CastFuse" + end, 0.15f,
             both(rush(0.36f, 2800 * up, 3800 * up, 0.02f, 12),
                  tone({.pitch = 900 * up, .to = 2100 * up, .length = 0.36f, .attack = 0.08f, .fade = 8}), 0, 0.4f));
        make("CastIce" + end, 0.15f, run({17 + take, 15 + take, 19 + take}, 0.03f, 0.25f));
        make("CastThunder" + end, 0.18f, rush(0.2f, 3600 * up, 1300 * up, 0.001f, 14));

        make("Gem" + end, 0.2f, bell(pitch(take == 1 ? 10 : 10 + take), 0.16f));
    }
    make("Drop", 0.3f, both(drum(210, 0.14f, 0.6f), run({10, 13}, 0.07f, 0.4f), 0.08f, 0.5f));
    make("Magnet", 0.5f,
         hall(tone({.pitch = 300, .to = 1200, .length = 0.45f, .attack = 0.1f, .fade = 3, .wobble = 0.05f}), 0.3f));
    make("Bomb", 0.7f, hall(both(rush(1.2f, 2000, 400, 0.002f, 3), drum(160, 0.5f, 1), 0, 0.8f), 0.4f));
}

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

Wave both(Wave wave, const Wave& other, float at = 0, float volume = 1) {
    add(wave, other, at, volume);
    return wave;
}
}  // namespace

void makeSounds(const std::filesystem::path& folder) {
    auto make = [&](std::string_view name, float volume, Wave wave) {
        save(folder / join(name, ".wav"), std::move(wave), volume);
    };
    // A gong, its overtones, and three drum beats. A phone can't play the bass alone.
    Wave boss = both(gong(147, 2.4f), gong(587, 1.8f), 0.03f, 0.4f);
    for (float at : {0.0f, 0.3f, 0.6f}) add(boss, drum(110, 0.4f, 0.9f), at, 1.2f);
    Wave chest = rush(0.35f, 300, 1800, 0.2f, 3);
    add(chest, run({5, 8, 10, 13}, 0.06f, 0.8f), 0.25f);

    // Windows.
    make("DianJiTongYong", 0.5f, both(drum(420, 0.09f, 0.2f), bell(880, 0.06f), 0, 0.3f));  // any button
    make("ChouJiangXuanZhuan", 0.3f, drum(700, 0.05f, 0.5f));                               // each step of the lottery
    make("kaibaoxiang", 0.55f, hall(chest, 0.4f));                                          // a chest opens
    make("huodeyuanbao", 0.45f, hall(run({12, 15, 13, 16}, 0.05f, 0.35f), 0.3f));           // ingots
    make("jiesuo", 0.55f, hall(both(drum(300, 0.12f, 0.8f), run({5, 10}, 0.12f, 0.8f), 0.1f), 0.4f));  // unlocked
    make("dengjitisheng", 0.55f, hall(run({0, 3, 5, 8, 10}, 0.1f, 0.9f), 0.5f));  // the player's level
    make("shengji", 0.55f, hall(run({3, 5, 7, 10}, 0.07f, 0.7f), 0.4f));          // the hero's, in a fight
    make("BossChuChang", 0.7f, hall(boss, 0.6f));                                 // a boss comes

    // Fights: frequent sounds are quiet.
    for (int take : {1, 2, 3}) {  // the most frequent ones have three pitches, and gems are in the key of the music
        std::string end = take > 1 ? join('-', take) : "";
        float up = 0.7f + 0.15f * float(take);
        make("Hit" + end, 0.3f, both(drum(160 * up, 0.12f, 0.7f), rush(0.08f, 1800 * up, 500, 0.001f, 30), 0, 0.5f));
        make("HitFire" + end, 0.35f, both(rush(0.3f, 900 * up, 250, 0.005f, 9), drum(110 * up, 0.16f, 0.4f), 0, 0.7f));
        make("HitIce" + end, 0.3f,
             both(rush(0.1f, 4200 * up, 2500, 0.001f, 25), run({12 + take, 14 + take}, 0.03f, 0.22f), 0, 0.5f));
        make("HitThunder" + end, 0.4f, both(rush(0.5f, 3200 * up, 160, 0.001f, 7), drum(70 * up, 0.4f, 0.8f), 0.02f));
        make("Gem" + end, 0.2f, bell(pitch(take == 1 ? 10 : 10 + take), 0.16f));
    }
    make("CastBlade", 0.15f, rush(0.16f, 1200, 4200, 0.05f, 12));
    make("CastWind", 0.15f, rush(0.4f, 500, 1600, 0.15f, 5));
    make("CastFire", 0.18f, rush(0.35f, 500, 1500, 0.03f, 8));
    make("CastIce", 0.15f, run({18, 16, 20}, 0.03f, 0.25f));
    make("CastThunder", 0.18f, rush(0.2f, 4200, 1500, 0.001f, 14));
    make("Drop", 0.3f, both(drum(210, 0.14f, 0.6f), run({10, 13}, 0.07f, 0.4f), 0.08f, 0.5f));
    make("Magnet", 0.5f,
         hall(tone({.pitch = 300, .to = 1200, .length = 0.45f, .attack = 0.1f, .fade = 3, .wobble = 0.05f}), 0.3f));
    make("Bomb", 0.8f, hall(both(rush(1.1f, 1400, 60, 0.002f, 4), drum(45, 0.9f, 1), 0, 1.6f), 0.5f));
}

/*
 * Computes sounds sample by sample and writes them as 16-bit mono WAV files. Pitched waves and
 * filtered noise are the raw material; a drum is one of each, mixed by add, and hall puts reverb
 * on a finished mix. Levels may pass 1 on the way, since save scales the whole wave by its loudest
 * stretch and rounds off the peaks. No state is kept between calls.
 */
#include "content/sounds/synth.hpp"

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <system_error>

#include "engine/core/angle.hpp"

namespace {
// The same noise in every build.
struct Noise {
    uint32_t state = 1;
    float operator()() {
        state = state * 1664525 + 1013904223;
        return float(int32_t(state)) / 2147483648.0f;
    }
};
}  // namespace

Wave tone(const Tone& how) {
    Wave wave(size_t(how.length * rate));
    float phase = 0;
    for (size_t i = 0; i < wave.size(); i++) {
        float at = float(i) / rate, part = float(i) / wave.size();
        float pitch = how.to > 0 ? how.pitch * std::pow(how.to / how.pitch, part) : how.pitch;
        // The vibrato sets in slowly.
        pitch *= 1 + how.wobble * std::sin(fullTurn * 5.2f * at) * std::min(1.0f, at * 3);
        // Summing the phase, counted in turns, keeps the wave unbroken and in tune while glide and
        // vibrato change the pitch; pitch * at would not.
        phase += pitch / rate;
        float sum = 0, strength = 1;
        // Overtones above half the sample rate would fold back as false pitches. At a steady 5000
        // hertz the loop stops after n = 4, which is 20000.
        for (int n = 1; n <= 6 && pitch * n < rate / 2; n++, strength *= how.overtones)
            sum += strength * std::sin(fullTurn * phase * n);
        // The last factor falls to zero over the final sixtieth of a second, so that the end
        // doesn't click.
        float loud =
            std::min(1.0f, at / how.attack) * std::exp(-how.fade * at) * std::min(1.0f, (how.length - at) * 60);
        wave[i] = sum * loud;
    }
    return wave;
}

Wave rush(float length, float from, float to, float attack, float fade) {
    Wave wave(size_t(length * rate));
    Noise noise{uint32_t(from)};  // equal noise in sounds that start together would add up to a crack
    float low = 0, band = 0;
    for (size_t i = 0; i < wave.size(); i++) {
        float at = float(i) / rate, part = float(i) / wave.size();
        // The cap at a seventh of the rate, 6300 hertz, keeps the filter stable.
        float tuned = 2 * std::sin(fullTurn / 2 * std::min(from * std::pow(to / from, part), rate / 7.0f) / rate);
        low += tuned * band;
        band += tuned * (noise() - low - 0.7f * band);
        wave[i] = band * std::min(1.0f, at / attack) * std::exp(-fade * at) * std::min(1.0f, (length - at) * 40);
    }
    return wave;
}

Wave drum(float pitch, float length, float skin) {
    Wave wave = tone({.pitch = pitch * 2.2f,
                      .to = pitch,
                      .length = length,
                      .attack = 0.002f,
                      .fade = 4 / length,
                      .overtones = 0.15f});
    add(wave, rush(0.06f, 2500, 500, 0.001f, 50), 0, skin);
    return wave;
}

// Any gap before the new part is silence. at must not be negative, and to and what must be
// different waves, since the resize would also change what.size().
void add(Wave& to, const Wave& what, float at, float volume) {
    size_t start = size_t(at * rate);
    to.resize(std::max(to.size(), start + what.size()));
    for (size_t i = 0; i < what.size(); i++) to[start + i] += what[i] * volume;
}

// Reverb: several delay lines with different lengths, in which each echo is duller than the last.
Wave hall(Wave wave, float size) {
    wave.resize(wave.size() + size_t(rate * (0.3f + size)));
    Wave wet(wave.size());
    for (int delay : {1399, 1759, 1979, 2237}) {
        Wave line(delay);
        float dull = 0;
        for (size_t i = 0; i < wave.size(); i++) {
            float& heard = line[i % line.size()];
            wet[i] += heard;
            dull += (heard - dull) * 0.35f;
            // Each slot is read before it is overwritten, so a sample returns after delay steps.
            // The factor must stay below 1, and so size below 1.4, or the echoes would grow.
            heard = wave[i] + dull * (0.72f + 0.2f * size);
        }
    }
    for (size_t i = 0; i < wave.size(); i++) wave[i] += wet[i] * size * 0.25f;
    return wave;
}

// Perceived loudness depends on the loudest twentieth of a second, not on the highest peak. Bass doesn't count, since a
// phone can't play it.
void save(const std::filesystem::path& path, const Wave& wave, float volume) {
    float loudest = 0.001f, bass = 0;
    for (size_t i = 0, part = rate / 20; i < wave.size(); i += part) {
        float sum = 0;
        for (size_t j = i; j < std::min(i + part, wave.size()); j++) {
            bass += (wave[j] - bass) * 0.03f;  // below 200 hertz
            sum += (wave[j] - bass) * (wave[j] - bass);
        }
        loudest = std::max(loudest, std::sqrt(sum / part));
    }
    // Peaks are rounded off far below what a file can hold: music and other sounds come on top.
    constexpr float highest = 14000;
    // Brings the loudest stretch to about 7000 * volume before the rounding: with loudest 0.2 and
    // volume 0.5, scale is 1.25, and 14000 * 0.2 * 1.25 is 3500.
    float scale = 7000 * volume / loudest / highest;
    std::vector<int16_t> samples;
    for (float v : wave) samples.push_back(int16_t(highest * std::tanh(v * scale)));

    // Copies a value's raw bytes, so the casts below set the width of each header field. WAV is
    // little-endian, and the machine must be too.
    auto number = [](auto value) { return std::string(reinterpret_cast<const char*>(&value), sizeof value); };
    uint32_t bytes = uint32_t(samples.size() * sizeof samples[0]);
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    file << "RIFF" << number(bytes + 36) << "WAVEfmt " << number(uint32_t(16)) << number(uint16_t(1))
         << number(uint16_t(1)) << number(uint32_t(rate)) << number(uint32_t(rate * 2)) << number(uint16_t(2))
         << number(uint16_t(16)) << "data" << number(bytes);
    file.write(reinterpret_cast<const char*>(samples.data()), bytes);
    // Closing flushes the buffer, so the check below also catches a write that fails only now, as
    // on a full disk.
    file.close();
    if (!file) throw std::system_error(errno, std::generic_category(), path);
}

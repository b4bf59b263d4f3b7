#pragma once
// Synthesised instruments and effects. A sound is a list of samples from -1 to 1.
#include <filesystem>
#include <vector>

using Wave = std::vector<float>;
constexpr int rate = 44100;  // samples a second

// Pitches are in hertz, lengths in seconds.
struct Tone {
    float pitch = 440, to = 0;  // glides there
    float length = 0.3f, attack = 0.005f;
    float fade = 5;  // how fast it dies away
    float overtones = 0.3f;
    float wobble = 0;  // vibrato, as a part of the pitch
};
Wave tone(const Tone&);
Wave rush(float length, float from, float to, float attack = 0.01f,
          float fade = 4);  // wind, fire, blasts: noise around a pitch
Wave drum(float pitch, float length, float skin = 0.3f);

void add(Wave& to, const Wave&, float at = 0, float volume = 1);  // lengthens it if necessary
Wave hall(Wave, float size = 0.3f);                               // with reverb

void save(const std::filesystem::path&, const Wave&, float volume);  // relative to the other sounds

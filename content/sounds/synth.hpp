#pragma once
// Instruments and effects out of plain arithmetic: a sound is its samples, from -1 to 1.
#include <filesystem>
#include <string_view>
#include <vector>

using Wave = std::vector<float>;
constexpr int rate = 32000;  // samples a second

// Pitches are in hertz, lengths in seconds.
struct Tone {
    float pitch = 440, to = 0;  // glides there
    float length = 0.3f, attack = 0.005f;
    float fade = 5;  // how fast it dies away
    float overtones = 0.3f;
    float wobble = 0;  // vibrato, as a part of the pitch
    float breath = 0;  // noise in it
};
Wave tone(const Tone&);
Wave pluck(float pitch, float length, float bright = 0.5f);  // a string
Wave rush(float length, float from, float to, float attack = 0.01f,
          float fade = 4);  // wind, fire, blasts: noise around a pitch
Wave drum(float pitch, float length, float skin = 0.3f);

void add(Wave& to, const Wave&, float at = 0, float volume = 1);  // makes room
Wave hall(Wave, float size = 0.3f);                               // with its echo

// A piece for two ears that repeats without a seam: what sounds beyond its end goes on at its beginning.
struct Piece {
    explicit Piece(float length) : left(size_t(length * rate)), right(left.size()) {}
    Wave left, right;
    void add(const Wave&, float at, float volume, float side = 0);  // side: -1 left, 1 right
    void hall(float size);
};

void save(const std::filesystem::path&, Wave, float volume);  // against the other sounds
void save(const std::filesystem::path&, Piece);

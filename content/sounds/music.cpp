// The pieces that repeat in the background, written in numbered notation: 1 to 5 are the steps of the five-tone scale
// on D, ' is an octave higher, , one lower, - holds a note, 0 is silence. A sign lasts one beat.
#include <cmath>
#include <string_view>

#include "content/sounds/sounds.hpp"
#include "content/sounds/synth.hpp"

namespace {
struct Note {
    // Only at and length count beats; pitch is in hertz. Each piece multiplies those two by its
    // own seconds per beat.
    float pitch, at, length;  // in beats
};
// Walks the score once, with at as the running time. A digit starts a note; ' , and - change the
// note added last, so a score must not begin with one of them. Spaces are skipped. With a beat of
// 0.5, "1'-" gives one note of 587.32 hertz that is 1 beat long.
std::vector<Note> read(std::string_view score, float beat = 1) {
    // Semitones above D, 12 to the octave: a 5 gives 293.66 * 2^(9/12), about 493.9 hertz.
    constexpr int halves[] = {0, 2, 4, 7, 9};
    std::vector<Note> notes;
    float at = 0;
    for (char sign : score) {
        if (sign >= '1' && sign <= '5')
            notes.push_back({293.66f * std::pow(2.0f, halves[sign - '1'] / 12.0f), at, beat});
        else if (sign == '\'')
            notes.back().pitch *= 2;
        else if (sign == ',')
            notes.back().pitch /= 2;
        else if (sign == '-')
            notes.back().length += beat;
        // Octave marks take no time. Silence moves time on without adding a note, so a - after 0
        // would lengthen the note before the silence.
        if (sign == '-' || sign == '0' || (sign >= '1' && sign <= '5')) at += beat;
    }
    return notes;
}

Wave flute(float pitch, float length) {
    return tone({.pitch = pitch,
                 .length = length,
                 .attack = 0.07f,
                 .fade = 0.25f,
                 .overtones = 0.22f,
                 .wobble = 0.006f,
                 .breath = 0.35f});
}
Wave fiddle(float pitch, float length) {
    return tone({.pitch = pitch,
                 .length = length,
                 .attack = 0.05f,
                 .fade = 0.4f,
                 .overtones = 0.62f,
                 .wobble = 0.01f,
                 .breath = 0.1f});
}

// Lanterns on the river: a zither under a slow flute.
Piece lobby() {
    constexpr float beat = 60 / 78.0f;
    // Melody and strings must both fill 64 beats, 16 bars of four: 64 signs here, 128 half beats
    // below. A sign too many shifts the rest of its part against the other.
    constexpr std::string_view melody =
        "4 5 1'2' 3'- 2'1' 5- 1'5 4 - - -   3 4 5 1' 2'- 1'5 4 5 3 4 2 - - -"
        "1'2'3'4' 5'- 4'3' 2'3'1'5 4 - - -  3 4 5 1' 5 4 3 2 1 2 3 2 1 - - -";
    constexpr std::string_view strings =  // half beats
        "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 5,,1,5,1 2 1 5,1, 4,,2,4,5,2 5,4,2,"
        "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 1,4,1 3 4 3 1 4, 4,,2,4,5,2 5,4,2,"
        "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 2,5,2 4 5 4 2 5, 4,,2,4,5,2 5,4,2,"
        "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 4,,2,4,5,2 5,4,2, 1,4,1 3 4 - - -";
    Piece piece(64 * beat);
    for (auto [pitch, at, length] : read(melody))
        piece.add(flute(pitch * 2, length * beat * 1.05f), at * beat, 0.22f, 0.2f);
    // Counts notes, not time. The accent falls on the first note of each bar because every bar but
    // the last has eight notes; a 0 or - further up would shift it.
    int n = 0;
    for (auto [pitch, at, length] : read(strings, 0.5f))
        piece.add(pluck(pitch, 2.2f, 0.35f), at * beat, n++ % 8 ? 0.5f : 0.8f, -0.3f);
    for (int bar = 0; bar < 16; bar += 2)
        piece.add(tone({.pitch = 1174.66f, .length = 2, .attack = 0.002f, .fade = 2.5f, .overtones = 0.1f}),
                  bar * 4 * beat, 0.06f, 0.6f);
    piece.hall(0.7f);
    return piece;
}

// The horde comes: drums, a driving lute, and a fiddle above.
Piece fight() {
    constexpr float beat = 60 / 138.0f;
    constexpr std::string_view melody =
        "5 - 1'2' 1'- 5 4 5 - - - 0 0 4 5   1'- 2'3' 2'- 1'5 4 - - - 0 0 0 0"
        "5 - 1'2' 3'- 2'1' 2'- - - 0 0 1'2'  3'- 5'4' 3'- 2'1' 5 - - - - - 0 0";
    constexpr std::string_view lute =  // half beats; four bars, repeated
        "5,5,5 5,4 5,5 4 5,5,1'5,5 4 5 4 2,2,2 2,1 2,4 2 1,1,1 1,2 1,4 2";
    // 144 beats: 16 without melody, 64 for the fiddle, 64 for the flute. Keep this a multiple of
    // four, since the lute is laid down four bars at a time.
    constexpr int bars = 36;
    Piece piece(bars * 4 * beat);
    // Four bars of drums and lute alone, then the fiddle, then a flute above it.
    for (auto [pitch, at, length] : read(melody)) {
        piece.add(fiddle(pitch, length * beat), (at + 16) * beat, 0.2f, 0.25f);
        piece.add(flute(pitch * 2, length * beat), (at + 80) * beat, 0.2f, 0.25f);
    }
    for (int bar = 0; bar < bars; bar += 4)
        for (auto [pitch, at, length] : read(lute, 0.5f)) {
            piece.add(pluck(pitch / 2, 0.5f, 0.7f), (bar * 4 + at) * beat, 0.55f, -0.25f);
            // From bar 20, which is beat 80, where the flute enters, a second lute doubles the
            // first an octave higher.
            if (bar >= 20) piece.add(pluck(pitch, 0.4f, 0.8f), (bar * 4 + at) * beat, 0.22f, 0.4f);
        }
    const Wave low = drum(62, 0.5f, 0.4f), high = drum(150, 0.18f, 0.7f), stick = drum(900, 0.05f, 0.6f);
    for (int half = 0; half < bars * 8; half++) {
        float at = half * beat / 2;
        // The pattern lasts 16 half beats, two bars. Half 20 gives step 4: a high drum 10 beats
        // in, at about 4.35 seconds.
        int step = half % 16;
        if (step == 0 || step == 3 || step == 8 || step == 11 || step == 14) piece.add(low, at, 0.9f);
        if (step == 4 || step == 12 || step == 15) piece.add(high, at, 0.45f, 0.3f);
        piece.add(stick, at, half % 2 ? 0.1f : 0.05f, 0.5f);
    }
    piece.hall(0.35f);
    return piece;
}

// The lottery wheel: quick strings that climb.
Piece lottery() {
    constexpr float beat = 60 / 120.0f;
    // Four bars of eight half beats, starting on 1, 2, 3 and 4 in turn: 16 beats, or 8 seconds.
    constexpr std::string_view strings = "1 3 4 1'3 4 1'3' 2 4 5 2'4 5 2'4' 3 5 1'3'5 1'3'5' 4 1'2'4'2'1'5 4";
    Piece piece(16 * beat);
    for (auto [pitch, at, length] : read(strings, 0.5f))
        piece.add(pluck(pitch, 0.8f, 0.7f), at * beat, 0.6f, at > 8 ? 0.2f : -0.2f);
    const Wave low = drum(80, 0.3f, 0.3f);
    for (int n = 0; n < 16; n++) piece.add(low, n * beat, n % 4 ? 0.25f : 0.6f);
    piece.hall(0.4f);
    return piece;
}
}  // namespace

void makeMusic(const std::filesystem::path& folder) {
    save(folder / "Lobby.wav", lobby());
    save(folder / "Fight.wav", fight());
    save(folder / "ChouJiangBeiJing.wav", lottery());
}

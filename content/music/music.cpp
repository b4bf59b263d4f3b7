// Music and jingles, played by sampled instruments: music <output folder>
//
// The scores use numbered notation: 1 to 5 are the steps of the five-tone scale on D, ' is an octave higher, , is an
// octave lower, - holds a note, 0 is silence. Drums have tones of their own: a Drum's 2 is an F sharp, a Tom's 4 an A
// and its `5,` an E.
#include <fluidsynth.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "content/sounds/synth.hpp"
#include "engine/core/join.hpp"

namespace {
constexpr const char* instruments = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";
enum Instrument {
    Bell = 14,
    Strings = 48,
    Flute = 77,
    Lute = 106,
    Zither = 107,
    Fiddle = 110,
    Block = 115,
    Drum = 116,
    Tom
};

struct Manner {
    float sign = 1;  // beats for each sign
    int loud = 100;  // 0 to 127
    int side = 64;   // 0 left, 127 right
    int octave = 0;
    float from = 0, to = 1000;  // in beats
};
struct Part {
    Instrument instrument;
    std::string score;  // repeats until the part ends
    Manner manner = {};
};
struct Piece {
    const char* name;
    int beats, aMinute;
    std::vector<Part> parts;
    float jingle = 0;  // volume among the other sounds; 0: background music, which repeats
    int offBeat = 82;  // how hard notes off the beat are struck
};

// The lute's bars in a fight, by the chord that they stand on.
const std::string onD = "1,1,1 1,2 1,4 2 ", onE = "2,2,2 2,1 2,4 2 ", onA = "4,4,4 4,2 4,5 2 ",
                  onB = "5,5,5 5,4 5,5,4 ", stillOnB = "5,5,1'5,5 4 5 4 ";
const std::string hunt = onB + stillOnB + onE + onD;
const std::string verse = hunt + onD + onE + onA + onA + hunt + onD + onA + onB + stillOnB;
const std::string chase = onD + onB + onA + onD + onD + onB + onE + onA +  // below its second tune
                          onD + onB + onA + onD + onB + stillOnB + onA + onD;
// The roots of these chords, for the strings.
const std::string huntRoots = "5,--- ---- 2--- 1---";
const std::string verseRoots = huntRoots + "1--- 2--- 4,--- ----" + huntRoots + "1--- 4,--- 5,--- ----";

// clang-format off
const Piece pieces[] = {
    // Lanterns on the river: a zither under a slow flute. Then a lone fiddle, while the zither only keeps the beat.
    {.name = "Lobby", .beats = 128, .aMinute = 78, .parts =
     {{Flute,
       "4 - - 5 1'- 2'-  3'- - - 2'3'2'1' 5 - - - 1'- 5 -  4 - - - - - 0 0"
       "3 - - 4 5 - 1'-  2'- - - 1'2'1'5  4 - 5 4 3 - 4 3  2 - - - 0 0 4 5"
       "1'- - 2'3'- 4'-  5'- - - 4'- 3'-  2'- - - 3'2'1'5  4 - - - - - 0 0"
       "3 - - 4 5 - 1'-  5 - - - 4 - 3 -  2 - - 3 4 3 2 -  1 - - - - - 0 0",
       {.sign = 0.5f, .side = 76, .to = 64}},
      {Zither,
       "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 5,,1,5,1 2 1 5,1, 4,,2,4,5,2 5,4,2,"
       "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 1,4,1 3 4 3 1 4, 4,,2,4,5,2 5,4,2,"
       "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 2,5,2 4 5 4 2 5, 4,,2,4,5,2 5,4,2,"
       "1,4,1 3 4 3 1 4, 5,,3,5,1 3 1 5,3, 4,,2,4,5,2 5,4,2, 1,4,1 3 4 - - -",
       {.sign = 0.5f, .loud = 85, .side = 48, .to = 64}},
      {Fiddle,
       "5 - - 3 5 - 1'- 2'- - 1' 5 - - 0   5 - - 4 5 - 2'- 1'- - 5 4 - - 0"
       "5 - - 3 5 - 1'2' 4'- - 3' 1'- - 0  3'- 2'1' 2'- 1'5 4 - - 3 1 - - 0",
       {.loud = 75, .side = 76, .from = 64}},
      {Zither,
       "3,5,1 5, 3,5,1 5, 5,1 3 1 5,1 3 1  2,5,2 5, 2,5,2 5, 4,,2,4,2, 4,,2,4,2,"
       "3,5,1 5, 3,5,1 5, 1,4,1 4, 1,4,1 4, 2,5,2 5, 4,,2,4,2, 1,4,1 4, 1 - - -",
       {.loud = 80, .side = 48, .from = 64}},
      {Strings,
       "1--- 5,--- 5,--- 4,--- 1--- 5,--- 1--- 4,--- 1--- 5,--- 2--- 4,--- 1--- 5,--- 4,--- 1---"
       "3,--- ---- 5,--- ---- 2--- ---- 4,--- ---- 3,--- ---- 1--- ---- 2--- 4,--- 1--- ----",
       {.loud = 60}},
      {Strings,
       "1--- 5,--- 5,--- 4--- 1--- 5,--- 1--- 4--- 1--- 5,--- 2--- 4--- 1--- 5,--- 4--- 1---"
       "5,--- ---- 5,--- ---- 2--- ---- 4--- ---- 5,--- ---- 1--- ---- 2--- 4--- 1--- ----",
       {.loud = 71, .octave = -2}},
      {Bell, "1-------", {.loud = 70, .side = 96, .octave = 1}}}},
    // The horde comes: drums and a driving lute, after four bars a fiddle, and later a flute that adorns its tune. Then
    // it holds its breath, without drums, and comes again.
    {.name = "Fight", .beats = 272, .aMinute = 138, .parts =
     {{Fiddle,
       "5 - 1'2' 1'- 5 4 5 - - - 0 0 4 5   1'- 2'3' 2'- 1'5 4 - - - 0 0 0 0"
       "5 - 1'2' 3'- 2'1' 2'- - - 0 0 1'2'  3'- 5'4' 3'- 2'1' 5 - - - - - 0 0"
       "5'- - 4' 5'- 3'- 2'- 3'2' 1'- - -   5'- - 4' 5'- 3'4' 5'- 4'3' 4'- - -"
       "3'- - 2' 3'- 1'- 2'- 1'5 4 - - -    5 - 1'2' 3'- 5'- 4'- 3'2' 1'- - -",
       {.loud = 105, .from = 16, .to = 144}},
      {Flute,
       "5 - 1'5 1'- 2'-  1'- 2'1'5 - 4 -  5 - - - - - - -  0 0 0 0 4 - 5 -"
       "1'- 2'1'2'- 3'-  2'- - - 1'2'1'5  4 - - - - - - -  0 0 0 0 0 0 0 0"
       "5 - 1'5 1'- 2'-  3'- - 4'3'2'1'-  2'- - - - - - -  0 0 0 0 1'- 2'-"
       "3'- 4'3'5'- - -  4'- 3'- 2'3'2'1' 5 - - - - - - -  - - - - 0 0 0 0"
       "5 - - - - - - -  - - - - 4 - 5 -  2'- - - - - - -  1'- - - - - - -"
       "5 - - - - - - -  - - - - 4 - 5 -  3'- - - - - 2'-  1'- - - - - - -"
       "3'- - - - - - -  - - - - 2'- 1'-  2'- - - - - - -  4 - - - - - - -"
       "5 - - - - - - -  - - - - - - - -",
       {.sign = 0.5f, .from = 144, .to = 264}},
      {Lute, hunt + verse + chase + verse, {.sign = 0.5f, .loud = 110, .side = 48, .to = 208}},
      {Zither, hunt + verse + chase + verse, {.sign = 0.5f, .loud = 85, .side = 92, .octave = -1, .to = 208}},
      {Zither,
       "5,0 0 0 2 0 5 0 5,0 0 0 4 0 5 0  2,0 0 0 5,0 2 0 1,0 0 0 5,0 1 0"
       "5,0 0 0 2 0 5 0 5,0 0 0 4 0 5 0  2,0 0 0 5,0 2 0 1,0 0 0 5,0 1 0"
       "5,0 0 0 2 0 5 0 5,0 0 0 4 0 5 0  2,0 0 0 5,0 2 0 1,0 0 0 5,0 1 0"
       "5,0 5,0 2 0 5 0 5,0 5,0 4 0 5 0  2,5,2 5,2 5,2 4 1 4 1'4 1'2'4'5'",
       {.sign = 0.5f, .loud = 85, .side = 92, .from = 208}},
      {Strings,
       huntRoots + verseRoots +
           "1--- 5,--- 4,--- 1--- 1--- 5,--- 2--- 4,--- 1--- 5,--- 4,--- 1--- 5,--- ---- 4,--- 1---" +
           verseRoots + huntRoots + huntRoots + huntRoots + huntRoots,
       {.loud = 80}},
      {Drum, "2002000020020020", {.sign = 0.5f, .loud = 127, .to = 208}},
      {Tom, "0000400000004004 0000400040445,05,5, 0000400000004004 0000400000004004",
       {.sign = 0.5f, .loud = 127, .side = 80, .to = 208}},
      {Block, "01", {.sign = 0.5f, .loud = 110, .side = 92, .to = 208}}}},
    // The lottery wheel: quick strings that climb.
    {.name = "ChouJiangBeiJing", .beats = 16, .aMinute = 120, .parts =
     {{Zither, "1 3 4 1'3 4 1'3' 2 4 5 2'4 5 2'4' 3 5 1'3'5 1'3'5' 4 1'2'4'2'1'5 4", {.sign = 0.5f, .loud = 95, .side = 52}},
      {Lute, "1,0 4,0 2,0 5,0 3,0 5,0 4,0 5,0", {.loud = 127, .side = 76}},
      {Drum, "2000", {.loud = 127}},
      {Tom, "0444", {.loud = 110, .side = 80}}},
     .offBeat = 95},

    // The parts of a jingle end early, so that the last notes can ring out.
    {.name = "gongxihuode", .beats = 26, .aMinute = 750, .parts =  // a reward
     {{Zither, "1'3'4'5'1''------", {.loud = 115, .side = 60, .to = 11}},
      {Bell, "00001'------", {.loud = 60, .side = 80, .to = 11}}},
     .jingle = 0.5f},
    {.name = "zhandoushengli", .beats = 26, .aMinute = 460, .parts =  // won
     {{Zither, "1 3 4 1'3'1''-------", {.loud = 120, .side = 56, .to = 13}},
      {Strings, "000001'-------", {.loud = 85, .side = 72, .to = 13}},
      {Strings, "000004-------", {.loud = 75, .side = 84, .to = 13}},
      {Strings, "000003-------", {.loud = 75, .to = 13}},
      {Bell, "000001-------", {.loud = 90, .to = 13}},
      {Drum, "2020220000000", {.loud = 120, .to = 13}}},
     .jingle = 0.65f},
    {.name = "RenWuShiBai", .beats = 13, .aMinute = 200, .parts =  // lost
     {{Fiddle, "4 2 1 4,---", {.loud = 110, .to = 7}},
      {Zither, "4,2,1,4,,---", {.loud = 95, .side = 50, .to = 7}},
      {Drum, "2002000", {.loud = 90, .to = 7}}},
     .jingle = 0.6f},
};
// clang-format on

struct Stroke {
    int at, loud;  // `at` is a sample; the note ends when `loud` is 0
    int channel, key;
    auto operator<=>(const Stroke&) const = default;
};
std::vector<Stroke> strokesOf(const Piece& piece, int length) {
    constexpr int keys[] = {62, 64, 66, 69, 71};
    std::vector<Stroke> all;
    auto sample = [&](float beat) { return int(beat / float(piece.beats) * float(length)) % length; };
    for (int channel = 0; const auto& [instrument, score, manner] : piece.parts) {
        float now = manner.from, end = std::min(manner.to, float(piece.beats));
        for (size_t i = 0; now < end; i = (i + 1) % score.size()) {
            char sign = score[i];
            if (sign >= '1' && sign <= '5') {
                int key = keys[sign - '1'] + 12 * manner.octave;
                float held = manner.sign * 0.98f;
                for (char more : std::string_view(score).substr(i + 1)) {
                    if (more >= '0' && more <= '5') break;
                    if (more == '-') held += manner.sign;
                    if (more != '-' && more != ' ') key += more == ',' ? -12 : 12;
                }
                int loud = std::fmod(now, 4) == 0 ? 110 : std::fmod(now, 1) == 0 ? 95 : piece.offBeat;
                all.push_back({sample(now), loud, channel, key});
                all.push_back({sample(now + held), 0, channel, key});
            }
            if (sign == '-' || (sign >= '0' && sign <= '5')) now += manner.sign;
        }
        channel++;
    }
    std::ranges::sort(all);
    return all;
}

// Interleaved stereo samples.
std::vector<float> play(fluid_synth_t* synth, const Piece& piece) {
    fluid_synth_system_reset(synth);
    for (int channel = 0; const auto& [instrument, score, manner] : piece.parts) {
        fluid_synth_set_channel_type(synth, channel, CHANNEL_TYPE_MELODIC);  // the tenth is for drum kits otherwise
        fluid_synth_program_change(synth, channel, instrument);
        fluid_synth_cc(synth, channel, 7, manner.loud);
        fluid_synth_cc(synth, channel++, 10, manner.side);
    }
    int length = piece.beats * 60 * rate / piece.aMinute;
    std::vector<float> samples(size_t(length) * 2);
    std::vector<Stroke> strokes = strokesOf(piece, length);
    strokes.push_back({.at = length});
    // Its last seconds are played first and not kept, so that it begins with the notes that ring beyond the end.
    for (int from : {std::max(0, length - 8 * rate), 0})
        for (int at = from; auto [next, loud, channel, key] : strokes) {
            if (next < from) continue;
            fluid_synth_write_float(synth, next - at, samples.data(), at * 2, 2, samples.data(), at * 2 + 1, 2);
            at = next;
            loud ? fluid_synth_noteon(synth, channel, key, loud) : fluid_synth_noteoff(synth, channel, key);
        }
    return samples;
}

Wave mono(const std::vector<float>& sides) {
    Wave wave(sides.size() / 2);
    for (size_t i = 0; i < wave.size(); i++) wave[i] = sides[2 * i] + sides[2 * i + 1];
    return wave;
}

// All pieces are equally loud, almost as loud as a file permits: players can make them quieter.
void save(const std::filesystem::path& path, std::vector<float> samples) {
    float sum = 0;
    for (float v : samples) sum += v * v;
    float scale = 0.19f / std::sqrt(sum / float(samples.size()));
    for (float& v : samples) v = std::tanh(v * scale);
    SF_INFO form{.samplerate = rate, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &form);
    constexpr size_t part = 2048;  // the encoder puts each part on its stack
    for (size_t at = 0; at < samples.size(); at += part)
        sf_write_float(file, &samples[at], std::min(part, samples.size() - at));
    sf_close(file);
    // A failed write isn't reported, such as on a full disk: what is there tells.
    SF_INFO written{};
    sf_close(sf_open(path.c_str(), SFM_READ, &written));
    if (written.frames != sf_count_t(samples.size() / 2)) throw std::runtime_error("can't write " + path.string());
}
}  // namespace

int main(int, char** words) {
    std::filesystem::path folder = words[1];
    std::filesystem::create_directories(folder);
    fluid_settings_t* settings = new_fluid_settings();
    fluid_settings_setnum(settings, "synth.sample-rate", rate);
    fluid_settings_setint(settings, "synth.chorus.active", 0);
    fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
    fluid_synth_t* synth = new_fluid_synth(settings);
    if (fluid_synth_sfload(synth, instruments, true) < 0) return 1;
    for (const Piece& piece : pieces)
        if (piece.jingle > 0)
            save(folder / "../sounds" / join(piece.name, ".wav"), mono(play(synth, piece)), piece.jingle);
        else
            save(folder / join(piece.name, ".ogg"), play(synth, piece));
    delete_fluid_synth(synth);
    delete_fluid_settings(settings);
}

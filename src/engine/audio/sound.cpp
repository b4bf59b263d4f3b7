#include "engine/audio/sound.hpp"

#include <SDL.h>
#include <SDL_mixer.h>
#include <alsa/asoundlib.h>

#include <algorithm>
#include <atomic>
#include <random>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"

namespace {
constexpr int fade = 500;  // milliseconds
bool isOpen = false;
bool isKnown = false;  // that none opens: what follows isn't news
float music = 1;
std::atomic<bool> lost = false, returns = false;  // the device
uint64_t triedAt = 0;                             // to open one, in milliseconds
constexpr uint64_t shortestRest = 10'000;
uint64_t rest = shortestRest;  // before the next try. Each takes long, and the game stands still meanwhile

std::string wanted[2];       // by track
std::string heard;           // the one that plays
Mix_Music* piece = nullptr;  // plays `heard`, or fades out
double resumeAt = 0;         // seconds: where the scene's goes on after the window's

struct Clip {
    std::vector<Mix_Chunk*> takes;  // none when there is no such sound
    size_t last = 0;                // the one that was heard
    uint64_t free = 0;              // when it may start again, in milliseconds
};
std::unordered_map<std::string, Clip>& clips() {
    static std::unordered_map<std::string, Clip> all;
    return all;
}

int loudness(float part) { return int(std::clamp(part, 0.0f, 1.0f) * MIX_MAX_VOLUME); }

// Another one by chance: in a fixed order a row of hits sounds like a machine.
size_t another(const Clip& clip) {
    static std::minstd_rand chance;
    size_t count = clip.takes.size();
    return count > 1 ? (clip.last + 1 + chance() % (count - 1)) % count : 0;
}

// One log line when there is no such sound.
Clip& clip(std::string_view name) {
    auto [entry, isNew] = clips().try_emplace(std::string(name));
    auto& takes = entry->second.takes;
    while (isNew) {
        Mix_Chunk* take = Mix_LoadWAV(
            packedFile(join("sounds/", name, takes.empty() ? "" : join('-', takes.size() + 1), ".wav")).c_str());
        if (!take) break;
        takes.push_back(take);
    }
    if (isNew && takes.empty()) logWarning("sound missing: ", name);
    return entry->second;
}

// Without a device the Linux sound library writes ten lines of its own. One of ours is enough.
void sayNothing(const char*, int, const char*, int, const char*, ...) {}

// Called on any thread. When our device is gone, another may be there at once, or as soon as one is plugged in.
int hearOfDevices(void*, SDL_Event* event) {
    if (event->type == SDL_AUDIODEVICEREMOVED && event->adevice.which && !event->adevice.iscapture)
        lost = returns = true;
    if (event->type == SDL_AUDIODEVICEADDED && !event->adevice.iscapture && lost) returns = true;
    return 0;
}

void openDevice() {
    isOpen = Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    lost = !isOpen, returns = false, triedAt = SDL_GetTicks64();
    if (!std::exchange(isKnown, !isOpen) && !isOpen) logWarning("no sound: ", Mix_GetError());
    if (!isOpen) return;
    Mix_AllocateChannels(32);
    musicVolume(music);
}

void closeDevice() {
    if (!isOpen) return;
    Mix_HaltChannel(-1);
    for (auto& [name, clip] : clips())
        for (Mix_Chunk* take : clip.takes) Mix_FreeChunk(take);
    clips().clear();
    Mix_HaltMusic();  // or freeing it waits until it has faded out
    Mix_FreeMusic(std::exchange(piece, nullptr));
    heard.clear();
    Mix_CloseAudio();
    isOpen = false;
}

// Or the next device would have the same driver. Where audio never began, this would end the window's events instead.
void forgetDriver() {
    if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void rememberPlace() {
    if (piece && heard == wanted[int(Track::scene)]) resumeAt = Mix_GetMusicPosition(piece);
}
}  // namespace

void openSound() {
    if (isOpen) return;
    snd_lib_error_set_handler(sayNothing);
    openDevice();
    SDL_AddEventWatch(hearOfDevices, nullptr);
}

void closeSound() {
    SDL_DelEventWatch(hearOfDevices, nullptr);
    for (Track track : {Track::scene, Track::window}) playMusic(track, "");
    closeDevice();
    forgetDriver();
    isKnown = false;
}

void pauseSound(bool on) {
    on ? Mix_Pause(-1) : Mix_Resume(-1);
    on ? Mix_PauseMusic() : Mix_ResumeMusic();
}

bool playSound(std::string_view name, float volume) {
    if (!isOpen) return false;
    Clip& sound = clip(name);
    uint64_t now = SDL_GetTicks64();
    if (sound.takes.empty() || now < sound.free) return false;
    size_t take = another(sound);
    int channel = Mix_PlayChannel(-1, sound.takes[take], 0);
    if (channel < 0) return false;
    Mix_Volume(channel, loudness(volume));
    sound.last = take;
    sound.free = now + (sound.takes.size() > 1 ? 80 : 50);
    return true;
}

void playMusic(Track track, std::string_view name) {
    if (track == Track::scene && wanted[0] != name) resumeAt = 0;
    wanted[int(track)] = name;
}
bool hasMusic(Track track) { return !wanted[int(track)].empty(); }

void updateMusic() {
    bool mayReturn = lost && SDL_GetTicks64() - triedAt > rest;  // nobody tells when a sound server begins anew
    if (returns || mayReturn) {
        rememberPlace();
        closeDevice();
        if (mayReturn) forgetDriver();
        openDevice();
        rest = isOpen ? shortestRest : 2 * rest;
    }
    const std::string& next = wanted[int(hasMusic(Track::window) ? Track::window : Track::scene)];
    if (!isOpen || next == heard) return;
    if (Mix_PlayingMusic()) {
        if (heard.empty()) return;  // it fades
        rememberPlace();
        heard.clear();
        Mix_FadeOutMusic(fade);
        return;
    }
    heard = next;
    Mix_FreeMusic(std::exchange(piece, nullptr));
    if (next.empty()) return;
    piece = Mix_LoadMUS(packedFile(join("music/", next, ".ogg")).c_str());
    bool ofScene = !hasMusic(Track::window);
    if (!piece || Mix_FadeInMusicPos(piece, -1, fade, ofScene ? resumeAt : 0) != 0) logWarning("music missing: ", next);
}

void musicVolume(float volume) {
    music = volume;
    if (isOpen) Mix_VolumeMusic(loudness(volume));
}

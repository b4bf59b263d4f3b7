#include "engine/audio/sound.hpp"

#include <SDL_loadso.h>
#include <SDL_mixer.h>
#include <SDL_timer.h>

#include <algorithm>
#include <string>
#include <unordered_map>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"

namespace {
constexpr int windowChannel = 0, channels = 32;
bool isOpen = false;
float music = 1;
std::string playing[2];
Mix_Music* sceneMusic = nullptr;

struct Clip {
    Mix_Chunk* samples = nullptr;  // null when there is no such sound
    uint64_t free = 0;             // when it may start again, in milliseconds
};
std::unordered_map<std::string, Clip>& clips() {
    static std::unordered_map<std::string, Clip> all;
    return all;
}

int loudness(float part) { return int(std::clamp(part, 0.0f, 1.0f) * MIX_MAX_VOLUME); }

std::string fileOf(std::string_view name) { return join(GetStreamingPath(), "sounds/", name, ".wav"); }

// One log line when there is no such sound.
Clip& clip(std::string_view name) {
    auto [entry, isNew] = clips().try_emplace(std::string(name));
    if (isNew && !(entry->second.samples = Mix_LoadWAV(fileOf(name).c_str()))) logWarning("sound missing: ", name);
    return entry->second;
}

// Without a device the Linux sound library writes ten lines of its own. One of ours is enough.
void sayNothing(const char*, int, const char*, int, const char*, ...) {}
void quietLibrary() {
    if (void* library = SDL_LoadObject("libasound.so.2"))
        if (void* set = SDL_LoadFunction(library, "snd_lib_error_set_handler"))
            reinterpret_cast<int (*)(decltype(&sayNothing))>(set)(sayNothing);
}
}  // namespace

void openSound() {
    quietLibrary();
    if (isOpen || Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0) {
        if (!isOpen) logWarning("no sound: ", Mix_GetError());
        return;
    }
    isOpen = true;
    Mix_AllocateChannels(channels);
    Mix_ReserveChannels(windowChannel + 1);
    musicVolume(music);
}

void closeSound() {
    if (!isOpen) return;
    stopMusic(Track::scene);
    Mix_HaltChannel(-1);
    for (auto& [name, clip] : clips()) Mix_FreeChunk(clip.samples);
    clips().clear();
    Mix_CloseAudio();
    isOpen = false;
}

bool playSound(std::string_view name, float volume) {
    if (!isOpen) return false;
    auto& [samples, free] = clip(name);
    uint64_t now = SDL_GetTicks64();
    int channel = samples && now >= free ? Mix_PlayChannel(-1, samples, 0) : -1;
    if (channel < 0) return false;
    Mix_Volume(channel, loudness(volume));
    free = now + 50;
    return true;
}

void playMusic(Track track, std::string_view name) {
    if (isPlaying(track) && playing[int(track)] == name) return;
    stopMusic(track);
    if (!isOpen) return;
    playing[int(track)] = name;
    if (track == Track::scene) {
        sceneMusic = Mix_LoadMUS(fileOf(name).c_str());
        if (!sceneMusic || Mix_FadeInMusic(sceneMusic, -1, 600) != 0) logWarning("music missing: ", name);
    } else if (Mix_Chunk* chunk = clip(name).samples) {
        Mix_PauseMusic();  // the scene's waits for the window's
        Mix_PlayChannel(windowChannel, chunk, -1);
        Mix_Volume(windowChannel, loudness(music));
    }
}

void stopMusic(Track track) {
    if (!isOpen) return;
    if (track == Track::window) {
        Mix_HaltChannel(windowChannel);
        Mix_ResumeMusic();
        return;
    }
    Mix_HaltMusic();
    Mix_FreeMusic(sceneMusic);
    sceneMusic = nullptr;
}

bool isPlaying(Track track) {
    return isOpen && (track == Track::scene ? Mix_PlayingMusic() : Mix_Playing(windowChannel));
}

void musicVolume(float volume) {
    music = volume;
    if (!isOpen) return;
    Mix_VolumeMusic(loudness(volume));
    Mix_Volume(windowChannel, loudness(volume));
}

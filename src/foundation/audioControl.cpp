/*
 * Keeps volumes and mute switches in preferences. Changes to the music settings reach the music
 * volume at once, while the sound mute is read whenever a window sound is asked for.
 */
#include "foundation/audioControl.hpp"

#include "engine/audio/sound.hpp"
#include "engine/core/preferences.hpp"

namespace SharedStaticAudioControl {
namespace {
Preference<float> musicVal{"PLQNV_musicVal", 0.5f}, soundVal{"PLQNV_soundVal", 0.5f};
Preference<int> musicMute{"PLQNV_musicMute"}, soundMute{"PLQNV_soundMute"};

// Muting leaves musicVal alone, so a volume of 0.5 returns when the mute ends.
void applyToMusic() { musicVolume(musicMute ? 0 : float(musicVal)); }
}  // namespace

float GetMusicVal() { return musicVal; }
void SetMusicVal(float volume) {
    musicVal = volume;
    applyToMusic();
}
float GetSoundVal() { return soundVal; }
void SetSoundVall(float volume) { soundVal = volume; }
int GetMusicMute() { return musicMute; }
void SetMusicMute(int mute) {
    musicMute = mute;
    applyToMusic();
}
int GetSoundMute() { return soundMute; }
void SetSoundMute(int mute) { soundMute = mute; }
}  // namespace SharedStaticAudioControl

namespace UIAudioManager {
void PlayUISound(std::string_view name) {
    if (!SharedStaticAudioControl::GetSoundMute()) playSound(name);
}
void PlayUIMusic(std::string_view name) {
    // A request made while muted is dropped, so unmuting doesn't start it later.
    if (!SharedStaticAudioControl::GetMusicMute() && !hasMusic(Track::window)) playMusic(Track::window, name);
}
void StopUIMusic(std::string_view) { playMusic(Track::window, ""); }
}  // namespace UIAudioManager

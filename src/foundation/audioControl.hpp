#pragma once
// The player's sound settings, which stay on the device, and the sounds of windows.
#include <string_view>

namespace SharedStaticAudioControl {
float GetMusicVal();  // 0 to 1
void SetMusicVal(float);
float GetSoundVal();  // stored, but it changes no volume
void SetSoundVall(float);
int GetMusicMute();  // 1: silent
void SetMusicMute(int);
int GetSoundMute();
void SetSoundMute(int);
}  // namespace SharedStaticAudioControl

namespace UIAudioManager {
void PlayUISound(std::string_view name);
void PlayUIMusic(std::string_view name);  // in a loop; ignored while another plays
void StopUIMusic(std::string_view name);
}  // namespace UIAudioManager

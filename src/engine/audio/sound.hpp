#pragma once
// Sounds by the name of their file. Without openSound, as in a headless run, or without a device, nothing sounds.
#include <string_view>

void openSound();
void closeSound();

void playSound(std::string_view name, float volume = 1);  // once; many may sound at the same time

// Two tracks that repeat: the scene's, and one that a window lays over it.
enum class Track : uint8_t { scene, window };
void playMusic(Track, std::string_view name);  // in place of what was playing; the same one goes on
void stopMusic(Track);
bool isPlaying(Track);

void musicVolume(float);  // 0 to 1, of both tracks

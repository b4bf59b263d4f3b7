#pragma once
// Sounds by the name of their file. Without openSound, as in a headless run, or without a device, nothing sounds.
#include <string_view>

void openSound();
void closeSound();

// Once; many may sound at the same time. False when nothing starts: equal sounds that start together add up to a crack,
// so each waits a twentieth of a second for itself.
bool playSound(std::string_view name, float volume = 1);

// Two tracks that repeat: the scene's, and one that a window lays over it.
enum class Track : uint8_t { scene, window };
void playMusic(Track, std::string_view name);  // in place of what was playing; the same one goes on
void stopMusic(Track);
bool isPlaying(Track);

void musicVolume(float);  // 0 to 1, of both tracks

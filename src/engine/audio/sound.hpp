#pragma once
// Sounds by the name of their file. Without openSound, as in a headless run, or without a device, nothing sounds.
#include <string_view>

void openSound();
void closeSound();
void pauseSound(bool);  // and go on from there

// Once; many may sound at the same time. False when nothing starts: equal sounds that start together add up to a crack,
// so each waits a twentieth of a second for itself.
bool playSound(std::string_view name, float volume = 1);

// Two tracks that repeat: the scene's, and one that a window lays over it. One piece is heard at a time: it fades out
// before the next begins, and the scene's waits for the window's and then goes on.
enum class Track : uint8_t { scene, window };
void playMusic(Track, std::string_view name);  // without a name the track falls silent
bool hasMusic(Track);
void updateMusic();  // once a frame; also opens a device anew that was lost

void musicVolume(float);  // 0 to 1, of both tracks

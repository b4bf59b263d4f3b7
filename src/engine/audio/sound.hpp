#pragma once
// Sounds by the name of their file. Without openSound (as in a headless run) or without a device there is silence.
#include <cstdint>
#include <string_view>

void openSound();
void closeSound();
void pauseSound(bool);  // false: goes on from there

// Plays it once; many can play at the same time. False: nothing was started. The same sound starts only every 0.05 s,
// since equal sounds that start together add up to a crack. One with several recordings takes another each time, and
// starts only every 0.08 s: it comes in rows.
bool playSound(std::string_view name, float volume = 1);

// Two tracks that repeat: the scene's, and one that a window lays over it. One piece is heard at a time: it fades out
// before the next begins, and the scene's waits for the window's and then goes on.
enum class Track : uint8_t { scene, window };
void playMusic(Track, std::string_view name);  // without a name the track falls silent
bool hasMusic(Track);
void updateMusic();  // once a frame; also opens a lost device again

void musicVolume(float);  // 0 to 1, of both tracks

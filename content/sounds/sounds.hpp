/*
 * Lets a caller write the short sounds into a folder as WAV files.
 */
#pragma once
#include <filesystem>

void makeSounds(const std::filesystem::path& folder);

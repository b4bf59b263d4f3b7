#pragma once
#include <filesystem>

void makeSounds(const std::filesystem::path& folder);
void makeMusic(const std::filesystem::path& folder);

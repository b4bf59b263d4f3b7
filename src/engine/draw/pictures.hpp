#pragma once
// Pictures by name. An emoji itself is a name ("🪙"), and content/pictures adds names of our own ("FencePost").
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/rect.hpp"

struct Bitmap;

// A name as a number, so that components and controls hold two bytes. 0 is no picture.
// Numbers differ from run to run: files hold names.
struct Picture {
    uint16_t id = 0;
    constexpr explicit operator bool() const { return id; }
    bool operator==(const Picture&) const = default;
};
Picture pictureOf(std::string_view name);  // works without a screen, and before any picture is there
std::string_view nameOf(Picture);
bool isThere(Picture);  // else a question mark stands for it
Point sizeOf(Picture);  // its natural size, in canvas units

// Unpacks a picture that `paint` has made. An emoji that isn't among them is drawn.
Bitmap loadPicture(Picture);
Bitmap unpackPicture(std::string_view name);  // on any thread; empty when it isn't among them
bool savePictures(const std::string& path, const std::vector<std::pair<std::string, Bitmap>>&);

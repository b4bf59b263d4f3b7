#pragma once
// Reads window templates. One control a line, depth by indentation:
//     kind Name .style.style key=value flag picture "words"
// content/ui/README.md describes the language. Declarations of a template hold only in it, those of the theme in all.
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/obj.hpp"

struct Style;

// A new root with the controls of ui/NAME.ui in the packaged folder. Faults are logged; none: there is no such file.
Obj makeWindow(std::string_view name);

std::shared_ptr<const Style> themeStyle(std::string_view name);  // null, and logged: there is none
std::optional<Color> themeColor(std::string_view name);          // or "#rrggbb", "#rrggbbaa"

// The errors, each as "file:line: reason". All that can be read is built nevertheless.
using Faults = std::vector<std::string>;
Faults build(std::string_view file, std::string_view text, Obj under);

#pragma once
// Reads window templates. One control a line, depth by indentation:
//     kind Name .style.style key=value flag picture "words"
// Declarations come first: `colors`, `style`, `piece`. Those of the theme hold for all templates. content/ui/README.md
// describes the language.
#include <string>
#include <string_view>
#include <vector>

struct Node;

// What is wrong, each as "file:line: reason". All that can be read is taken over.
using Faults = std::vector<std::string>;

Faults readTheme(std::string file, std::string text);           // in place of an earlier one
Faults build(std::string file, std::string text, Node& under);  // adds the template's controls

#pragma once
#include <functional>
#include <string>

// What the server link needs from the windows above it. Without windows, as in tests, these messages are dropped.
struct Shell {
    std::function<void(const std::string& text)> tip;         // floats by
    std::function<void(const std::string& text)> warning;     // the same for a refusal
    std::function<void(const std::string& text)> fatalError;  // a dialog whose only button ends the game
    std::function<void(int guide)> startGuide;
};
inline Shell shell;

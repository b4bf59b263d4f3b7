#pragma once
#include <functional>
#include <string>

// What the server link needs of the windows above it. Without windows nobody is told, and everything else goes on.
struct Shell {
    std::function<void(const std::string& text)> tip;        // a floating warning
    std::function<void(const std::string& text)> lastWords;  // a dialog whose only button ends the game
    std::function<void(int guide)> startGuide;
};
inline Shell shell;

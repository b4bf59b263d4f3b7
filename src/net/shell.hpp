#pragma once
#include <functional>
#include <string>

// What the server link needs from the windows above it. Without windows, as in tests, these messages are dropped.
struct Shell {
    using Tell = std::function<void(const std::string& text)>;
    static void drop(const std::string&) {}
    Tell tip = drop;         // floats by
    Tell warning = drop;     // the same for a refusal
    Tell fatalError = drop;  // a dialog whose only button ends the game
    std::function<void(int guide)> startGuide = [](int) {};
};
inline Shell shell;

// Renders window templates to a picture, the later ones on top:
//     build/release/look content/ui/shop.ui shop.png
#include <cstdio>
#include <fstream>
#include <sstream>

#include "engine/draw/screen.hpp"
#include "engine/ui/layout.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/template.hpp"

namespace {
std::string read(const std::string& path) {
    std::ifstream file(path);
    std::stringstream text;
    text << file.rdbuf();
    return text.str();
}
}  // namespace

int main(int count, char** arguments) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Faults faults = readTheme("content/ui/theme.ui", read("content/ui/theme.ui"));
    for (int i = 1; i + 1 < count; i++) {
        Node& window = top().add(arguments[i]);
        Faults more = build(arguments[i], read(arguments[i]), window);
        faults.insert(faults.end(), more.begin(), more.end());
    }
    Screen screen("look", 1080, 1920);
    layoutNow();
    paint(screen.begin());
    screen.save(arguments[count - 1]);
    for (auto& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
    return faults.empty() ? 0 : 1;
}

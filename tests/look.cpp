// Renders window templates to a picture, the later ones on top, and tells what doesn't fit:
//     build/release/look UI_ShopWindow shop.png
//     build/release/look UI_ShopWindow +Panel/BuyItemPanel shop.png        with a hidden part shown
// Rows, words and pictures come from tests/looks/UI_ShopWindow.ui; what has none there is filled with examples.
#include <cstdio>
#include <filesystem>

#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/draw/screen.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/template.hpp"

namespace {
int complaints = 0;

template <class... Parts>
void complain(const Parts&... parts) {
    complaints++;
    std::fprintf(stderr, "%s\n", join(parts...).c_str());
}

// Four rows in each empty list, and something to see in every empty text and picture.
void fillEmpty(Node& node) {
    Control& c = node.control;
    const Style& style = *c.style;
    if (Node* list = node.name == "Viewport" ? node.find("Content") : nullptr; list && list->children.empty())
        for (size_t i = 0, count = node.children.size(); i < count; i++)
            for (int n = 0; n < 4 && node.children[i].get() != list; n++) Obj(node).add(node.children[i]->name);
    if (node.children.empty() && !node.name.empty() && !c.picture && c.words.empty() && !style.box.fill.seen()) {
        if (style.letters.size != plainStyle->letters.size) c.words = "文字12";
        else if (style.size[0] > 0 || style.size[1] > 0) c.picture = pictureOf("🎁");
    }
    for (auto& child : node.children) fillEmpty(*child);
}

bool isSeen(const Control& c) { return c.picture || c.lines || c.style->box.fill.seen() || c.style->box.edge; }

void check(const Node& node, const std::string& path, Point at) {
    const Control& c = node.control;
    if (!node.active) return;
    at = {at.x + c.at[0] + c.moved.x, at.y + c.at[1] + c.moved.y};
    if (c.lines) {
        float room = c.size[0] - c.style->before[0] - c.style->after[0], height = c.size[1] - c.style->before[1] - c.style->after[1];
        if (c.style->fit && c.lines->width > room / 0.7f) complain(path, ": \"", c.words, "\" is made smaller to ", int(100 * room / c.lines->width), " %");
        if (!c.style->fit && c.lines->width > room + 1) complain(path, ": \"", c.words, "\" is ", int(c.lines->width - room), " too wide");
        if (c.lines->height > height + 2) complain(path, ": \"", c.words, "\" is ", int(c.lines->height - height), " too high");
    }
    bool scrolls = node.name == "Content" && node.parent->name == "Viewport";
    for (int axis : {0, 1}) {
        const Control& parent = node.parent->control;
        float beyond = std::max(-c.at[axis], c.at[axis] + c.size[axis] - parent.size[axis]), start = axis ? at.y : at.x;
        const char* side = axis ? " too high" : " too wide";
        if (c.style->inFlow && beyond > 1 + std::abs(c.style->shift[axis])) complain(path, ": lies ", int(beyond), " outside its parent,", side);
        if (!c.style->inFlow && !scrolls && isSeen(c) && (start < -2 || start + c.size[axis] > (axis ? canvas.y : canvas.x) + 2) && false)
            complain(path, ": lies outside the screen,", side);
    }
    for (auto& child : node.children)
        check(*child, child->name.empty() ? path : path + "/" + child->name, at);
}
}  // namespace

int main(int count, char** words) {
    if (count < 3) {
        std::fprintf(stderr, "look <template…> <picture.png>\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    useFolders("content/", "build/");
    redirectLog([](Level, std::string_view line) { complain(line); });
    Obj window;
    for (int i = 1; i + 1 < count; i++) {
        if (*words[i] == '+') {
            window[words[i] + 1].show();
            continue;
        }
        std::string name = std::filesystem::path(words[i]).stem();
        window = makeWindow(name);
        if (auto sample = readFile("tests/looks/" + name + ".ui"))
            for (auto& fault : build("tests/looks/" + name + ".ui", *sample, window)) complain(fault);
        else if (window)
            fillEmpty(*window.node());
    }
    Screen screen("look", 1080, 1920);
    layoutNow();
    for (auto& root : top().children)
        for (auto& part : root->children) check(*part, join(root->name, "/", part->name), {});
    paint(screen.begin());
    screen.save(words[count - 1]);
    return complaints ? 1 : 0;
}

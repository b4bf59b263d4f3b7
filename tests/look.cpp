// Renders window templates to a picture, the later ones on top, and tells what doesn't fit:
//     build/release/look UI_ShopWindow shop.png
//     build/release/look UI_ShopWindow +Panel/BuyItemPanel shop.png        with a hidden part shown
//     build/release/look 2400 UI_ShopWindow shop.png                       on a taller screen
// Rows, words and pictures come from tests/looks/UI_ShopWindow.ui; what has none there is filled with examples.
#include <cstdio>
#include <filesystem>

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/draw/screen.hpp"
#include "engine/scene/node.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/paint.hpp"
#include "engine/ui/template.hpp"
#include "tests/folder.hpp"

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
        const Letters &own = style.letters, &usual = plainStyle->letters;
        float size = std::max(style.size[0], style.size[1]);
        if (own.size != usual.size || !(own.color == usual.color))
            c.words = "文字12";
        else if (size > 0 && size < 500)
            c.picture = pictureOf("🎁");
    }
    for (auto& child : node.children) fillEmpty(*child);
}

void check(const Node& node, const std::string& path) {
    const Control &c = node.control, &parent = node.parent->control;
    const Style& style = *c.style;
    if (!node.active) return;
    if (c.lines && style.acts != Acts::field) {
        float room[2], size[] = {c.lines->width, c.lines->height};
        for (int axis : {0, 1}) room[axis] = c.size[axis] - style.before[axis] - style.after[axis];
        if (style.fit && size[0] * 0.7f > room[0])
            complain(path, ": \"", c.words, "\" is made smaller to ", int(100 * room[0] / size[0]), " %");
        for (int axis : {0, 1})
            if (size[axis] > room[axis] + 2 && !style.fit)
                complain(path, ": \"", c.words, "\" is ", int(size[axis] - room[axis]),
                         axis ? " too high" : " too wide");
    }
    for (int axis : {0, 1}) {
        float beyond =
            std::max(-c.at[axis], c.at[axis] + c.size[axis] - parent.size[axis]) - std::abs(style.shift[axis]);
        // What is placed outside the flow may hang over, as badges do, but a panel must not outgrow the screen.
        if (!style.inFlow) beyond = style.size[axis] < 0 ? c.size[axis] - (axis ? canvas.y : canvas.x) : 0;
        bool scrolled = node.parent->name == "Viewport";
        if (beyond > 1 && !scrolled)
            complain(path, ": lies ", int(beyond), " outside its parent ", axis ? "in height" : "in width");
    }
    for (auto& child : node.children) check(*child, child->name.empty() ? path : path + "/" + child->name);
}
}  // namespace

int main(int count, char** words) {
    // Without a picture's name the last template would be overwritten.
    if (count < 3 || !std::string_view(words[count - 1]).ends_with(".png")) {
        std::fprintf(stderr, "look <template…> <picture.png>\n");
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    useFolders(GetStreamingPath(), projectFolder() + "build/");
    redirectLog([](Level, std::string_view line) { complain(line); });
    Obj window;
    for (int i = 1; i + 1 < count; i++) {
        if (float height = number<float>(words[i]); height > 0) {
            canvas.y = height;
            continue;
        }
        if (*words[i] == '+') {
            if (Node* part = window[words[i] + 1].show().node()) fillEmpty(*part);
            continue;
        }
        std::string name = std::filesystem::path(words[i]).stem();
        window = makeWindow(name);
        if (auto sample = readFile(projectFolder() + "tests/looks/" + name + ".ui"))
            for (auto& fault : build("tests/looks/" + name + ".ui", *sample, window)) complain(fault);
        else if (window)
            fillEmpty(*window.node());
    }
    Screen screen("look", 1080, int(canvas.y));
    layoutNow();
    for (auto& root : top().children)
        for (auto& part : root->children) check(*part, join(root->name, "/", part->name));
    paint(screen.begin());
    screen.save(words[count - 1]);
    return complaints ? 1 : 0;
}

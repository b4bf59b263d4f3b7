#include <gtest/gtest.h>

#include "engine/core/log.hpp"
#include "engine/scene/behaviour.hpp"
#include "engine/scene/ease.hpp"
#include "engine/scene/frame.hpp"
#include "engine/scene/node.hpp"
#include "engine/scene/scenes.hpp"
#include "engine/scene/tween.hpp"

namespace {
std::string heard;  // what happened, in order
void say(std::string_view what) { heard += (heard.empty() ? "" : " ") + std::string(what); }
std::string all() { return std::exchange(heard, {}); }

struct Scenes : testing::Test {
    Frame frame;
    std::vector<std::string> logged;
    Scenes() {
        heard.clear();
        frameTime = {};
        redirectLog([this](Level, std::string_view line) { logged.emplace_back(line); });
    }
    ~Scenes() override {
        endScenes();
        redirectLog({});
    }
    void pass(float seconds, float each = 0.1f) {
        for (double until = frameTime.now[1] + seconds - 1e-4; frameTime.now[1] < until;) frame.run(each);
    }
};

// Says what happens to it.
struct Witness : Behaviour {
    std::string name;
    explicit Witness(std::string name) : name(std::move(name)) {}
    void created() override { say(name + "+"); }
    void shown() override { say(name + "^"); }
    void started() override { say(name + "!"); }
    void hidden() override { say(name + "v"); }
    void destroyed() override { say(name + "-"); }
};
}  // namespace

TEST_F(Scenes, HooksFollowWhatCanBeSeen) {
    Obj window = makeRoot("Window").hide(), panel = window["Panel"];
    panel.show();
    logged.clear();
    attach(window, std::make_unique<Witness>("W"), Create::whenSeen);
    attach<Witness>(panel, "P");
    EXPECT_EQ(all(), "P+") << "a part is created hidden or not, a window when it is first shown";
    window.show();
    EXPECT_EQ(all(), "W+ W^ P^");
    window.show();
    panel.hide(), panel.show();
    EXPECT_EQ(all(), "Pv P^") << "both within one frame";
    window.hide(), panel.hide(), panel.show(), window.show();
    EXPECT_EQ(all(), "Wv Pv W^ P^");
    pass(0.3f);
    EXPECT_EQ(all(), "W! P!");
    window.destroy();
    EXPECT_EQ(all(), "Wv Pv W- P-");
    EXPECT_FALSE(window || panel || findRoot("Window"));
    EXPECT_TRUE(logged.empty());
}

/*
 * Loads small texts as templates and checks the faults they log, the values they take from a base
 * and how a picture with frames runs and ends. faultsOf catches the log during one load, while the
 * result goes into the shared templates, so each check has to follow the load of its own text. The
 * last load is the real battle.txt, which must be without fault.
 */
#include "battle/templates.hpp"

#include <gtest/gtest.h>

#include "battle/draw/poses.hpp"
#include "engine/core/files.hpp"
#include "engine/core/log.hpp"
#include "engine/world/world.hpp"

static std::vector<std::string> faultsOf(std::string_view text) {
    std::vector<std::string> faults;
    // The lambda refers to the local list, so the log has to be given back before the function
    // returns.
    redirectLog([&](Level, std::string_view line) { faults.emplace_back(line); });
    loadTemplates(text);
    redirectLog({});
    return faults;
}

void EffectDeleteSystem(World&, float dt);

TEST(Templates, WhatMeansNothingIsAFaultWithItsLine) {
    struct {
        const char *text, *fault;
    } rows[] = {{"moth Wing size=0.8 r=0.3 layers=monsters\n  🌙 x=0.2 y=-1", ""},
                {"sign rides y=0.5\nstun sign 💫", ""},
                {"moth Wing\n\nwolf Fang y=0.5", "battle.txt:3: has a place, but rides on nobody: wolf"},
                {"moth Wing sise=0.8", "battle.txt:1: means nothing: sise=0.8"},
                {"moth Wing size=big", "battle.txt:1: means nothing: size=big"},
                {"moth Wing layers=monsters,moths", "battle.txt:1: means nothing: layers=monsters,moths"},
                {"moth Wing tint=red", "battle.txt:1: means nothing: tint=red"},
                {"  🌙 x=0.2", "battle.txt:1: a child without a parent: 🌙 x=0.2"}};
    for (auto [text, fault] : rows) {
        auto faults = faultsOf(text);
        EXPECT_EQ(faults.empty() ? "" : faults.front(), fault);
        EXPECT_LE(faults.size(), 1u) << text;
    }
    faultsOf("sign rides y=0.5\nstun sign 💫");
    EXPECT_EQ(templates.placeOf("stun").y, 0.5f) << "from its base";
    faultsOf("moon frames=🌑,🌓,🌕 speed=2 lasts=1.6");
    World world;
    Entity moon = world.later().copy(templates["moon"]);
    world.playBack();
    // At speed 2 a frame lasts 0.5 seconds, so the fourth look, at 1.5, is the first picture
    // again. The fourth round ends at 2 seconds, past the 1.6 it lasts.
    for (std::string_view phase : {"🌑", "🌓", "🌕", "🌑"}) {
        SheetSystem(world, 0);
        EXPECT_EQ(world.find<Sheet>(moon)->picture, pictureOf(phase)) << phase;
        SheetSystem(world, 0.5f);
        EffectDeleteSystem(world, 0.5f);
    }
    world.playBack();
    EXPECT_FALSE(world.alive(moon)) << "after its time";
    const Sheet* lost = templates["sun"].find<Sheet>();
    ASSERT_TRUE(lost) << "whoever shows it changes its look";
    EXPECT_FALSE(lost->picture);
    EXPECT_EQ(faultsOf(readFile(GetStreamingPath() + "battle.txt").value()), std::vector<std::string>{});
}

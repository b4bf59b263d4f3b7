/*
 * Checks the host link: a handler offered under a name serves call and ask until an empty one
 * replaces it, and what another thread says waits for runArrived to bring it to the listener on
 * the main thread.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/worker.hpp"
#include "engine/link/host.hpp"
#include "tests/log.hpp"

TEST(Host, IsCalledByNameAndAnswersOnTheMainThread) {
    std::string seen;
    EXPECT_FALSE(host::call("OnLogin", {"qq"}));
    host::offer("OnLogin", [&](const host::Texts& texts) { return seen = texts.at(0); });
    host::offer("openUrl", [&](const host::Texts& texts) { return seen = texts.at(0); });
    EXPECT_TRUE(host::call("OnLogin", {"qq"}));
    EXPECT_EQ(host::ask("OnLogin", {"wx"}), "wx");

    EXPECT_TRUE(host::openWebPage("https://example.org"));
    EXPECT_FALSE(host::openWebPage("file:///etc/passwd"));
    EXPECT_EQ(seen, "https://example.org");
    // Without a handler, openWebPage has to look for a program, and the empty PATH leaves none to
    // find.
    host::offer("openUrl", {});
    setenv("PATH", "", 1);
    EXPECT_FALSE(host::openWebPage("https://example.org")) << "no program for it";

    HeardLog log;
    // The handler's texts.at(0) throws on the empty list; call turns that into false and a log
    // line.
    EXPECT_FALSE(host::call("OnLogin")) << "it needs a text";
    EXPECT_TRUE(log.read().starts_with("调用《OnLogin》异常: "));

    host::listen([&](const std::string& message) { seen = message; });
    std::thread([] { host::say("{}"); }).join();
    EXPECT_NE(seen, "{}");
    runArrived();
    EXPECT_EQ(seen, "{}");
    host::listen({});
    host::offer("OnLogin", {});
    EXPECT_FALSE(host::call("OnLogin", {"qq"}));
}

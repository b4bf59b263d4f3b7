// A command to the local server and back, beside a plain POST of the same bytes.
#include <benchmark/benchmark.h>

#include "engine/core/compress.hpp"
#include "foundation/settings.hpp"
#include "net/userProxy.hpp"
#include "tests/net/online.hpp"

namespace {
void command_round_trip(benchmark::State& state) {
    Measured online;
    // The session has to exist before the loop, as the command is sent in its name.
    if (!resultOf(UserProxy::UserLogin("bench", 1, "bench"))) return state.SkipWithError("no login");
    for (auto _ : state) {
        UserProxy::SetAnimation(1);
        exchangeAll();
    }
}
BENCHMARK(command_round_trip)->UseRealTime();

void bare_post(benchmark::State& state) {
    Measured online;
    if (!resultOf(UserProxy::UserLogin("bench", 1, "bench"))) return state.SkipWithError("no login");
    // Built once, after the login has filled in `me`, so the loop times neither the text nor its
    // compression.
    std::string body =
        deflated(commandDetail::requestText({me.uid, me.zoneid, me.TK}, CmdCode::user_setAnimation, "[1]"));
    HttpClient client;
    for (auto _ : state)
        if (client.post(FSConfig::Ins().Server_URL, body).status != 200) return state.SkipWithError("no reply");
}
// Real time, because waiting for a reply uses hardly any processor time of this thread.
BENCHMARK(bare_post)->UseRealTime();
}  // namespace

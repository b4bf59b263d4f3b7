/*
 * Keeps a heartbeat going, fetches system messages and turns them into coloured text for the
 * banner. A single timer, started again after each tick, drives the heartbeat. Two flags can mute
 * the heartbeat and the requests separately.
 */
#include "net/systemProxy.hpp"

#include "engine/core/text.hpp"
#include "engine/scene/timer.hpp"
#include "engine/ui/words.hpp"
#include "foundation/logHelper.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/textColors.hpp"

static Answer<> beat() {
    int64_t sent = serverNow();
    co_await SystemProxy::Heartbeat();
    if (int64_t delay = serverNow() - sent; delay > 0) LogHelper::LogWarning("通讯延时大概", delay, "秒");
}

static Timer next;
void SystemProxy::stopHeartbeat() { next.cancel(); }
void SystemProxy::startHeartbeat() {
    // Cancelling first keeps one timer alive even if this is called twice.
    stopHeartbeat();
    LogHelper::Log("tStartStartStart---------0");
    next = Timer(30, Clock::real, [] {
        // The flag is read at each tick and the timer goes on regardless, so switching it back on
        // takes effect within 30 seconds.
        if (heartBeatTag) beat();
        startHeartbeat();
    });
}

Answer<SystemProxy::SystemProxyRetVo> SystemProxy::Request(uint32_t since) {
    if (BroadcastTag) return request(since);
    Answer<SystemProxyRetVo> nothing;
    // Completes the answer at once, so a caller that awaits it isn't left hanging.
    nothing.arrive();
    return nothing;
}

std::string SystemProxy::SystemMessageVo::GetMsg() const {
    using namespace WindowsTextColorConst;
    if (type < 1 || type > 5) return "";
    bool namesPlace = type <= 2;  // player, place, gem, quality; the others leave out the place
    size_t gem = namesPlace ? 2 : 1;
    // Types 1 and 2 need four entries, the others three. For type 4 with {"A", "B", "6"}, gem is
    // 1, the way is ways[1], and quality 6 colours B red.
    if (datas.size() < gem + 2) return "";
    static constexpr const char* ways[] = {"在活动中", " 通过璀璨宝箱", " 通过合成"};
    std::string way = namesPlace ? datas[1] + "," : ways[type - 3];
    int quality = number<int>(datas.back());
    std::string_view colours[] = {mQuality_Orange, mQuality_red, mQuality_yellow};
    bool isRare = quality >= 5 && quality <= 7;
    std::string what = isRare ? GetColorText(colours[quality - 5], datas[gem]) : datas[gem];
    // Tags in the player's name are removed before the name gets its own colour.
    return join("恭喜玩家", GetColorText(mQuality_Orange, withoutTags(datas[0])), way, "获得了", type >= 4 ? " " : "",
                what, "宝石！");
}

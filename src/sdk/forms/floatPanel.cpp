// A button at the edge of the screen for players who are logged in through the game's own account service. Until they
// hide it, it reports to that service that they play, and ends a minor's game at the daily limit.
#include <algorithm>

#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/scene/tween.hpp"
#include "engine/ui/layout.hpp"
#include "foundation/settings.hpp"
#include "kit/questions.hpp"
#include "kit/webPages.hpp"
#include "sdk/forms/passwords.hpp"

namespace {
constexpr const char* buttons[] = {"Image0", "Image1", "Image2", "Image3"};

Answer<> hideButton() {
    bool sure = co_await ask("隐藏悬浮按钮？下次登录后会再次显示。", "隐藏按钮");
    if (sure) closeWindow("FloatPanel");
}
}  // namespace

void FloatPanel::created() {
    ui.keep();
    btnPanl = ui["ButtonPanel"].move({0, canvas.y / 5 - 56});  // its centre is a fifth of the height below the top
    Obj handle = btnPanl["MainImage"];
    onEveryTap(handle, [this] { IsOpenPanl(!isOpenPanl); });
    onDrag(handle, [this](Drag by) { drag(by); });
    std::function<void()> opens[] = {
        [] { openPage(FSConfig::Ins().Maker_URL); },
        [] { open<PayInfoPanel>(); },
        [] { open<ResetPassPanel>(); },
        [] { hideButton(); },
    };
    for (int i = 0; i < 4; i++)
        onTap(btnPanl[buttons[i]], [this, open = opens[i]] {
            IsOpenPanl(false);
            open();
        });
}

void FloatPanel::Init() {
    upLoad = true;  // another player may have logged in
    curTime = 0;
    IsOpenPanl(false);
}

void FloatPanel::IsOpenPanl(bool open) {
    if (std::exchange(isOpenPanl, open) == open) return;
    for (const char* name : buttons)
        if (open && (name != buttons[0] || !FSConfig::Ins().Maker_URL.empty())) btnPanl[name].show();
    bool isOnLeft = btnPanl.moved().x <= 0;
    play(btnPanl, open       ? isOnLeft ? "OpenAnimationOnLeft" : "OpenAnimationOnRight"
                  : isOnLeft ? "CloseAnimationOnLeft"
                             : "CloseAnimationOnRight");
}

void FloatPanel::drag(Drag by) {
    if (by.phase == Drag::begin) IsOpenPanl(false);
    constexpr float heightOpen = 580;
    Point at = btnPanl.moved(), room{canvas.x - btnPanl.size().x, canvas.y - heightOpen};
    at = {at.x + by.by.x, at.y + by.by.y};
    if (by.phase == Drag::end) {
        at.x = at.x > room.x / 2 ? room.x : 0;
        at.y = std::clamp(at.y, 0.f, room.y);
    }
    btnPanl.move(at);
}

void FloatPanel::update(float dt) {
    btnPanl.show(!isOpen("UI_BattleMainWindow"));  // in a fight it would be in the way of the thumb; the reports go on
    constexpr float spaceTime = 15;
    if (!upLoad || !UserManager::user || (curTime += dt) < spaceTime) return;
    curTime = 0;
    report();
}

Routine FloatPanel::report() {
    const std::string account = UserManager::user->account;
    std::string text = join("addTs=0&pid=", account);
    text += "&sign=" + md5(text + FSConfig::Ins().keyStr);
    Answer<std::string> asked = UserManager::NetRequest(FSConfig::Ins().realReport_url(), text, UserManager::Shown::no);
    std::string answer = co_await asked;
    RealInfo_ret info{.ret = 1};
    guarded("time played", [&] { info = fromJson<RealInfo_ret>(answer); });
    bool isLate = !UserManager::user || UserManager::user->account != account;  // he has logged out
    if (info.ret || isLate) co_return;
    upLoad = info.data.ageType != "00";
    if (!upLoad || info.data.todayGameTime < longestPlayOfMinors) co_return;
    co_await mustAsk("根据国家相关规定，未成年玩家每日游戏时间不得超过1.5小时。", "", "确定", "");
    host::quit();
}

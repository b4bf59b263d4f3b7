#include "sdk/sdkCallBack.hpp"

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/link/host.hpp"
#include "foundation/functions.hpp"
#include "kit/covers.hpp"
#include "kit/kit.hpp"
#include "kit/levelManager.hpp"
#include "net/payProxy.hpp"
#include "net/seasonPass.hpp"
#include "net/taskProc.hpp"

namespace {
Answer<> advert, payment;

void watched(const std::string& result) {
    logInfo("advert: ", result);
    if (!advert.open()) return;
    if (result != "PlayAdSuccess") return advert.fail();
    TaskProc::LookGuangGao();
    advert.arrive();
}

// The channel's own button can change the account at any time. Then all windows of the old player must go.
void restart() {
    auto& levels = LevelManager::Instance();
    if (levels.mCurLevel == E_Level::Login || levels.mCurLevel == E_Level::HotUpdate)
        return;  // it has restarted already
    unloadWindows();
    levels.LoadLevel(E_Level::HotUpdate);
}

void showGoods(const PayProxy::DeliverRet& delivered) {
    for (auto& pass : ActiveProc::passes)  // a pass shows what it has unlocked
        if (delivered.mod == pass.mod && SDKCallBack::showPass) SDKCallBack::showPass(pass.type);
    Items goods = delivered.items();
    goods.empty() ? void(ask("交易完成", "", "确定", "")) : void(showRewards(goods));
}

// The order is paid, so the game server must deliver the goods even over a bad connection. After a refusal or a lost
// connection it is asked again, up to ten times within 20 seconds. If that fails, the player is told, and the next
// login brings the goods.
Answer<> PaySucceesCall(std::string order) {
    using namespace std::chrono;
    Answer<> paid = payment;
    std::optional<Waiting> shown;
    if (!isOpen("UI_BattleMainWindow")) shown.emplace();  // a fight would go on below it
    auto id = readNumber<int64_t>(order);
    auto end = steady_clock::now() + 20s;
    for (int attempt = 0; id && attempt < 10 && steady_clock::now() < end; attempt++) {
        auto delivered = co_await PayProxy::PayDeliverGoods(*id).outcome();
        // He has logged out, or another player has signed in since: what is still missing comes when he is back.
        if (isOpen("UI_LoginWindow") || int(ErrCode::pay_order_uid) == delivered.refusal.code) co_return;
        if (delivered || int(ErrCode::pay_order_drawed) == delivered.refusal.code) {
            shown.reset();
            paid.arrive();                             // the shop behind the pop-up updates at once
            if (!co_await canSeeRewards()) co_return;  // who didn't wait for the channel may be in a fight
            try {
                showGoods(delivered ? *delivered : PayProxy::DeliverRet());
            } catch (const std::exception& fault) { ask(fault.what(), "出现异常", "确定", ""); }
            co_return;
        }
        // A dialog for each attempt would block the final one below.
        warn(join("发货服务器返回错误码:", delivered.refusal.code));
        co_await wait(1);
    }
    shown.reset();
    co_await mustAsk("发货失败,请重新登陆自动补单", "警告", "确定", "");
    host::quit();
}
}  // namespace

Answer<> SDKCallBack::GuangGao() {
    advert.fail();
    advert = {};
    Answer<> mine = advert;
    if (me.privateState.honourCardShop_ts > 0) {
        toast("特权月卡免广告直接获取奖励");
        mine.arrive();
    } else if (!host::call("OnGuanggao", {CorvidGameSDK::plantName})) {
        mine.arrive();
    }
    return mine;
}

Answer<> SDKCallBack::Pay(const CorvidGamePayData& what) {
    payment.fail();
    payment = {};
    Answer<> mine = payment;
    if (!CorvidGameSDK::Pay(what)) mine.fail();
    return mine;
}

void SDKCallBack::init(const CorvidGameCallbackData& message) {
    const std::string& action = message.action;
    if (action == "initSuccees" && InitCompelete) InitCompelete(message);
    if (action == "loginSuccees") LoginCompelete ? LoginCompelete(message) : restart();
    if (action == "loginCancle" && LoginCancelled) LoginCancelled(message);
    if (action == "logoutSuccees") LogoutCompelete ? LogoutCompelete(message) : restart();
    if (action == "exitSuccees") host::quit();
    if (action == "guanggaoCalback") watched(message.data);
    if (action == "paySuccees") PaySucceesCall(message.data);
    if (action == "payFaill") payment.fail();
}

#include "sdk/sdkCallBack.hpp"

#include "app/flow/covers.hpp"
#include "app/kit/kit.hpp"
#include "app/kit/questions.hpp"
#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/link/host.hpp"
#include "net/payProxy.hpp"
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

// The order is paid: the game server must hand out the goods, whatever the net does meanwhile. It is asked ten times
// when it refuses or can't be reached; who has waited for a reply in vain hears of it at once, and his next login
// brings the goods.
Answer<> PaySucceesCall(std::string order) {
    using namespace std::chrono;
    Answer<> paid = payment;
    std::optional<Waiting> shown(std::in_place);
    auto id = readNumber<int64_t>(order);
    auto end = steady_clock::now() + 20s;
    for (int attempt = 0; id && attempt < 10 && steady_clock::now() < end; attempt++) {
        auto delivered = co_await PayProxy::PayDeliverGoods(*id).outcome();
        if (delivered || int(ErrCode::pay_order_drawed) == delivered.refusal.code) {
            shown.reset();
            paid.arrive();  // the shelf shows what was bought, whatever lies over it now
            Items goods = delivered ? delivered->items() : Items();
            goods.empty() ? void(ask("交易完成", "", "确定", "")) : void(showRewards(goods));
            co_return;
        }
        // A dialog for each attempt would block the final one below.
        warn(join("发货服务器返回错误码:", delivered.refusal.code));
        co_await wait(1, Clock::real);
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
    showFor(1.5f, "正在拉取支付窗体,请稍等.");
    if (!CorvidGameSDK::Pay(what)) mine.fail();
    return mine;
}

void SDKCallBack::init(const CorvidGameCallbackData& message) {
    auto tell = [&](const sdkcallbackdelegate& hook) {
        if (hook) hook(message);
    };
    const std::string& action = message.action;
    if (action == "initSuccees") tell(InitCompelete);
    if (action == "loginSuccees") tell(LoginCompelete);
    if (action == "logoutSuccees") tell(LogoutCompelete);
    if (action == "exitSuccees") host::quit();
    if (action == "guanggaoCalback") watched(message.data);
    if (action == "paySuccees") PaySucceesCall(message.data);
    if (action == "payFaill") payment.fail();
}

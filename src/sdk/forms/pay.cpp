// Purchases through the game's own service: an order of the game server, paid in the app of WeChat or Alipay.
#include <nlohmann/json.hpp>

#include "engine/core/log.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/constants.hpp"
#include "kit/messages.hpp"
#include "kit/questions.hpp"
#include "player/player.hpp"
#include "sdk/forms/forms.hpp"
#include "sdk/sdkCallBack.hpp"

void PayPanel::created() {
    BaseUIForm::created();
    ui.keep();  // the payment app may answer when the player has closed this form and begun a fight
    onTap(ui["ClickImage"], [this] { GoBackParent(); });
    onEveryTap(panel()["PanelZFB"], [this] { PayWay(false); });
    onEveryTap(panel()["PanelWechat"], [this] { PayWay(true); });
    onTap(panel()["PayButton"], [this] { SendPayDataToSever(); });
}

// Fills the order that SendPayDataToSever posts later, so it must run before the pay button is
// used. The buyer comes from `me`, the goods from the caller. Alipay is marked first, through
// PayWay(false).
void PayPanel::Init(const CorvidGamePayData& what) {
    order = {.accountId = me.uid,
             .amount = what.amount,
             .callbackInfo = what.callbackinfo,
             .zoneid = what.zoneid,
             .product_id = what.productid,
             .product_name = what.productname,
             .product_count = what.productcount,
             .product_price = what.productprice,
             .party_id = what.partyid,
             .party_name = what.partyname,
             .ageRange = what.ageRange,
             .clientVer = ClientVer().text()};
    panel()["MonyText"].text(what.amount, "元");
    panel()["PrutNameText"].text(what.productname);
    PayWay(false);
}

// The flag chooses the address that SendPayDataToSever posts to. The two ticks show opposite
// values of it, so exactly one way is marked.
void PayPanel::PayWay(bool throughWechat) {
    wechat = throughWechat;
    panel()["PanelZFB/ImageTrue"].show(!wechat);
    panel()["PanelWechat/ImageTrue"].show(wechat);
}

// The window that waits for the goods must hear of it, or it would wait for ever.
void PayPanel::GoBackParent() {
    BaseUIForm::GoBackParent();
    SDKCallBack::init({.action = "payFaill", .msg = "支付取消", .data = cpOrid});
}

// Posts the order and hands the reply to the payment app. The result comes later, through
// GetPayResults. After a refusal the form stays open, so the player can tap again.
Routine PayPanel::SendPayDataToSever() {
    Busy busy(panel()["PayButton"]);
    auto& addresses = FSConfig::Ins();
    Answer<std::string> asked = UserManager::NetRequest(wechat ? addresses.payWx() : addresses.payZfb(), toJson(order));
    auto answer = co_await asked.outcome();
    if (!answer) co_return toast(answer.refusal.why);
    // parse() and at() throw on malformed text or a field that isn't there, hence the guard. An
    // ordered_json keeps the server's order of keys when platformInfo is dumped again.
    guarded("order", [&] {
        auto made = nlohmann::ordered_json::parse(*answer);
        // NetRequest arrives with the text of a refusal too, so the service's own verdict has to
        // be read here.
        if (made.at("err") != "0") return toast(made.at("msg"));
        // Kept before the app is called, because GetPayResults and GoBackParent pass this number
        // on, and the delivery of the goods is asked for with it.
        cpOrid = made.at("cpOrderId");
        // The reply decides which app opens, not the `wechat` flag: "wx" gives payWeChat, any
        // other code payZFB.
        const char* app = made.at("platformCode") == "wx" ? "payWeChat" : "payZFB";
        CorvidGameSDK::CallOther(app, made.at("platformInfo").dump());
    });
}

// Takes two kinds of messages. "checkInstallApk" sends the order if the app is there, or else
// offers to install it, and leaves the form open. Any other message ends the purchase:
// "paySuccees" is a success, the rest are failures whose data is shown to the player.
void PayPanel::GetPayResults(const std::string& what, const std::string& data) {
    if (what == "checkInstallApk") {
        data == "hasInstall" ? void(SendPayDataToSever()) : void(install());
        return;
    }
    bool paid = what == "paySuccees";
    toast(paid ? "支付成功" : data);
    // GoBackParent() would be wrong here: it sends payFaill, which would fail the waiting payment
    // before the success is told.
    close();
    SDKCallBack::init(
        {.action = paid ? "paySuccees" : "payFaill", .msg = paid ? "支付成功" : "支付失败", .data = cpOrid});
}

// A no changes nothing: the form stays open, and the other way to pay can still be chosen.
Answer<> PayPanel::install() {
    bool wanted = co_await ask("使用微信支付需要先安装微信。", "微信支付", "安装", "取消");
    if (wanted) CorvidGameSDK::CallOther("installApk", "");
}

// Lists the paid orders of the account. A user must be logged in, since `user` is read without a
// test. Rows of an earlier visit are cleared before the request, so they don't show while it runs.
Routine PayInfoPanel::Init() {
    Obj list = panel()["ScrollView"], none = list["Viewport/NohavedText"];
    list.listOf("Viewport/PayItemPanel").clear();
    none.hide();
    // A reference into `user`, which a logout resets. It is used only before the co_await.
    const std::string& uid = UserManager::user->userId;
    std::string request = toJson(PayRecordsRequest{uid, md5(uid + FSConfig::Ins().payRecordsKey)});
    Answer<std::string> asked = UserManager::NetRequest(FSConfig::Ins().chargeInfoUrl(), request);
    auto answer = co_await asked.outcome();
    PayRecords records;
    // Both a failed request and unreadable text leave `records` empty, so the same label serves
    // for the error and for an empty list. Only its words differ.
    bool read = answer && guarded("payment records", [&] { records = fromJson<PayRecords>(*answer); });
    none.text(read ? "暂无充值记录!" : "网络请求错误，请稍候再试!").show(records.array.empty());
    for (const PayRecords::Order& order : records.array) {
        Obj row = list.add("Viewport/PayItemPanel");
        row["ProductName"].text(order.product_name);
        row["OrderId"].text(order.cpOrderId);
        row["Time"].text(order.order_ts);
        // The amount counts hundredths of a yuan: 1234 gives 12 and 34, shown as 12.34元.
        int fen = number<int>(order.amount);
        row["Amount"].text(fen / 100, '.', two(fen % 100), "元");
        row["Status"].text("已完成");
    }
}

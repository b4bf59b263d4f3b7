/*
 * Keeps the book of purchases in one save file and takes an order from the form to the payment. An
 * order is saved unpaid with a random token, the payment app sends that token back to mark it
 * paid, and the game then fetches paid orders by number or by account. The public methods hold the
 * mutex for their whole run, while the private helpers expect it to be held already and must not
 * lock it again. Nothing is cached: a method reads the whole book, and writes it back if it
 * changed something.
 */
#include "server/game/orders.hpp"

#include "config/store/store.hpp"
#include "engine/core/md5.hpp"
#include "engine/core/recordOps.hpp"
#include "engine/core/text.hpp"
#include "foundation/dates.hpp"
#include "foundation/serverClock.hpp"
#include "foundation/settings.hpp"
#include "net/accountService.hpp"
#include "net/shopProxy.hpp"
#include "server/game/answers.hpp"
#include "server/random.hpp"
#include "server/saves.hpp"

namespace {
struct PayAnswer {
    RECORD(PayAnswer);
    FIELD(std::string, err);  // "0": the order was made
    FIELD(std::string, cpOrderId);
    FIELD(std::string, platformCode);  // "wx", or anything else for Alipay
    FIELD(PayReceipt, platformInfo);
    FIELD(std::string, msg);
};

// The price comes from the shop table and not from the request. An empty uid or an unknown product
// throws here, before anything is saved.
Order orderOf(const std::string& uid, const std::string& product, const std::string& name) {
    int id = number<int>(product);
    if (uid.empty() || !config().shop.has(id)) throw BadData("no product " + product);
    return {.uid = uid, .product = id, .name = name, .price = config().shop[id].price, .ts = deviceNow()};
}
}  // namespace

Orders::Book Orders::read() const {
    Book all;
    readSave(file, all);
    return all;
}

std::string Orders::add(Order order) {
    Book all = read();
    // The time in seconds is followed by three digits from the size of the book: at 1700000000
    // with 12 orders the number is 1700000000012. Orders are not removed, so a second order within
    // the same second gets 013. The remainder keeps the size from spilling into the time.
    std::string id = std::to_string(deviceNow() * 1000 + int64_t(all.size() % 1000));
    all[id] = std::move(order);
    writeSave(file, all);
    return id;
}

std::string Orders::imitate(const std::string& uid, const std::string& product, const std::string& name) {
    std::lock_guard hold(lock);
    Order order = orderOf(uid, product, name);
    // No token is set, so this order can't be paid again through the payment app.
    order.paid = true;
    return toJson(ShopProxy::ImitateBuyRet{.cpOrderId = add(order)});
}

std::string Orders::order(const std::string& request, const char* platform) {
    std::lock_guard hold(lock);
    auto what = fromJson<PayOrder>(request);
    Order order = orderOf(what.accountId, what.product_id, what.product_name);
    // The form may show an old price. This refusal is a normal reply that the form can display,
    // not an exception, and no order is saved.
    if (number<int>(what.amount) != order.price) return R"({"err":"8806","msg":"商品价格已变化，请重新打开商店！"})";
    order.token = drawn(32, "0123456789abcdef");
    PayReceipt receipt{.name = order.name, .amount = std::to_string(order.price), .token = order.token};
    // The number exists only once the order is saved, so the receipt gets it last.
    receipt.cpOrderId = add(order);
    return toJson(PayAnswer{"0", receipt.cpOrderId, platform, receipt, ""});
}

std::string Orders::pay(const std::string& text) {
    std::lock_guard hold(lock);
    auto receipt = fromJson<PayReceipt>(text);
    Book all = read();
    Order* order = all.find(receipt.cpOrderId);
    // The test for an empty token matters for test purchases: they have none, and a receipt
    // without a token would otherwise match them. Sending the same receipt twice does no harm,
    // since the order just stays paid.
    if (!order || order->token.empty() || order->token != receipt.token) throw BadData("a payment without its order");
    order->paid = true;
    writeSave(file, all);
    return "ok";
}

std::string Orders::charged(const std::string& text) {
    std::lock_guard hold(lock);
    auto request = fromJson<PayRecordsRequest>(text);
    if (request.sign != md5(request.uid + FSConfig::Ins().payRecordsKey)) throw BadData("a wrong signature");
    PayRecords records;
    // The book returned by read lives until the loop ends, so the references into it stay good.
    for (auto& [id, order] : read())
        if (order.uid == request.uid && order.paid) {
            std::tm at = FromUnixStamp(order.ts);
            // The text takes 16 characters and the closing zero, as in "2024-01-31 08:05", so it
            // fits.
            char time[20];
            std::strftime(time, sizeof time, "%Y-%m-%d %H:%M", &at);
            // The price is kept in yuan and listed in hundredths: 6 becomes "600".
            records.array.push_back({order.name, id, std::to_string(order.price * 100), time});
        }
    return toJson(records);
}

// Says nothing about delivery: an order that was already delivered is returned too, and the caller
// must check that. The result is a copy, because the book is gone after the return.
Order Orders::paidOrder(const std::string& id, const std::string& uid) {
    std::lock_guard hold(lock);
    const Book all = read();
    const Order& order = needed(all.find(id), ErrCode::pay_order_no);
    if (order.uid != uid) throw Refused{ErrCode::pay_order_uid};
    if (!order.paid) throw Refused{ErrCode::pay_order_paystatus};
    return order;
}

Orders::Book Orders::paidBy(const std::string& uid) {
    std::lock_guard hold(lock);
    Book paid;
    for (auto& [id, order] : read())
        if (order.uid == uid && order.paid) paid[id] = order;
    return paid;
}

void Orders::forget(const std::string& uid) {
    std::lock_guard hold(lock);
    Book all = read();
    bool had = false;
    // Unpaid orders are marked as well, so one that is paid after the deletion isn't delivered
    // either. The mark must be in the order, because the list in the player's record goes away
    // with the record.
    for (auto& [_, order] : all)
        if (order.uid == uid) had = order.delivered = true;
    if (had) writeSave(file, all);
}

#pragma once
// What was bought for real money. Orders outlive the server: what is paid and not yet handed out comes with the next
// login. The numbers of those that were handed out stand in the player's record: one save holds them and the goods.
#include <mutex>

#include "engine/core/record.hpp"

struct Order {
    RECORD(Order);
    FIELD(std::string, uid);
    FIELD(int, product);  // of the table "shop"
    FIELD(std::string, name);
    FIELD(int, price);  // yuan
    FIELD(int64_t, ts);
    FIELD(Secret, token);  // with which the payment app proves that it was paid
    FIELD(bool, paid);
    FIELD(bool, delivered);  // by an earlier program, or to a player who was deleted
};

class Orders {
public:
    using Book = Ordered<std::string, Order>;  // by number

    explicit Orders(std::string file) : file(std::move(file)) {}

    // Each answers a request to the pay endpoints, and throws BadData.
    std::string order(const std::string& wish, const char* platform);  // of the payment form
    std::string pay(const std::string& receipt);                       // of the payment app
    std::string charged(const std::string& wish);                      // all that an account has paid
    // A test purchase, paid at once.
    std::string imitate(const std::string& uid, const std::string& product, const std::string& name);

    Order find(const std::string& id, const std::string& uid);  // that was paid. Throws Refused
    Book paidBy(const std::string& uid);
    void forget(const std::string& uid);  // who begins anew gets nothing of it

private:
    Book read() const;  // these throw SaveFault
    std::string add(Order);
    std::string file;
    std::mutex lock;
};

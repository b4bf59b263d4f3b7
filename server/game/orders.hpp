#pragma once
// Purchases with real money. Orders are saved, so what was paid for but not delivered comes with the next login. The
// player's record lists the delivered orders, so that one save holds both the goods and the fact that they came.
#include <mutex>

#include "engine/core/record.hpp"

struct Order {
    RECORD(Order);
    FIELD(std::string, uid);
    FIELD(int, product);  // of the table "shop"
    FIELD(std::string, name);
    FIELD(int, price);  // yuan
    FIELD(int64_t, ts);
    FIELD(Secret, token);  // with it the payment app proves that the order was paid
    FIELD(bool, paid);
    FIELD(bool, delivered);  // set by an earlier version, or when the player was deleted
};

class Orders {
public:
    using Book = Ordered<std::string, Order>;  // by number

    explicit Orders(std::string file) : file(std::move(file)) {}

    // Each answers a request to the pay endpoints, and throws BadData.
    std::string order(const std::string& request, const char* platform);  // from the payment form
    std::string pay(const std::string& receipt);                          // from the payment app
    std::string charged(const std::string& request);                      // lists all that an account has paid
    // A test purchase, paid at once.
    std::string imitate(const std::string& uid, const std::string& product, const std::string& name);

    Order paidOrder(const std::string& id, const std::string& uid);  // throws Refused
    Book paidBy(const std::string& uid);
    void forget(const std::string& uid);  // after a deletion: a new player with this uid gets none of the goods

private:
    Book read() const;  // these throw SaveFault
    std::string add(Order);
    std::string file;
    std::mutex lock;
};

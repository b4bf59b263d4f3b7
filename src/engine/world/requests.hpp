#pragma once
// What one part of the fight asks of another. A request made between two steps is seen in the coming step, one made
// within a step is seen in the next.
#include <utility>
#include <vector>

struct AnyRequests {
    virtual ~AnyRequests() = default;
    virtual void arrive() = 0;
};

template <class T>
class Requests : public AnyRequests {
public:
    void push(const T& request) { coming.push_back(request); }
    std::vector<T> take() { return std::exchange(here, {}); }  // all waiting ones, in order; none are left
    const std::vector<T>& look() const { return here; }
    void arrive() override {
        here.insert(here.end(), coming.begin(), coming.end());
        coming.clear();
    }

private:
    std::vector<T> coming, here;
};

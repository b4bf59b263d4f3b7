#pragma once
// A handle that reads as none once its thing is destroyed: eight bytes that can be copied and kept anywhere.
#include <cstdint>
#include <vector>

template <class T>
class Weak {
public:
    Weak() = default;
    T* get() const {
        const Slot& at = slots()[slot];
        return at.generation == generation ? at.thing : nullptr;
    }
    explicit operator bool() const { return get(); }
    bool operator==(const Weak&) const = default;

    // Only for the thing itself: `to` makes its handle, `end` makes all copies of it read as none.
    static Weak to(T& thing) {
        Weak made;
        if (slots()[0].next) {
            made.slot = slots()[0].next;
            slots()[0].next = slots()[made.slot].next;
        } else {
            made.slot = uint32_t(slots().size());
            slots().emplace_back();
        }
        slots()[made.slot].thing = &thing;
        made.generation = slots()[made.slot].generation;
        return made;
    }
    void end() {
        if (!get()) return;
        slots()[slot] = {nullptr, generation + 1, slots()[0].next};
        slots()[0].next = slot;
    }

private:
    struct Slot {
        T* thing = nullptr;
        uint32_t generation = 0;
        uint32_t next = 0;  // the next free slot
    };
    // Never destroyed, since things with static lifetime have handles too.
    static std::vector<Slot>& slots() {
        static auto& all = *new std::vector<Slot>(1);
        return all;
    }
    uint32_t slot = 0, generation = 0;
};

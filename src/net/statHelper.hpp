#pragma once
// Events for the makers' statistics. One leaves each frame, and again when it was lost.
#include <deque>
#include <string>

#include "foundation/singleton.hpp"

struct StatHelper : MonoSingleton<StatHelper> {
    struct EventLog {
        std::string eventName, EArgKey, EArgValue, UID = "-", zoneid = "0";
    };
    std::deque<EventLog> statLogs;

    // Nobody is counted at present: nothing is queued, and nothing leaves.
    void AddEvent(const char* /*eventID*/, const char* /*EArgKey*/, const char* /*EArgValue*/) {}

    void update(float) override;

private:
    Routine send(EventLog);
};

// Told to the host app as well, which has statistics of its own.
void countEvent(const char* event, const char* key, const char* value);

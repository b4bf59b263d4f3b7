#pragma once
// Events for the developers' statistics. One is sent each frame; a lost one is sent again.
#include <deque>
#include <string>

#include "foundation/singleton.hpp"

struct StatHelper : MonoSingleton<StatHelper> {
    struct EventLog {
        std::string eventName, EArgKey, EArgValue, UID = "-", zoneid = "0";
    };
    std::deque<EventLog> statLogs;

    // Switched off at present: nothing is queued, so nothing is sent.
    void AddEvent(const char* /*eventID*/, const char* /*EArgKey*/, const char* /*EArgValue*/) {}

    void update(float) override;

private:
    Routine send(EventLog);
};

// Also reports the event to the host app, which has statistics of its own.
void countEvent(const char* event, const char* key, const char* value);

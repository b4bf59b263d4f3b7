/*
 * Sends queued statistics events to the server, one for each update, and passes new events to the
 * host app as well. An event leaves the queue before it is sent and returns only if the request
 * fails.
 */
#include "net/statHelper.hpp"

#include "engine/link/host.hpp"
#include "foundation/settings.hpp"
#include "net/httpHelperLit.hpp"

void StatHelper::update(float) {
    if (statLogs.empty()) return;
    EventLog next = std::move(statLogs.front());
    // Removed before the request, so the next frame can't send the same event again while this one
    // is under way.
    statLogs.pop_front();
    send(std::move(next));
}
// Taken by value, because the event must outlive the wait for the answer.
Routine StatHelper::send(EventLog event) {
    auto heard = co_await HttpHelperLit::Post(FSConfig::Ins().Server_URL + "service_call/InquireApi/ReportStatLog.php",
                                              {{"eventName", event.eventName},
                                               {"EArgKey", event.EArgKey},
                                               {"EArgValue", event.EArgValue},
                                               {"UID", event.UID},
                                               {"zoneid", event.zoneid}})
                     .outcome();
    // A failed event goes to the back, so the others get their turn first and the order isn't
    // kept.
    if (!heard) statLogs.push_back(std::move(event));
}

void countEvent(const char* event, const char* key, const char* value) {
    host::call("onEvent", {event, key, value});
    StatHelper::Instance().AddEvent(event, key, value);
}

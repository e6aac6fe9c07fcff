// Notifications that the device shows at a given time, also when the program no longer runs. This device has no place
// to show them: they are kept, and count as delivered once their time has come.
#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/time/DateTime.h"

namespace Engine::Notifications {

enum class Status : uint8_t { Unavailable, NotScheduled, Scheduled, Delivered };

struct Channel {
    std::string id;
    std::string name;
    std::string description;
};

struct Notification {
    std::string title;
    std::string text;
    std::string largeIcon; // a picture of the app, by name
    DateTime fireTime;     // local time
};

void Register(const Channel& channel);

// Under an id of the caller's choice, in place of what was there. Without its channel nothing is scheduled.
void Send(const Notification& notification, const std::string& channel, int id);
void Update(int id, const Notification& notification, const std::string& channel); // only while it is scheduled
void Cancel(int id);                                                               // also takes a delivered one away
Status status(int id);

const std::map<int, Notification>& all(); // scheduled and delivered

// Whether the device offers notifications at all; without them every status is unavailable.
void setAvailable(bool on);

} // namespace Engine::Notifications

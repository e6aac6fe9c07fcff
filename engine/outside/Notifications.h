// Notifications that the device shows at a given time, even if the program isn't running. This device can't show any:
// they are only recorded, and count as delivered once their time has come.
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
    std::string largeIcon; // name of a picture in the app
    DateTime fireTime;     // local time
};

void Register(const Channel& channel);

// Schedules a notification, replacing any with the same id. Fails if the channel isn't registered.
void Send(const Notification& notification, const std::string& channel, int id);
void Update(int id, const Notification& notification, const std::string& channel); // only while it is scheduled
void Cancel(int id);                                                               // also removes a delivered one
Status status(int id);

const std::map<int, Notification>& all(); // scheduled and delivered

// Whether the device supports notifications; if not, every status is Unavailable.
void setAvailable(bool on);

} // namespace Engine::Notifications

/*
 * Keeps channels and notifications in maps by id, and works out a status only when asked, by
 * comparing fireTime with the device's clock. Nothing therefore has to run when a notification
 * falls due. Send and Update write to the map that status() and all() read.
 */
#include "engine/outside/Notifications.h"

#include "engine/base/Log.h"
#include "engine/time/DeviceClock.h"

namespace Engine::Notifications {

namespace {

struct State {
    std::map<std::string, Channel> channels;
    std::map<int, Notification> notifications;
    bool available = true;
};

State& state() {
    static State state;
    return state;
}

} // namespace

void Register(const Channel& channel) { state().channels[channel.id] = channel; }

void Send(const Notification& notification, const std::string& channel, int id) {
    if (!state().available) return;
    if (!state().channels.contains(channel)) {
        Log::Error("There is no notification channel " + channel);
        return;
    }
    state().notifications[id] = notification;
}

void Update(int id, const Notification& notification, const std::string& channel) {
    // A delivered or unknown id is left alone. A new fireTime that has already passed makes the
    // notification count as delivered at once.
    if (status(id) == Status::Scheduled) Send(notification, channel, id);
}

void Cancel(int id) { state().notifications.erase(id); }

Status status(int id) {
    if (!state().available) return Status::Unavailable;
    const auto found = state().notifications.find(id);
    if (found == state().notifications.end()) return Status::NotScheduled;
    // A fireTime equal to the present moment already counts as delivered.
    return found->second.fireTime > DeviceClock::localNow() ? Status::Scheduled : Status::Delivered;
}

const std::map<int, Notification>& all() { return state().notifications; }
void setAvailable(bool on) { state().available = on; }

} // namespace Engine::Notifications

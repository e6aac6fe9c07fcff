// Schedules notifications through our own Java service.
#pragma once

#include <string>

namespace Engine {
class DateTime;
}

namespace Olvex::Plugins {

// The game itself uses Engine::Notifications instead.
class SimpleNotifier {
public:
    // On devices other than phones this only writes to the log.
    static void ScheduleNotification(const Engine::DateTime& date, const std::string& title, const std::string& body);
    static void CancelAllNotifications(); // has no effect on a phone: the service there can't cancel
};

} // namespace Olvex::Plugins

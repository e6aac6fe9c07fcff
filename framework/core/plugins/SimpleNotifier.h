// Notifications by way of a Java service of our own.
#pragma once

#include <string>

namespace Engine {
class DateTime;
}

namespace Olvex::Plugins {

// The game's own notifications go through Engine::Notifications.
class SimpleNotifier {
public:
    // Off the phone it is only logged.
    static void ScheduleNotification(const Engine::DateTime& date, const std::string& title, const std::string& body);
    static void CancelAllNotifications(); // the phone's service has no way to: what is scheduled there stays
};

} // namespace Olvex::Plugins

/*
 * Hands a notification's time, title and text to a Java class, or logs them if there is no Java
 * bridge. No state is kept here, so a scheduled notification can't be looked up later.
 */
#include "framework/core/plugins/SimpleNotifier.h"

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "engine/outside/Java.h"
#include "engine/time/DateTime.h"

namespace Olvex::Plugins {

void SimpleNotifier::ScheduleNotification(const Engine::DateTime& date, const std::string& title,
                                          const std::string& body) {
    // Whole seconds since 1970. Halves go to the even neighbour: 10.5 becomes 10 and 11.5 becomes
    // 12.
    const auto seconds = Engine::Round::HalfToEven<int64_t>((date - Engine::DateTime::UnixEpoch).totalSeconds());
    if (Engine::Java* java = Engine::Java::bridge()) {
        // Java receives milliseconds: 1700000000 seconds become 1700000000000, which needs 64
        // bits.
        java->Class("com.olvex.androidutility.NotificationService")
            ->Call("scheduleNotification", {seconds * 1000, title, body});
    } else {
        Engine::Log::Plain("No phone to show \"" + title + "\" on at " + std::to_string(seconds));
    }
}

void SimpleNotifier::CancelAllNotifications() {
    if (Engine::Java::bridge()) return;
    Engine::Log::Plain("SimpleNotifierImplementor#CancelAllNotifications called.");
    Engine::Log::Plain("Nothing happened becase running in editor.");
}

} // namespace Olvex::Plugins

// The button that opens the news, with a badge for the number of unread notes.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Advertisement {

class BaseNotificationPage;

class NotificationButton : public Engine::Component {
public:
    Engine::Ref<BaseNotificationPage> notificationPage;
    Engine::Ref<Engine::Object> unread;    // the badge with the number of unread notes
    Engine::Ref<Engine::Label> unreadText; // the number on the badge; may be missing
    bool autoOpenForceNotes = false;       // opens the page at the start if a note demands it (see forceShow)

    void Click();
    void CheckUnread();
    bool ShowForceIfExist(); // opens the page with the first unread forced note; false without one

    void Enabled() override { CheckUnread(); }
    void Started() override {
        if (autoOpenForceNotes) ShowForceIfExist();
    }
};

} // namespace Olvex::Advertisement

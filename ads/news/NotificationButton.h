// The way to the news, with the number of unread ones.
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
    Engine::Ref<Engine::Object> unread;    // the badge
    Engine::Ref<Engine::Label> unreadText; // on it; may be none
    bool autoOpenForceNotes = false;       // a forced note opens the page when the button first appears

    void Click();
    void CheckUnread();
    bool ShowForceIfExist(); // the page with the first unread note that forces itself on the player; false without one

    void Enabled() override { CheckUnread(); }
    void Started() override {
        if (autoOpenForceNotes) ShowForceIfExist();
    }
};

} // namespace Olvex::Advertisement

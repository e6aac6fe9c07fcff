// What the library's own pages of news have in common.
#pragma once

#include <cstdint>

#include "ads/news/NotificationManager.h"
#include "framework/ui/pages/BasePage.h"

namespace Olvex::Advertisement {

// It fills the page on whose object it stands. What was read there is kept when it closes.
class BaseNotificationPage : public Engine::Component {
public:
    Framework::BasePage& page() const { return object().Need<Framework::BasePage>(); }

    virtual void Select(int32_t noteId) = 0;

    void Disabled() override {
        if (auto* manager = NotificationManager::instance()) manager->SaveNotificationList();
    }
};

} // namespace Olvex::Advertisement

// Base class of the pages that show the news.
#pragma once

#include <cstdint>

#include "ads/news/NotificationManager.h"
#include "framework/ui/pages/BasePage.h"

namespace Olvex::Advertisement {

// Stands on the same object as the page that it fills. When the page closes, it saves which notes were read.
class BaseNotificationPage : public Engine::Component {
public:
    Framework::BasePage& page() const { return object().Need<Framework::BasePage>(); }

    virtual void Select(int32_t noteId) = 0;

    void Disabled() override {
        if (auto* manager = NotificationManager::instance()) manager->SaveNotificationList();
    }
};

} // namespace Olvex::Advertisement

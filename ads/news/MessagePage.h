// All news below each other.
#pragma once

#include <optional>
#include <vector>

#include "ads/news/BaseNotificationPage.h"

namespace Engine {
class ScrollView;
}

namespace Olvex::Advertisement {

class MessageItem;

class MessagePage : public BaseNotificationPage {
public:
    Engine::Ref<Engine::ScrollView> scrollView;
    Engine::Ref<Engine::Object> content;    // the parent of the items
    Engine::Ref<Engine::Object> itemPrefab; // with a MessageItem

    void ReLoad(); // builds them, and again in another language
    void CreateNote(const std::shared_ptr<NotificationManager::Notification>& note);
    void Select(int32_t) override {} // they can all be read

    void Enabled() override { ReLoad(); }
    void Started() override { ReLoad(); }

private:
    std::vector<Engine::Ref<MessageItem>> items_;
    std::optional<Framework::Language> loadedLanguage_; // none: nothing is built
};

} // namespace Olvex::Advertisement

// A page that shows all notes of the news below each other.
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
    Engine::Ref<Engine::Object> content;    // the parent object of the items
    Engine::Ref<Engine::Object> itemPrefab; // the template of an item, with a MessageItem

    void ReLoad(); // builds the items, and builds them anew after a change of language
    void CreateNote(const std::shared_ptr<NotificationManager::Notification>& note);
    void Select(int32_t) override {} // there is nothing to choose: all notes are visible

    void Enabled() override { ReLoad(); }
    void Started() override { ReLoad(); }

private:
    std::vector<Engine::Ref<MessageItem>> items_;
    std::optional<Framework::Language> loadedLanguage_; // the language of the items; none before they are built
};

} // namespace Olvex::Advertisement

/*
 * Builds one item for each note that the manager offers, and remembers the language they were
 * built for so that repeated calls cost nothing.
 */
#include "ads/news/MessagePage.h"

#include "ads/news/MessageItem.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/Object.h"
#include "framework/text/Localization.h"

namespace Olvex::Advertisement {

void MessagePage::ReLoad() {
    const Framework::Language language = Framework::Localization::selectedLanguage();
    if (loadedLanguage_ == language) return;
    for (const auto& item : std::exchange(items_, {})) {
        // An item may have been destroyed elsewhere, so its reference is checked first.
        if (item) item->object().Destroy();
    }
    const auto* manager = NotificationManager::instance();
    if (!manager) return;
    for (const auto& note : manager->GetNotifications()) CreateNote(note);
    if (!items_.empty()) scrollView->SetScrollPosition(Engine::Axis::Vertical, 1);
    // Set only at the end: if there was no manager yet, the next Enabled or Started tries again.
    loadedLanguage_ = language;
}

void MessagePage::CreateNote(const std::shared_ptr<NotificationManager::Notification>& note) {
    auto* item = itemPrefab->Copy(*content).Find<MessageItem>();
    if (!item) return;
    item->setNotification(note);
    if (!note->imageUrl().empty()) item->LoadTexture();
    items_.emplace_back(item);
}

} // namespace Olvex::Advertisement

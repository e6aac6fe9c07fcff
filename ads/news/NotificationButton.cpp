/*
 * Opens the news page on a click or for a forced note, and shows the number of unread notes that
 * the manager counts.
 */
#include "ads/news/NotificationButton.h"

#include "ads/news/BaseNotificationPage.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuManager.h"

namespace Olvex::Advertisement {

void NotificationButton::Click() {
    if (notificationPage) notificationPage->page().menu->Show(&notificationPage->page());
}

void NotificationButton::CheckUnread() {
    const auto* manager = NotificationManager::instance();
    // Without a manager the count is 0, which hides the badge.
    const int count = manager ? manager->CountUnread() : 0;
    unread->setActive(count > 0);
    if (unreadText) unreadText->setText(Framework::Format::Convert(count));
}

bool NotificationButton::ShowForceIfExist() {
    const auto* manager = NotificationManager::instance();
    const auto note = manager ? manager->FindForced() : nullptr;
    // Without a page Click would do nothing, so the result must be false even if a forced note
    // exists.
    if (!note || !notificationPage) return false;
    Click();
    notificationPage->Select(note->id());
    return true;
}

} // namespace Olvex::Advertisement

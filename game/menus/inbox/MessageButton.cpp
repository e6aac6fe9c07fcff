/*
 * Keeps the badge of the inbox button up to date and opens the inbox page. FrameStep recounts
 * about once a second, adding the unread news to the messages in the manager's list. Either source
 * may be missing and then adds nothing.
 */
#include "game/menus/inbox/MessageButton.h"

#include "ads/news/NotificationManager.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/inbox/MessagePage.h"
#include "game/state/saving/PrefsData.h"

namespace Olvex::Game {

using Advertisement::NotificationManager;

namespace {

constexpr float Interval = 1; // second

} // namespace

void MessageButton::Enabled() { watch_.Begin(0); }

void MessageButton::FrameStep() {
    if (!watch_.isOver()) return;
    watch_.Begin(Interval);
    CheckUnread();
}

void MessageButton::CheckUnread() {
    const NotificationManager* news = NotificationManager::instance();
    int count = news ? news->CountUnread() : 0;
    if (MessageManager* manager = MessageManager::instance()) {
        // Unwanted invitations have to go before the count is taken, or the badge would include
        // them.
        if (PrefsData::autoRejectInvites()) manager->RejectInvitations();
        count += manager->count();
    }
    unread->setActive(count > 0);
    unreadText->setText(Framework::Format::Convert(count));
}

void MessageButton::Click() {
    if (!page->isInStack()) page->menu->Show(page.get());
}

bool MessageButton::ShowForceIfExist() {
    const NotificationManager* news = NotificationManager::instance();
    // True means that forced news exists, even if Click had nothing to do because the page was
    // already in the stack.
    if (!news || !news->FindForced()) return false;
    Click();
    return true;
}

} // namespace Olvex::Game

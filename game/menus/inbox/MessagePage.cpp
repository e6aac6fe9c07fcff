/*
 * Fills the inbox page with the news at the top and the manager's messages below. UpdateContent
 * only adds and removes what differs, while ShowNews clears the whole list if the news have
 * changed. ReLoad therefore calls ShowNews first and UpdateContent last, which puts the messages
 * back. While the page is enabled, UpdateContent also runs on each reloaded event. Add picks the
 * row's prefab by message type, and InitializeItem gives the row its message.
 */
#include "game/menus/inbox/MessagePage.h"

#include "engine/base/Log.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/objects/Object.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/menus/inbox/NotificationMessageItem.h"
#include "game/state/saving/PrefsData.h"

namespace Olvex::Game {

using Advertisement::NotificationManager;
using Framework::RowData;

void MessagePage::Created() {
    FadePage::Created();
    scrollView->initialize.Add(this, &MessagePage::InitializeItem);
}

void MessagePage::Enabled() {
    FadePage::Enabled();
    MessageManager::reloaded.Add(this, &MessagePage::UpdateContent);
    // Setting the toggle may call InviteMessagesChanged. The flag keeps that from being taken for
    // a choice of the player and saved.
    ignoreChanges_ = true;
    tglInviteMessages->setOn(!PrefsData::autoRejectInvites());
    ignoreChanges_ = false;
}

void MessagePage::Disabled() {
    MessageManager::reloaded.Remove(this, &MessagePage::UpdateContent);
    if (auto* news = NotificationManager::instance()) news->SaveNotificationList();
    FadePage::Disabled();
}

void MessagePage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    ReLoad();
    const auto* news = NotificationManager::instance();
    if (!news) return;
    // Opening the page counts as reading all news, whether or not he scrolls to them. Disabled
    // saves the list.
    for (const auto& note : news->GetNotifications()) note->read = true;
}

void MessagePage::ReLoad() {
    ShowNews();
    if (MessageManager* manager = MessageManager::instance()) manager->Reload();
    // Shows the messages known so far without waiting; the answer to Reload comes later through
    // the reloaded event.
    UpdateContent();
}

// If the news have changed, for example with the language, the whole list is built anew, since they stand at its top.
void MessagePage::ShowNews() {
    const auto* news = NotificationManager::instance();
    if (!news) return;
    NotificationManager::Notes shown;
    for (const RowData& row : scrollView->entries()) {
        const auto message = std::dynamic_pointer_cast<NotificationMessage>(row.As<Message>());
        if (message) shown.push_back(message->notification);
    }
    const NotificationManager::Notes current = news->GetNotifications();
    if (shown == current) return;
    scrollView->Clear();
    for (const auto& note : current) Add(std::make_shared<NotificationMessage>(note));
}

void MessagePage::UpdateContent() {
    MessageManager* manager = MessageManager::instance();
    if (!manager) return;
    manager->RejectInvitations();
    const std::vector<MessageManager::Entry> messages = manager->messages();
    for (const RowData& row : scrollView->entries()) {
        // The cast gives null for news, so their rows are left alone here and only ShowNews
        // replaces them.
        const auto shown = std::dynamic_pointer_cast<GameMessage>(row.As<Message>());
        if (shown && std::ranges::find(messages, shown) == messages.end()) scrollView->Remove(row);
    }
    for (const auto& message : messages) {
        // Compares pointers, not ids, so a message that the manager keeps through a reload doesn't
        // get a second row.
        if (!scrollView->Contains(std::shared_ptr<Message>(message))) Add(message);
    }
}

void MessagePage::Add(const std::shared_ptr<Message>& message) const {
    const auto prefab = std::ranges::find(prefabs, message->type(), [](const auto& each) { return each->type(); });
    if (prefab == prefabs.end()) {
        return Engine::Log::Error("the inbox has no row for messages of type " +
                                  std::to_string(static_cast<int>(message->type())));
    }
    const bool isNews = message->type() == MessageType::Notification;
    // Only news bring their own size; rows for other messages keep the factor 1.
    scrollView->Add(message, &(*prefab)->object(), isNews ? message->sizeFactor() : 1);
}

void MessagePage::InitializeItem(Engine::Object& row, int, const RowData& entry) {
    row.Need<MessageItem>().SetData(entry.As<Message>());
}

void MessagePage::InviteMessagesChanged(bool on) {
    if (ignoreChanges_) return;
    // The toggle says whether invitations are wanted, so the setting is its opposite. It must be
    // set before UpdateContent, where RejectInvitations reads it. Switching off thus removes
    // listed invitations at once; switching on again doesn't bring them back, since their ids stay
    // in readMessages_.
    PrefsData::autoRejectInvites = !on;
    PrefsData::Save();
    UpdateContent();
}

} // namespace Olvex::Game

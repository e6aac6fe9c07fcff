#include "game/menus/inbox/MessagePage.h"

#include "engine/base/Log.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/objects/Object.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/menus/inbox/MessageItems.h"
#include "game/state/saving/PrefsData.h"

namespace Olvex::Game {

using Framework::RowData;

void MessagePage::Created() {
    FadePage::Created();
    scrollView->initialize.Add(this, &MessagePage::InitializeItem);
}

void MessagePage::Enabled() {
    FadePage::Enabled();
    MessageManager::reloaded.Add(this, &MessagePage::UpdateContent);
    ignoreChanges_ = true;
    tglInviteMessages->setOn(!PrefsData::autoRejectInvites());
    ignoreChanges_ = false;
}

void MessagePage::Disabled() {
    MessageManager::reloaded.Remove(this, &MessagePage::UpdateContent);
    FadePage::Disabled();
}

void MessagePage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    ReLoad();
}

void MessagePage::ReLoad() {
    if (MessageManager* manager = MessageManager::instance()) manager->Reload();
    UpdateContent();
}

// Rows of other kinds than the manager's messages are left alone.
void MessagePage::UpdateContent() {
    MessageManager* manager = MessageManager::instance();
    if (!manager) return;
    manager->RejectInvitations();
    const std::vector<MessageManager::Entry> messages = manager->messages();
    for (const RowData& row : scrollView->entries()) {
        const auto shown = std::dynamic_pointer_cast<GameMessage>(row.As<Message>());
        if (shown && std::ranges::find(messages, shown) == messages.end()) scrollView->Remove(row);
    }
    for (const auto& message : messages) {
        if (!scrollView->Contains(std::shared_ptr<Message>(message))) Add(message);
    }
}

void MessagePage::Add(const std::shared_ptr<Message>& message) const {
    const auto prefab = std::ranges::find(prefabs, message->type(), [](const auto& each) { return each->type(); });
    if (prefab == prefabs.end()) {
        return Engine::Log::Error("the inbox has no row for messages of type " +
                                  std::to_string(static_cast<int>(message->type())));
    }
    scrollView->Add(message, &(*prefab)->object());
}

void MessagePage::InitializeItem(Engine::Object& row, int, const RowData& entry) {
    row.Need<MessageItem>().SetData(entry.As<Message>());
}

void MessagePage::InviteMessagesChanged(bool on) {
    if (ignoreChanges_) return;
    PrefsData::autoRejectInvites = !on;
    PrefsData::Save();
    UpdateContent();
}

} // namespace Olvex::Game

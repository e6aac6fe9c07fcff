// The makers' news between the players' messages.
#pragma once

#include "ads/news/MessageItem.h"
#include "game/menus/inbox/MessageItems.h"

namespace Olvex::Game {

struct NotificationMessage : Message {
    using Note = std::shared_ptr<Advertisement::MessageItem::Notification>;

    explicit NotificationMessage(Note note) : notification(std::move(note)) {}

    Note notification;

    MessageType type() const override { return MessageType::Notification; }
    float sizeFactor() const override; // by its lines; three go into a common row
};

class NotificationMessageItem : public MessageItem {
public:
    Engine::Ref<Advertisement::MessageItem> item;

    MessageType type() const override { return MessageType::Notification; }
    void SetData(const std::shared_ptr<Message>& entry) override;

private:
    void Follow() override {} // a note is in one language
};

} // namespace Olvex::Game

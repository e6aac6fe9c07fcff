// Shows the makers' news in the inbox.
#pragma once

#include "ads/news/MessageItem.h"
#include "game/menus/inbox/MessageItems.h"

namespace Olvex::Game {

struct NotificationMessage : Message {
    using Note = std::shared_ptr<Advertisement::MessageItem::Notification>;

    explicit NotificationMessage(Note note) : notification(std::move(note)) {}

    Note notification;

    MessageType type() const override { return MessageType::Notification; }
    float sizeFactor() const override; // depends on the number of lines; a normal row has room for three
};

class NotificationMessageItem : public MessageItem {
public:
    Engine::Ref<Advertisement::MessageItem> item;

    MessageType type() const override { return MessageType::Notification; }
    void SetData(const std::shared_ptr<Message>& entry) override;

private:
    void Follow() override {} // a note is written in one language only
};

} // namespace Olvex::Game

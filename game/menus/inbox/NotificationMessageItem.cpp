/*
 * Gives a note's row its height and passes the note on to the news widget.
 */
#include "game/menus/inbox/NotificationMessageItem.h"

namespace Olvex::Game {

float NotificationMessage::sizeFactor() const {
    constexpr float LinesInARow = 3;
    // Six lines give 2; one to three lines give the minimum of 1.
    return std::max(1.0f, static_cast<float>(notification->lineCount()) / LinesInARow);
}

void NotificationMessageItem::SetData(const std::shared_ptr<Message>& entry) {
    const auto message = std::dynamic_pointer_cast<NotificationMessage>(entry);
    if (!message) return;
    item->setNotification(message->notification);
    item->LoadTexture();
}

} // namespace Olvex::Game

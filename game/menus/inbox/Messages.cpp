/*
 * Turns the contents of player messages into bytes and back, and creates the empty message into
 * which received bytes are read. The type isn't written with the fields, so it has to travel
 * beside the bytes: MakeOf chooses the class by it, and ReadFromBinary then fills the fields in
 * the order in which Write put them.
 */
#include "game/menus/inbox/Messages.h"

namespace Olvex::Game {

std::vector<uint8_t> GameMessage::GetBinaryData() const {
    ServerEncoding::DBinaryWriter writer;
    Write(writer);
    return std::move(writer.bytes);
}

void GameMessage::ReadFromBinary(std::span<const uint8_t> data) {
    ServerEncoding::DBinaryReader reader(data);
    Read(reader);
}

std::shared_ptr<GameMessage> GameMessage::MakeOf(MessageType type) {
    switch (type) {
        case MessageType::InvitedToSquad:
            return std::make_shared<InvitedToSquadMessage>();
        case MessageType::JoinRequestAnswered:
            return std::make_shared<JoinRequestAnsweredMessage>();
        case MessageType::RequestFriendship:
            return std::make_shared<RequestFriendshipMessage>();
        case MessageType::FriendshipRequestAnswered:
            return std::make_shared<FriendshipRequestAnsweredMessage>();
        case MessageType::FriendshipCanceled:
            return std::make_shared<FriendshipCanceledMessage>();
        case MessageType::SendCurrency:
            return std::make_shared<SendCurrencyMessage>();
        case MessageType::LastBattleCanceled:
            return std::make_shared<LastBattleCanceledMessage>();
        case MessageType::FriendshipBlock:
            return std::make_shared<FriendshipBlockMessage>();
        // A type without a class above, such as Notification, gives null, so check the result
        // before reading into it.
        default:
            return nullptr;
    }
}

} // namespace Olvex::Game

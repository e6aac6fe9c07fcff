// Chat rooms: of two users, or of a squad.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/wire/relay/MessageType.h"

namespace Zub::MPServer {

using ServerEncoding::WireTable;

enum class RoomType : uint8_t { User, Squad };

// Asks for the rooms that a user is in; the answer has them.
struct RoomListMSG {
    static constexpr MessageType type = MessageType::RoomList;
    std::string senderId;
    std::vector<std::string> rooms;

    static const WireTable& wireTable();
};

struct GetTextMessagesMSG {
    static constexpr MessageType type = MessageType::GetTextMessages;
    RoomType roomType = RoomType::User;
    uint32_t minMessageId = 0;
    uint32_t maxMessageId = 0;
    std::string requesteeId; // who asks
    std::string roomId;
    int32_t count = 0; // so many at most

    static const WireTable& wireTable();
};

struct TextMessageMSG {
    static constexpr MessageType type = MessageType::TextMessage;
    RoomType roomType = RoomType::User;
    uint32_t messageId = 0; // given by the server; 0: new
    std::string senderId;
    std::string senderName;
    std::string roomId;
    Engine::DateTime dateTime; // of writing
    std::string message;

    // The room of two users, whoever asks.
    static std::string GetUserRoomId(std::string_view userId, std::string_view otherId);

    static const WireTable& wireTable();
};

struct TextMessageCollectionMSG {
    static constexpr MessageType type = MessageType::TextMessageCollection;
    RoomType roomType = RoomType::User;
    std::string roomId;
    std::vector<TextMessageMSG> messages;

    static const WireTable& wireTable();
};

struct DeleteMessageMSG {
    static constexpr MessageType type = MessageType::DeleteMessage;
    RoomType roomType = RoomType::User;
    uint32_t messageId = 0;
    std::string senderId; // who deletes it
    std::string roomId;

    static const WireTable& wireTable();
};

} // namespace Zub::MPServer

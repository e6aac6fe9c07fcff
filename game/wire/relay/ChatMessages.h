// The relay's messages for chat rooms, which belong to two users or to a squad.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/wire/relay/MessageType.h"

namespace Zub::MPServer {

using ServerEncoding::WireTable;

enum class RoomType : uint8_t { User, Squad };

// The request for the rooms of a user, and the answer with the rooms.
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
    std::string requesteeId; // the user who sends the request
    std::string roomId;
    int32_t count = 0; // the most messages to return

    static const WireTable& wireTable();
};

struct TextMessageMSG {
    static constexpr MessageType type = MessageType::TextMessage;
    RoomType roomType = RoomType::User;
    uint32_t messageId = 0; // assigned by the server; 0 for a new message
    std::string senderId;
    std::string senderName;
    std::string roomId;
    Engine::DateTime dateTime; // when it was written
    std::string message;

    // The id of the chat room of two users. It is the same for both of them.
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
    std::string senderId; // the user who deletes the message
    std::string roomId;

    static const WireTable& wireTable();
};

} // namespace Zub::MPServer

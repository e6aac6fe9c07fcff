// The web service's records for the messages in a player's inbox.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/wire/service/Enumerations.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct MessageData {
    int64_t messageId = 0;
    std::string senderId;
    std::string recieverId;
    MessageType type = MessageType::None;
    std::vector<uint8_t> data; // the content; its form depends on the type

    std::vector<int64_t> GetInput() const { return {messageId}; }

    static const ServerEncoding::WireTable& wireTable();
};

struct MessageCollectionData {
    std::vector<MessageData> messages;

    std::vector<int64_t> GetInput() const; // the ids of all messages

    static const ServerEncoding::WireTable& wireTable();
};

struct ReadMessageInput {
    std::vector<int64_t> messageIds;

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service

// The chats that the relay keeps for as long as it runs.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/wire/relay/ChatMessages.h"

namespace Olvex::Servers {

class ChatRooms {
public:
    // Whether a user may look into a room: that of two users is theirs alone, while the squads don't tell the relay who
    // belongs to them.
    static bool IsOpenTo(std::string_view userId, Zub::MPServer::RoomType type, std::string_view roomId);

    // Numbers the message. Of each room the last 100 are kept.
    void Add(Zub::MPServer::TextMessageMSG& message);
    void Delete(const Zub::MPServer::DeleteMessageMSG& deletion);

    // The newest between two numbers, the oldest first.
    std::vector<Zub::MPServer::TextMessageMSG> Find(const Zub::MPServer::GetTextMessagesMSG& question) const;
    // The rooms that a user shares with one other.
    std::vector<std::string> Of(std::string_view userId) const;

private:
    using Key = std::pair<Zub::MPServer::RoomType, std::string>;
    struct Room {
        uint32_t lastId = 0;
        std::map<uint32_t, Zub::MPServer::TextMessageMSG> messages;
    };

    std::map<Key, Room> rooms_;
};

} // namespace Olvex::Servers

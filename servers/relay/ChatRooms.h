// The chats that the relay keeps.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/wire/relay/ChatMessages.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class ChatRooms {
public:
    explicit ChatRooms(const std::string& file); // made when missing; one that is damaged is begun anew

    // Whether a user may look into a room: that of two users is theirs alone, while the squads don't tell the relay who
    // belongs to them.
    static bool IsOpenTo(std::string_view userId, Zub::MPServer::RoomType type, std::string_view roomId);

    // Numbers the message. Of each room the last 100 are kept.
    void Add(Zub::MPServer::TextMessageMSG& message);
    void Delete(const Zub::MPServer::DeleteMessageMSG& deletion);

    // The newest between two numbers, the oldest first.
    std::vector<Zub::MPServer::TextMessageMSG> Find(const Zub::MPServer::GetTextMessagesMSG& question);
    // The rooms that a user shares with one other, the latest first.
    std::vector<std::string> Of(std::string_view userId);

private:
    Database database_;
};

} // namespace Olvex::Servers

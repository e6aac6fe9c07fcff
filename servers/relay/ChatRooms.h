// Stores the messages of all chats that pass through the relay.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/wire/relay/ChatMessages.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class ChatRooms {
public:
    explicit ChatRooms(const std::string& file); // makes the file if it is missing, and replaces a damaged one

    // Whether a user may read and write in a room. A room of two users is open to them alone. Rooms of squads are open
    // to everybody, since the relay doesn't know who belongs to a squad.
    static bool IsOpenTo(std::string_view userId, Zub::MPServer::RoomType type, std::string_view roomId);

    // Gives the message its number and stores it. Only the last 100 messages of a room are kept.
    void Add(Zub::MPServer::TextMessageMSG& message);
    void Delete(const Zub::MPServer::DeleteMessageMSG& deletion);

    // The newest messages between two numbers, sorted from the oldest.
    std::vector<Zub::MPServer::TextMessageMSG> Find(const Zub::MPServer::GetTextMessagesMSG& question);
    // The rooms that a user shares with one other user, sorted by their last message, the latest first.
    std::vector<std::string> Of(std::string_view userId);

private:
    Database database_;
};

} // namespace Olvex::Servers

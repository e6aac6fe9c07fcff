#include "servers/relay/ChatRooms.h"

namespace Olvex::Servers {

using namespace Zub::MPServer;

namespace {

constexpr size_t MostMessages = 100; // of a room
constexpr size_t MostRooms = 200;

} // namespace

bool ChatRooms::IsOpenTo(std::string_view userId, RoomType type, std::string_view roomId) {
    if (type != RoomType::User) return true;
    const std::string id(userId);
    return roomId.starts_with(id + "TO") || roomId.ends_with("TO" + id);
}

void ChatRooms::Add(TextMessageMSG& message) {
    const Key key(message.roomType, message.roomId);
    if (rooms_.size() >= MostRooms && !rooms_.contains(key)) rooms_.erase(rooms_.begin());
    Room& room = rooms_[key];
    message.messageId = ++room.lastId;
    room.messages[message.messageId] = message;
    if (room.messages.size() > MostMessages) room.messages.erase(room.messages.begin());
}

void ChatRooms::Delete(const DeleteMessageMSG& deletion) {
    const auto room = rooms_.find({deletion.roomType, deletion.roomId});
    if (room != rooms_.end()) room->second.messages.erase(deletion.messageId);
}

std::vector<TextMessageMSG> ChatRooms::Find(const GetTextMessagesMSG& question) const {
    std::vector<TextMessageMSG> found;
    const auto room = rooms_.find({question.roomType, question.roomId});
    if (room == rooms_.end()) return found;
    const auto& messages = room->second.messages;
    for (auto each = messages.lower_bound(question.maxMessageId); each != messages.begin();) {
        --each;
        if (each->first <= question.minMessageId || std::cmp_greater_equal(found.size(), question.count)) break;
        found.push_back(each->second);
    }
    std::reverse(found.begin(), found.end());
    return found;
}

std::vector<std::string> ChatRooms::Of(std::string_view userId) const {
    std::vector<std::string> rooms;
    for (const auto& [key, room] : rooms_) {
        if (key.first == RoomType::User && IsOpenTo(userId, key.first, key.second)) rooms.push_back(key.second);
    }
    return rooms;
}

} // namespace Olvex::Servers

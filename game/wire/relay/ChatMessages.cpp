/*
 * Gives the chat messages their wire tables and derives the id of a room that two users share. The
 * tables are built at first use. A collection nests the table of the single message, so a change
 * to that one also changes how collections are sent.
 */
#include "game/wire/relay/ChatMessages.h"

#include "engine/text/Text.h"
#include "game/wire/WireTable.h"

namespace Zub::MPServer {

using ServerEncoding::WireTableOf;

// The rooms are strings, not records, so the whole vector is a single value under number 2,
// without child nodes.
const WireTable& RoomListMSG::wireTable() {
    static const WireTableOf<RoomListMSG> table({
        {1, &RoomListMSG::senderId},
        {2, &RoomListMSG::rooms},
    });
    return table;
}

const WireTable& GetTextMessagesMSG::wireTable() {
    static const WireTableOf<GetTextMessagesMSG> table({
        {1, &GetTextMessagesMSG::roomType},
        {2, &GetTextMessagesMSG::minMessageId},
        {3, &GetTextMessagesMSG::maxMessageId},
        {4, &GetTextMessagesMSG::requesteeId},
        {5, &GetTextMessagesMSG::roomId},
        {6, &GetTextMessagesMSG::count},
    });
    return table;
}

// The order of the arguments doesn't matter: "b" and "a" give "aTOb", as do "a" and "b". The swap
// only exchanges the local views.
std::string TextMessageMSG::GetUserRoomId(std::string_view userId, std::string_view otherId) {
    // Both devices must put the two ids into the same order: that of their UTF-16 units.
    if (Engine::ToUtf16(otherId) < Engine::ToUtf16(userId)) std::swap(userId, otherId);
    return std::string(userId) + "TO" + std::string(otherId);
}

// Numbers needn't be consecutive, only different. Loading throws OutOfRange if dateTime is
// invalid, while a missing one becomes the earliest date.
const WireTable& TextMessageMSG::wireTable() {
    static const WireTableOf<TextMessageMSG> table({
        {1, &TextMessageMSG::roomType},
        {2, &TextMessageMSG::messageId},
        {3, &TextMessageMSG::senderId},
        {4, &TextMessageMSG::senderName},
        {5, &TextMessageMSG::roomId},
        {6, &TextMessageMSG::dateTime},
        {10, &TextMessageMSG::message},
    });
    return table;
}

// Number 3 holds the count, and the messages are the child nodes MS_0, MS_1 and so on. Of more
// than 4096, only the first 4096 are read.
const WireTable& TextMessageCollectionMSG::wireTable() {
    static const WireTableOf<TextMessageCollectionMSG> table({
        {1, &TextMessageCollectionMSG::roomType},
        {2, &TextMessageCollectionMSG::roomId},
        {3, &TextMessageCollectionMSG::messages, "MS_"},
    });
    return table;
}

const WireTable& DeleteMessageMSG::wireTable() {
    static const WireTableOf<DeleteMessageMSG> table({
        {1, &DeleteMessageMSG::roomType},
        {2, &DeleteMessageMSG::messageId},
        {3, &DeleteMessageMSG::senderId},
        {4, &DeleteMessageMSG::roomId},
    });
    return table;
}

} // namespace Zub::MPServer

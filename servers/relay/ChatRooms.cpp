/*
 * Keeps the chats in one SQLite table with two counts: the number runs through all rooms and tells
 * which messages are oldest, while the id counts within a room and is what players ask by. Add
 * gives out the id and trims old rows, Delete empties a row, and Find and Of read. None of these
 * four checks rights, so the caller has to ask IsOpenTo first where a room comes from a player.
 */
#include "servers/relay/ChatRooms.h"

#include "engine/storage/Files.h"

namespace Olvex::Servers {

using namespace Zub::MPServer;
using Engine::DateTime;

namespace {

constexpr int MostOfARoom = 100;
constexpr int Most = 20'000;     // messages kept of all rooms together
constexpr int MostRooms = 1'000; // in the list of a user's rooms

// A deleted message keeps its row, so that its number is not given again.
constexpr const char* Schema = R"(
PRAGMA synchronous = NORMAL; -- nobody waits for the disk; a power cut may cost the last messages
CREATE TABLE IF NOT EXISTS messages (
    number INTEGER PRIMARY KEY,
    type INTEGER NOT NULL, -- of the room
    room TEXT NOT NULL,
    id INTEGER NOT NULL, -- counts those of the room
    sender TEXT NOT NULL,
    name TEXT NOT NULL,
    time INTEGER NOT NULL,
    message TEXT, -- none: deleted
    UNIQUE (type, room, id)
) STRICT;
CREATE INDEX IF NOT EXISTS second_users ON messages (type, substr(room, instr(room, 'TO') + 2), room);
)";

// Two queries in place of one with OR, since each of them can use an index.
constexpr const char* RoomsOfUser = R"(
SELECT room, max(number) AS latest FROM messages
WHERE type = 0 AND room > ?1 || 'TO' AND room < ?1 || 'TP' GROUP BY room
UNION
SELECT room, max(number) AS latest FROM messages
WHERE type = 0 AND substr(room, instr(room, 'TO') + 2) = ?1 GROUP BY room
ORDER BY latest DESC LIMIT ?2
)";

// The script runs at every opening: its tables and indexes are made only if missing, but the
// synchronous setting lasts only as long as the connection.
Database Open(const std::string& file) {
    Database database(file);
    database.RunScript(Schema);
    return database;
}

Database OpenOrRenew(const std::string& file) {
    try {
        return Open(file);
    } catch (const Database::Damaged&) {
        // The log and its index must go along with the database, since they belong to the old
        // content. All stored chats are lost. Errors other than Damaged reach the caller and
        // delete nothing.
        for (const char* part : {"", "-wal", "-shm"}) Engine::Files::Delete(file + part);
        return Open(file);
    }
}

} // namespace

ChatRooms::ChatRooms(const std::string& file) : database_(OpenOrRenew(file)) {}

bool ChatRooms::IsOpenTo(std::string_view userId, RoomType type, std::string_view roomId) {
    if (type != RoomType::User) return true;
    // The room "17TO42" is open to 17 and 42, but not to 4. The schema's index and RoomsOfUser
    // split at the first "TO" as well, so all three must change together.
    const size_t middle = roomId.find("TO");
    return middle != roomId.npos && (roomId.substr(0, middle) == userId || roomId.substr(middle + 2) == userId);
}

void ChatRooms::Add(TextMessageMSG& message) {
    const RoomType type = message.roomType;
    const std::string& room = message.roomId;
    database_.Together([&] {
        // A room without rows starts at 1. The id is written into the caller's message, which can
        // then be sent on with it.
        message.messageId = database_.AskOne(
            "SELECT ifnull(max(id), 0) + 1 AS next FROM messages"
            " WHERE type = ? AND room = ?",
            {type, room})["next"];
        database_.Run("INSERT INTO messages (type, room, id, sender, name, time, message) VALUES (?, ?, ?, ?, ?, ?, ?)",
                      {type, room, message.messageId, message.senderId, message.senderName, message.dateTime.toBinary(),
                       message.message});
        // Must follow the insert directly, whose number it reads. After number 20,005 all up to 5
        // go, whatever their room.
        database_.Run("DELETE FROM messages WHERE number <= last_insert_rowid() - ?", {Most});
        // Id 150 removes those up to 50 and leaves 51 to 150. Up to id 100 nothing matches.
        database_.Run("DELETE FROM messages WHERE type = ? AND room = ? AND id <= ?",
                      {type, room, int64_t{message.messageId} - MostOfARoom});
    });
}

void ChatRooms::Delete(const DeleteMessageMSG& deletion) {
    database_.Run("UPDATE messages SET message = NULL WHERE type = ? AND room = ? AND id = ?",
                  {deletion.roomType, deletion.roomId, deletion.messageId});
}

std::vector<TextMessageMSG> ChatRooms::Find(const GetTextMessagesMSG& question) {
    std::vector<TextMessageMSG> found;
    // Both limits are exclusive: between 10 and 14 lie 11, 12 and 13, and a count of 2 takes 13
    // and 12, which are then turned round. SQLite takes a negative LIMIT as none, hence the 0.
    for (const Database::Row& row : database_.Ask("SELECT * FROM messages WHERE type = ? AND room = ? AND id > ?"
                                                  " AND id < ? AND message IS NOT NULL ORDER BY id DESC LIMIT ?",
                                                  {question.roomType, question.roomId, question.minMessageId,
                                                   question.maxMessageId, std::max(question.count, 0)})) {
        found.push_back({question.roomType, row["id"], row["sender"], row["name"], question.roomId,
                         DateTime::FromBinary(row["time"]), row["message"]});
    }
    std::ranges::reverse(found);
    return found;
}

std::vector<std::string> ChatRooms::Of(std::string_view userId) {
    std::vector<std::string> rooms;
    // For user 17 the first half finds rooms that start with "17TO", as a range that ends before
    // "17TP"; the second finds those with 17 after the "TO". Deleted messages still count for the
    // order.
    for (const Database::Row& row : database_.Ask(RoomsOfUser, {std::string(userId), MostRooms})) {
        rooms.push_back(row["room"]);
    }
    return rooms;
}

} // namespace Olvex::Servers

/*
 * Describes inbox messages and the ids used to mark them as read. The vector returned by either
 * GetInput() has the type of ReadMessageInput::messageIds.
 */
#include "game/wire/service/MessageRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& MessageData::wireTable() {
    static const WireTableOf<MessageData> table({
        {1, &MessageData::messageId},
        {2, &MessageData::senderId},
        {3, &MessageData::recieverId},
        {4, &MessageData::type},
        {5, &MessageData::data},
    });
    return table;
}

const WireTable& MessageCollectionData::wireTable() {
    static const WireTableOf<MessageCollectionData> table({
        {1, &MessageCollectionData::messages, "MD_"},
    });
    return table;
}

// Copies the ids in list order and keeps duplicates: messages 7, 9 and 9 give {7, 9, 9}. An empty
// collection gives an empty vector, and the messages stay unchanged.
std::vector<int64_t> MessageCollectionData::GetInput() const {
    std::vector<int64_t> ids;
    for (const MessageData& message : messages) ids.push_back(message.messageId);
    return ids;
}

const WireTable& ReadMessageInput::wireTable() {
    static const WireTableOf<ReadMessageInput> table({
        {1, &ReadMessageInput::messageIds},
    });
    return table;
}

} // namespace Zub::Service

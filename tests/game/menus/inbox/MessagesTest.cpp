// Tests the content of the messages between players.
#include "game/menus/inbox/Messages.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"

using namespace Olvex::Game;
using Olvex::Framework::Managers::CurrencyType;

namespace {

// Two digits for each byte, so the text can be compared with the expected bytes without
// separators.
std::string Hex(const std::vector<uint8_t>& bytes) {
    std::string text;
    for (const uint8_t byte : bytes) text += Engine::NumberText::ToText(byte, "X2");
    return text;
}

} // namespace

TEST(InboxMessages, HaveTheirBytesInTheOrderThatOtherGamesRead) {
    // Whole numbers take four bytes with the lowest first, so 258 is 02010000. A string has its
    // length in bytes before its UTF-8 text: "é" is 02C3A9 and an empty one 00. The join state
    // takes one byte, but the currency type takes four.
    const std::pair<std::shared_ptr<GameMessage>, const char*> cases[] = {
        {std::make_shared<InvitedToSquadMessage>(SquadInvitation{258, "a", "é", ""}), "02010000016102C3A900"},
        {std::make_shared<JoinRequestAnsweredMessage>(JoinAnswer{-1, "a", JoinSquadState::Rejected}), "FFFFFFFF016103"},
        {std::make_shared<RequestFriendshipMessage>(PlayersNotice{"a", "b"}), "01610162"},
        {std::make_shared<FriendshipRequestAnsweredMessage>(FriendshipAnswer{"a", "b", true}), "0161016201"},
        {std::make_shared<SendCurrencyMessage>(Gift{"a", CurrencyType::Loyalty, 30}), "0161030000001E000000"},
        {std::make_shared<FriendshipBlockMessage>(), "0000"},
    };
    for (const auto& [message, bytes] : cases) {
        EXPECT_EQ(Hex(message->GetBinaryData()), bytes);
        // Starts from an empty message made from the type alone. Writing it again must give the
        // same bytes, which shows that no field was lost or swapped in reading.
        const std::shared_ptr<GameMessage> read = GameMessage::MakeOf(message->type());
        read->ReadFromBinary(message->GetBinaryData());
        EXPECT_EQ(Hex(read->GetBinaryData()), bytes);
        EXPECT_EQ(read->type(), message->type());
    }
    // The first name is whole, but the second announces one byte and the data ends there. Reading
    // must throw instead of going beyond the end.
    const std::vector<uint8_t> cut{1, 'a', 1};
    EXPECT_THROW(RequestFriendshipMessage().ReadFromBinary(cut), Engine::InputOutputError);
}

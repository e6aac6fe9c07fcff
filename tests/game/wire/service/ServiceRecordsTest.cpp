// Tests the records of the web service.
#include "game/wire/service/AccountRecords.h"
#include "game/wire/service/BattleRecords.h"
#include "game/wire/service/FriendRecords.h"
#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/MessageRecords.h"
#include "game/wire/service/ReportRecords.h"
#include "game/wire/service/RewardRecords.h"
#include "game/wire/service/SquadInputs.h"
#include "game/wire/service/SquadRecords.h"
#include "tests/game/wire/Layout.h"

using namespace ServerEncoding;
using namespace Zub::Service;

// The service and stored answers rely on these numbers, types and names.
TEST(ServiceRecords, HaveTheirNumbersTypesAndChildren) {
    // A key ending in _0 stands for the first item of a list, whose count travels as an int among
    // the values: "2:4 Fr_0" is a count under number 2 and the items Fr_0, Fr_1 and so on. Keys
    // without an index, such as INV or PS, are single children. Gaps in the numbers, such as the
    // jump from 4 to 7 in GetPlayerDataRequest, belong to the format, so closing them would move
    // the later fields.
    const std::pair<std::string, std::string> cases[] = {
        {Layout<RequestIdData>(), "1:1 2:8"},
        {Layout<DeviceIdData>(), "1:8 2:8 3:4"},
        {Layout<ActiveResult>(), "1:8 2:0 3:4"},
        {Layout<GetPlayerDataRequest>(), "1:8 2:0 3:8 4:4 7:0 8:1 10:8"},
        {Layout<PlayerLoadData>(),
         "1:1 2:4 3:4 4:1 5:5 6:8 7:4 8:8 9:13 10:13 11:1 12:4 13:0 14:0 15:4 16:0 17:4 18:0 19:15"},
        {Layout<PlayerSaveData>(), "1:8 2:8 3:1 4:4 5:4 6:4 7:4 8:5 9:4 10:4 11:8 12:13 13:13 14:0 15:4 16:4 17:4"},
        {Layout<RestoreIdData>(), "1:1 2:8 3:4"},
        {Layout<EnableSaveOnlineData>(), "1:8 2:8 3:8 4:8 5:1"},
        {Layout<SaveOnlineResultData>(), "1:8 2:1 3:4"},
        {Layout<PlayerCurrencyData>(), "1:8 2:4 3:4"},
        {Layout<PlayerInfoData>(), "1:1 2:13"},
        {Layout<FindOpponentData>(), "1:8 2:1 3:4 4:5 5:0"},
        {Layout<OpponentData>(), "1:13 2:8 3:4"},
        {Layout<BattleFinishData>(), "1:8 2:4"},
        {Layout<EBData>(), "1:8 2:0"},
        {Layout<ValidateNameData>(), "1:8 2:8"},
        {Layout<AbuseUserData>(), "1:4 2:8 3:8 4:1 5:8"},
        {Layout<ErrorData>(), "1:4 2:8 3:8 4:1 5:8 6:8 7:8 8:4"},
        {Layout<BazaarIdData>(), "1:8 2:8"},
        {Layout<PlayerLeagueData>(), "1:1 2:4 3:4 4:4 5:5 6:1 7:5"},
        {Layout<LeagueUserData>(), "1:8 2:1 3:4 4:4 5:0 6:13"},
        {Layout<LeagueData>(), "1:1 2:0 3:5 4:4 User_0"},
        {Layout<LeagueTime>(), "1:1 2:5"},
        {Layout<DivisionTime>(), "1:1 2:5"},
        {Layout<LeagueTimeCollection>(), "1:4 T_0"},
        {Layout<DivisionTimeCollection>(), "1:4 T_0"},
        {Layout<LeagueRewardData>(), "1:0 2:1 3:4 4:4"},
        {Layout<DivisionRewardData>(), "1:0 2:1 3:1 4:4 5:4 6:4 7:4 8:8 9:8 10:4"},
        {Layout<InviteFriendRewardData>(), "1:0 2:4"},
        {Layout<InvasionRewardData>(), "1:0 2:4 3:4 4:8 5:8 6:4 7:1 8:8"},
        {Layout<DieHardRewardData>(), "1:0 2:4 3:4 4:4 5:4 6:4 7:4"},
        {Layout<RewardData>(), "L D I V H"},
        {Layout<RewardsTakedData>(), "1:8 2:0 3:0 4:0 5:0 6:0"},
        {Layout<BestWinnerUserData>(), "1:8 2:4 3:0 4:13 5:4"},
        {Layout<TopDiehardUserData>(), "1:8 2:4 3:4 4:4 5:4 10:13"},
        {Layout<BestWinnerUserDataCollection>(), "1:4 2:5 3:4 4:4 BU_0 TU_0 AU_0"},
        {Layout<BestSquadUserData>(), "1:8 2:4 3:1 4:8 5:4 6:8 7:4 8:0 9:13 10:4"},
        {Layout<BestSquadUserDataCollection>(), "1:4 BU_0"},
        {Layout<RequestBestSquadUserData>(), "1:8 2:1"},
        {Layout<SquadUserData>(), "1:8 2:4 3:1 4:1 5:0 6:4 7:13 9:0 10:5 11:4 12:5 WC"},
        {Layout<WarcardData>(), "1:8 2:4 3:0 4:13"},
        {Layout<InvasionData>(), "1:8 2:8 3:8 4:4 5:8 6:1 7:1 8:1 9:5 10:4 11:4 12:4 13:4 14:0 15:7"},
        {Layout<SquadData>(),
         "1:8 2:4 3:4 4:4 5:4 6:8 7:4 8:8 9:1 10:4 11:4 12:4 13:4 14:4 15:4 16:2 17:2 18:5 19:4 20:0 21:8 22:4 23:1 "
         "24:8 25:4 26:1 27:1 M_0 INV"},
        {Layout<DivisionSquadData>(), "1:8 2:8 3:4 4:4 5:4 6:2 7:2 8:4 9:4 10:5 11:4 12:0 13:1"},
        {Layout<DivisionData>(), "1:1 2:5 3:4 4:4 5:0 PS SQ_0 RJ_0"},
        {Layout<LoadDivisionInput>(), "1:8 2:8"},
        {Layout<PlayerSquadInfoData>(), "1:8 2:13"},
        {Layout<SquadInfoData>(), "1:8 2:4 M_0"},
        {Layout<SquadSearchInput>(), "1:8 2:2 3:2 4:4"},
        {Layout<SquadSearchResult>(), "1:4 DS_0"},
        {Layout<NewSquadInput>(), "1:8 2:8 3:2 4:2 5:4 6:4 7:0 8:8"},
        {Layout<CreateSquadOutput>(), "1:1 2:8"},
        {Layout<ModifySquadInput>(), "1:8 2:8 3:8 4:4 5:4 6:0 7:8 8:1 9:1"},
        {Layout<LeaveJoinSquadInput>(), "1:8 2:8 3:8"},
        {Layout<JoinSquadOutput>(), "1:1 2:8 3:8"},
        {Layout<AnswerJoinSquadInput>(), "1:8 2:8 3:8 4:0"},
        {Layout<SquadState>(), "1:8 2:1 3:8"},
        {Layout<CreateInvasionData>(), "1:8 2:8 3:1"},
        {Layout<InvasionBattleData>(), "1:8 2:8 3:4"},
        {Layout<InvasionCostData>(), "1:8 2:15"},
        {Layout<InvasionCollection>(), "1:4 2:4 IV_0"},
        {Layout<PlayerSearchInput>(), "1:8 2:4 3:0 4:4"},
        {Layout<SearchUserData>(), "1:8 2:0 3:13"},
        {Layout<PlayerSearchResult>(), "1:4 SD_0"},
        {Layout<MakeFriendsInput>(), "1:8 2:8 3:0"},
        {Layout<FriendUserData>(), "1:8 2:0 3:4 4:4 5:1 6:13"},
        {Layout<FriendsData>(), "2:4 Fr_0"},
        {Layout<BattlesData>(), "1:8 2:4 Fr_0"},
        {Layout<FriendsBattleData>(), "1:8 2:8 3:8"},
        {Layout<RandomUserInputData>(), "1:5 2:5"},
        {Layout<ReportInviteData>(), "1:8 2:8 3:8"},
        {Layout<MessageData>(), "1:5 2:8 3:8 4:1 5:13"},
        {Layout<MessageCollectionData>(), "1:4 MD_0"},
        {Layout<ReadMessageInput>(), "1:14"},
    };
    // EXPECT_EQ lets the loop go on after a mismatch, so one run shows each row that differs. The
    // output has both layouts but not the name of the record; find the row by its expected text.
    for (const auto& [layout, expected] : cases) EXPECT_EQ(layout, expected);
}

TEST(ServiceRecords, SomeValuesAreOnUnlessTheServiceSaysOtherwise) {
    // A node without values or children, as if the service had left out each field. What is read
    // from it comes from the defaults alone.
    const StreamObject none;
    EXPECT_EQ(Loaded<SquadData>(none).coAuthority, CoLeaderAuthority::All);
    EXPECT_EQ(Loaded<ModifySquadInput>(none).coAuthority, CoLeaderAuthority::All);
    // A zero default would read as disabled here, so a division would be off whenever the service
    // omits the flag.
    EXPECT_TRUE(Loaded<DivisionData>(none).isEnabled);
    EXPECT_EQ(Loaded<LeagueTime>(none).endTime, Engine::DateTime::Min);
    // hostageEnd() is a method and not a stored field; it too must cope with a record for which
    // nothing arrived, and then gives the earliest date.
    EXPECT_EQ(Loaded<SquadUserData>(none).hostageEnd(), Engine::DateTime::Min);
}

TEST(ServiceRecords, DonatedCardsCloseTheirGaps) {
    // A 0 marks an empty slot, so the cards 7, 9 and 3 lie at the indexes 1, 3 and 7 with gaps
    // before and between them.
    WarcardData cards{.donatedCards = {0, 7, 0, 9, 0, 0, 0, 3}};
    EXPECT_EQ(cards.GetFirstEmptySlot(), 0);
    // Index 1 holds the 7, so the search goes on to the gap at 2.
    EXPECT_EQ(cards.GetNextEmptyIndex(1), 2);
    // Moves the cards to the front in their old order and reports whether anything changed. The
    // slots behind them become 0: the expected array names three values and the language fills the
    // other five with zeros.
    EXPECT_TRUE(cards.Rearrange());
    EXPECT_EQ(cards.donatedCards, (std::array<uint8_t, 8>{7, 9, 3}));
    // The cards are already packed, so a second call changes nothing and says so. A caller can use
    // the result to tell whether there is something new to store.
    EXPECT_FALSE(cards.Rearrange());
    EXPECT_TRUE(cards.HasDonatedCard());

    cards.donatedCards = {1, 2, 3, 4, 5, 6, 7, 8};
    // With eight cards there is no free slot. The -1 must be checked before the result is used as
    // an index.
    EXPECT_EQ(cards.GetFirstEmptySlot(), -1);
    // A full row has no gaps, so it counts as arranged, just like a packed one.
    EXPECT_FALSE(cards.Rearrange());
    EXPECT_FALSE(WarcardData().HasDonatedCard());
    // The buddy counts as a donation on its own, even though the eight slots are empty; looking at
    // donatedCards alone would miss it.
    EXPECT_TRUE(WarcardData{.donatedBuddy = true}.HasDonatedCard());
}

TEST(ServiceRecords, MembersAreFoundByTheirId) {
    // The inner braces are lists of bytes: {2} is one byte with the value 2, not two bytes.
    const SquadInfoData squad{.members = {{"a", {1}}, {"b", {2}}}};
    EXPECT_EQ(squad.GetMember("b").info, std::vector<uint8_t>{2});
    // An unknown id gives neither null nor an exception but a record that carries the requested id
    // and an empty info. Callers must look at info to tell a stranger from a member, since the id
    // matches in both cases.
    EXPECT_EQ(squad.GetMember("c").userId, "c");
    EXPECT_TRUE(squad.GetMember("c").info.empty());
}

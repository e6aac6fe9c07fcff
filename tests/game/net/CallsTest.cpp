// Tests the calls to the web service: their methods and parameters.
#include <typeinfo>

#include "engine/outside/Device.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/InvasionCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/ReportCalls.h"
#include "game/net/SquadCalls.h"
#include "tests/game/net/WebService.h"

using namespace ZubClient;
namespace Device = Engine::Device;

namespace {

class CallsTest : public WebService {
protected:
    // Makes the call, runs it and gives the method under which it was sent. Exactly one request
    // must have gone out, so the old ones are cleared first. Otherwise the text returned fits no
    // method, and the comparison fails with a readable message.
    template <class Call, class... Values>
    std::string MethodOf(Values... values) {
        questions.clear();
        Call call(values...);
        return call.done() && questions.size() == 1 ? method() : "nothing was sent";
    }
    // The name of the call at the service must be that of its class.
    template <class Call, class... Values>
    void Expect(Values... values) {
        const std::string name = MethodOf<Call>(values...);
        // GCC and Clang write the length of a name before it. Comparing the length too keeps a
        // class from passing whose name merely ends in that of the method: "JoinSquadE" would fit
        // 15AnswerJoinSquadE, but "9JoinSquadE" doesn't.
        const std::string type = typeid(Call).name(); // for example N9ZubClient10GetFriendsE
        EXPECT_TRUE(type.ends_with(std::to_string(name.size()) + name + "E")) << type << ": " << name;
    }
};

} // namespace

TEST_F(CallsTest, EachHasAMethodOfTheService) {
    Expect<ConnectServer>();
    Expect<GetInfo>(3);
    Expect<GetServerBusyState>();
    Expect<RequestNewId>();
    Expect<RestoreByMarketId>("a");
    Expect<ReportBazaarId>();
    Expect<ValidateName>("a");
    Expect<ReportDeviceId>();
    Expect<ActivateDevice>();
    Expect<DeactivateDevice>();
    // The method's name differs from that of the class, so this one is compared directly and not
    // through Expect. The same goes for the other two below.
    EXPECT_EQ(MethodOf<GetPlayerData>(), "GetPlayerDataNew");
    Expect<GetPlayerInfo>();
    Expect<GetPlayerCurrency>();
    Expect<RequestVCode>("a");
    Expect<VerifyVCode>("a", "b");
    Expect<DeleteSaveOnline>("a");

    Expect<FindOpponent>();
    Expect<BattleStarted>();
    Expect<IsBattleStarted>();
    Expect<BattleFinished>(-1);
    Expect<ReportExitBattle>(true);
    Expect<GetPlayerLeagueData>();
    Expect<LoadPlayerLeague>();
    Expect<LoadAllLeague>();
    Expect<GetLeagueTimes>();
    Expect<GetDivisionTimes>();
    Expect<GetBestWinnerUsers>();
    Expect<GetRandomUser>(1, 2);
    Expect<GetRewards>();
    Expect<RewardsTaked>();

    Expect<CreateNewSquad>("a", 1, 2, true, "b");
    Expect<ModifySquad>("a", "b", 1, true, Service::CoLeaderAuthority::All, 2, "c", uint8_t{3});
    Expect<SearchSquad>("a", 0);
    Expect<GetSquadData>("a");
    Expect<GetSquadInfoData>("a");
    Expect<LoadDivision>("a");
    Expect<GetBestSquadUsers>(Service::DivisionId::Division3);
    Expect<JoinSquad>("a");
    Expect<GetSquadState>();
    Expect<ClearJoinSquadRequest>();
    Expect<AnswerJoinSquad>("a", "b", true);
    Expect<LeaveSquad>("a");
    // The service has one method for leaving and for being kicked. What differs is who is named as
    // the member and who as the leader.
    EXPECT_EQ(MethodOf<KickPlayerSquad>("a", "b"), "LeaveSquad");
    Expect<RaiseUpSquadMember>("a", "b");
    Expect<DowngradeSquadMember>("a", "b");
    Expect<SaveWarcards>(Service::WarcardData());
    Expect<GetWarcardData>();

    Expect<CanCreateInvasion>(Service::InvadeType::SniperMan, "a");
    Expect<CreateInvasion>(Service::InvadeType::SniperMan, "a");
    EXPECT_EQ(MethodOf<SubmitInvatsionBattle>(1, "a"), "SubmitInvasionBattle");
    Expect<GetAllInvasions>("a");
    Expect<GetInvasionCosts>("a");
    Expect<GetFreeHostagedCost>("a");
    Expect<FreeHostagedUser>();

    Expect<SearchPlayer>("a", 0, false, 0);
    Expect<MakeFriends>("a", "b");
    Expect<CancelFriendship>("a", "b", true);
    Expect<IsFriendshipBlocked>("a", "b");
    Expect<IsFriends>("a", "b");
    Expect<GetFriends>();
    // The vector is written with its type because a template can't deduce one from empty braces.
    Expect<GetBattleInfo>(std::vector<std::string>());
    Expect<RegisterFriendsBattle>("a", true);
    Expect<SendMessage>("a", Service::MessageType::Notification, std::vector<uint8_t>());
    Expect<GetMessages>();
    Expect<ReadMessages>(std::vector<int64_t>());
    Expect<GetInvitationId>();
    Expect<ValidateInvitationId>("a");
    Expect<ReportInvite>("a");
    Expect<ReportAbuseUser>("a", Service::AbuseType::Cheated, "b");
    Expect<ReportError>("a", "b", "c", Engine::LogKind::Exception);
}

TEST_F(CallsTest, AnotherServerIsAskedAtItsAddress) {
    Answer(TextData{"success"});
    ConnectServer connection("http://other/");
    EXPECT_TRUE(connection.done());
    EXPECT_TRUE(connection.result());
    EXPECT_EQ(questions.back().address, "http://other/");
    // The address comes before the call's own parameter, which is sent as the text "3".
    GetInfo info("http://support/", 3);
    EXPECT_TRUE(info.done());
    EXPECT_EQ(questions.back().address, "http://support/");
    EXPECT_EQ(Sent<TextData>().text, "3");

    // The call itself succeeds again, but the capital letter makes the result false: the answer
    // has to be exactly "success".
    Answer(TextData{"Success"});
    ConnectServer something;
    EXPECT_TRUE(something.done());
    EXPECT_TRUE(something.success());
    EXPECT_FALSE(something.result());
}

TEST_F(CallsTest, DeviceNoticesThatAnotherOneTookTheAccountOver) {
    // The steps build on each other. The first failure leaves the counter at 0, and then 40 is
    // taken over without a mismatch, as none was known before. A later failure doesn't change the
    // 40. The answer 41 is a mismatch and isn't taken over, so the last request still contains 40.
    // The answer -1 doesn't count as a mismatch.
    struct {
        bool ok;
        int32_t counter;
        int32_t sent; // the counter that the request contained
        bool missMatch;
    } const steps[] = {{false, 0, 0, false},  {true, 40, 0, false}, {true, 40, 40, false},
                       {false, 0, 40, false}, {true, 41, 40, true}, {true, -1, 40, false}};
    for (const auto& step : steps) {
        Answer(Service::ActiveResult{.ok = step.ok, .counter = step.counter});
        // A new call for each step, so the counter has to be remembered outside of the call.
        ActivateDevice call;
        EXPECT_TRUE(call.done());
        EXPECT_EQ(Sent<Service::DeviceIdData>().counter, step.sent);
        EXPECT_EQ(Sent<Service::DeviceIdData>().deviceId, Device::id());
        EXPECT_EQ(call.result(), step.ok);
        EXPECT_EQ(call.missMatch(), step.missMatch) << step.counter;
    }
}

TEST_F(CallsTest, OnlyTheOwnRecordIsAskedForWithTheStoreAccount) {
    // Without parameters the call asks for the player's own record and counts as the one at the
    // start.
    GetPlayerData own;
    EXPECT_TRUE(own.done());
    auto sent = Sent<Service::GetPlayerDataRequest>();
    EXPECT_EQ(sent.userId, "me");
    EXPECT_TRUE(sent.startUp);
    EXPECT_EQ(sent.market, Service::MarketType::Myket);
    EXPECT_EQ(sent.marketId, "store account");
    EXPECT_EQ(sent.version, 31);
    EXPECT_FALSE(sent.ib);

    GetPlayerData opponent("you", true);
    EXPECT_TRUE(opponent.done());
    sent = Sent<Service::GetPlayerDataRequest>();
    EXPECT_EQ(sent.userId, "you");
    EXPECT_FALSE(sent.startUp);
    // For another player's record the store account is left out: the market falls back to Global
    // and its id is empty. The device is still named.
    EXPECT_EQ(sent.market, Service::MarketType::Global);
    EXPECT_EQ(sent.marketId, "");
    EXPECT_EQ(sent.deviceId, Device::id());
    EXPECT_TRUE(sent.ib);
}

TEST_F(CallsTest, PlayerIsDescribedAsWhenTheCallWasMade) {
    // Too large for 32 bits, so the number would be changed if it were cut anywhere on its way.
    ownRecord->xp = 5'000'000'000;
    FindOpponent opponent;
    CreateInvasion invasion(Service::InvadeType::RocketMan, "theirs");
    GetFriends friends; // this call reads the id only when it is sent
    RewardsTaked rewards;
    // The request may still be filled in after the construction. The flag for the league isn't
    // touched and must arrive as false.
    rewards.request.division = true;
    // Changed after the calls were made but before done() has sent them. A call that still names
    // "me" or "my squad" must therefore have taken its values in its constructor.
    ownId = "new";
    ownSquad = "new squad";

    EXPECT_TRUE(opponent.done());
    const auto search = Sent<Service::FindOpponentData>();
    EXPECT_EQ(search.userId, "me");
    EXPECT_EQ(search.leagueId, Service::LeagueId::Silver3);
    EXPECT_EQ(search.power, 900);
    EXPECT_EQ(search.xp, 5'000'000'000);
    EXPECT_TRUE(search.includeDisabled);

    EXPECT_TRUE(invasion.done());
    EXPECT_EQ(Sent<Service::CreateInvasionData>().senderSquadId, "my squad");
    EXPECT_EQ(Sent<Service::CreateInvasionData>().targetSquadId, "theirs");
    EXPECT_EQ(Sent<Service::CreateInvasionData>().type, Service::InvadeType::RocketMan);

    EXPECT_TRUE(friends.done());
    EXPECT_EQ(Sent<TextData>().text, "new");

    EXPECT_TRUE(rewards.done());
    EXPECT_EQ(Sent<Service::RewardsTakedData>().userId, "me");
    EXPECT_TRUE(Sent<Service::RewardsTakedData>().division);
    EXPECT_FALSE(Sent<Service::RewardsTakedData>().league);
}

TEST_F(CallsTest, LeaguesAreLoadedByWhicheverCallHasTheirTable) {
    // This one answer serves both calls of the loop.
    Answer(Service::LeagueData{.users = {{}, {}}});
    // Both calls are held by their common base, so code that shows a table needn't know which of
    // them loads it.
    const std::unique_ptr<LeagueLoader<Service::LeagueData>> loaders[] = {std::make_unique<LoadPlayerLeague>("you"),
                                                                          std::make_unique<LoadAllLeague>()};
    for (const auto& loader : loaders) {
        EXPECT_TRUE(loader->done());
        EXPECT_EQ(loader->result().users.size(), 2u) << method();
    }
}

TEST_F(CallsTest, SquadsAreSearchedByNameOrPlace) {
    // Longitude first, then latitude, as the values expected below show.
    Device::setLocation({51.4, 35.7});
    const auto expectSent = [&](SearchSquad& call, const char* name, double longitude, double latitude) {
        EXPECT_TRUE(call.done());
        const auto sent = Sent<Service::SquadSearchInput>();
        EXPECT_EQ(sent.name, name);
        EXPECT_EQ(sent.longitude, longitude);
        EXPECT_EQ(sent.latitude, latitude);
        EXPECT_EQ(sent.page, 2);
    };
    // C++ would rather turn a string literal into a bool than into a std::string. The expected
    // name shows that the literal isn't taken for the flag of the search by place.
    SearchSquad named("wolves", 2);
    // -1000 is outside the range of both coordinates and stands for a search without a place.
    expectSent(named, "wolves", -1000, -1000);
    SearchSquad near(true, 2);
    expectSent(near, "", 51.4, 35.7);
    SearchSquad anywhere(false, 2);
    expectSent(anywhere, "", -1000, -1000);
}

TEST_F(CallsTest, SquadCallsNameMemberAndActingPlayer) {
    // Takes a temporary of any call through the common base, since all of them send the same kind
    // of record.
    const auto expectSent = [&](BaseServiceInstruction&& call, const char* member, const char* leader) {
        EXPECT_TRUE(call.done());
        const auto sent = Sent<Service::LeaveJoinSquadInput>();
        EXPECT_EQ(sent.squadId, "squad");
        EXPECT_EQ(sent.userId, member) << method();
        EXPECT_EQ(sent.leaderId, leader) << method();
    };
    // Someone who joins acts for himself, and no leader is named.
    expectSent(JoinSquad("squad"), "me", "");
    expectSent(LeaveSquad("squad"), "me", "me");
    // The second name goes into the leader's field, while the member who leaves is still the
    // player.
    expectSent(LeaveSquad("squad", "heir"), "me", "heir");
    // From here on the roles are turned round: the other player is the member, and the own id
    // stands as the leader who acts.
    expectSent(KickPlayerSquad("squad", "you"), "you", "me");
    expectSent(RaiseUpSquadMember("squad", "you"), "you", "me");
    expectSent(DowngradeSquadMember("squad", "you"), "you", "me");
}

TEST_F(CallsTest, FriendsAreNamedInOrder) {
    IsFriends friends("a1", "b2");
    EXPECT_TRUE(friends.done());
    // Both ids travel in one text, divided by a bar, in the order in which they were given.
    EXPECT_EQ(Sent<TextData>().text, "a1|b2");

    GetBattleInfo battles({"a", "b"});
    EXPECT_TRUE(battles.done());
    const auto sent = Sent<Service::BattlesData>();
    EXPECT_EQ(sent.userId, "me");
    ASSERT_EQ(sent.friends.size(), 2u);
    EXPECT_EQ(sent.friends[1].userId, "b");

    // The flag is seen from the friend's side: true names the friend as the winner, false the
    // player.
    for (const bool isFriendWin : {true, false}) {
        RegisterFriendsBattle result("you", isFriendWin);
        EXPECT_TRUE(result.done());
        EXPECT_EQ(Sent<Service::FriendsBattleData>().userId2, "you");
        EXPECT_EQ(Sent<Service::FriendsBattleData>().winnerId, isFriendWin ? "you" : "me");
    }
}

TEST_F(CallsTest, MessagesAreReadByNumber) {
    // The number doesn't fit into 32 bits, so a shorter id on the way would show. The 1 must be an
    // int64_t before the shift, because an int can't be shifted by 40.
    const Service::MessageData message{.messageId = int64_t{1} << 40};
    ReadMessages one(message);
    EXPECT_TRUE(one.done());
    EXPECT_EQ(Sent<Service::ReadMessageInput>().messageIds, std::vector{int64_t{1} << 40});
    // The request is encoded once more by itself and must be equal to the end of the body that was
    // sent.
    const std::vector<uint8_t> record = ServerEncoding::Encoder::Encode(one.request);
    EXPECT_TRUE(std::ranges::equal(std::span(body()).last(record.size()), record)) << "nothing else goes along";
    // From a whole collection the numbers are taken in its order.
    ReadMessages all(Service::MessageCollectionData{{message, {.messageId = 2}}});
    EXPECT_TRUE(all.done());
    EXPECT_EQ(Sent<Service::ReadMessageInput>().messageIds, (std::vector{int64_t{1} << 40, int64_t{2}}));
}

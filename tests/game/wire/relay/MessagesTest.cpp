// Tests the messages to the relay: their bytes, defaults and damaged ones.
#include <gtest/gtest.h>

#include <random>

#include "engine/base/Errors.h"
#include "game/state/BattleScene.h"
#include "game/wire/StreamObject.h"
#include "game/wire/relay/BattleMessages.h"
#include "game/wire/relay/ChatMessages.h"
#include "game/wire/relay/InputMessages.h"
#include "game/wire/relay/LobbyMessages.h"
#include "game/wire/relay/MessageEncoder.h"
#include "game/wire/relay/RelayReader.h"
#include "game/wire/relay/RelayWriter.h"
#include "tests/game/wire/Layout.h"

using namespace Zub::MPServer;
using Engine::DeliveryMode;
using Engine::Vector3;
using Olvex::Game::BattleScene;
using ServerEncoding::DictionaryStream;
using ServerEncoding::StreamObject;

namespace {

using Bytes = std::vector<uint8_t>;

// Pins the relay format from several sides: exact bytes, the number and type of each field, round
// trips, defaults for absent values, and the refusal of bad ones. Sent() writes a message and
// reads it back, TreeOf() opens a written body as a tree, and BodyWith() builds a body from a
// hand-filled tree, so that a test can send what the message structs would not write. The last
// test flips and cuts bytes of good bodies at random and accepts either a result or an
// Engine::Error.
constexpr float Infinity = std::numeric_limits<float>::infinity();
constexpr float NoNumber = std::numeric_limits<float>::quiet_NaN();

StreamObject TreeOf(const Bytes& body) {
    RelayReader reader(body);
    DictionaryStream stream;
    stream.ReadFrom(reader);
    // A member of a local variable is not moved implicitly on return; without std::move the whole
    // tree would be copied.
    return std::move(stream.root);
}

// A body as a manipulated game might send it.
Bytes BodyWith(const std::function<void(StreamObject&)>& fill) {
    DictionaryStream stream;
    fill(stream.root);
    RelayWriter writer;
    stream.WriteTo(writer);
    return writer.bytes;
}

template <class T>
T Sent(const T& message) {
    // An exception can come from either half, so a test that expects one does not tell whether
    // writing or reading refused the message.
    return MessageEncoder::Read<T>(MessageEncoder::Write(message));
}

// Adds the beginning that all bodies have in common.
Bytes Body(const Bytes& rest) {
    // The 8 is the length of "Root" in bytes, not characters. Lengths are big-endian, while the
    // UTF-16 units of the text are little-endian.
    Bytes body = {0, 1, 0, 0, 0, 8, 'R', 0, 'o', 0, 'o', 0, 't', 0};
    body.insert(body.end(), rest.begin(), rest.end());
    return body;
}

} // namespace

TEST(RelayMessages, BodiesHaveTheBytesThatServerAndOtherGameRead) {
    // Two empty counts of four bytes each, for values and children; the message type is not part
    // of the body. The parentheses matter: Bytes{8} would be a single byte with the value 8.
    EXPECT_EQ(MessageEncoder::Write(EmptyMSG{MessageType::LeaveBattle}), Body(Bytes(8)));
    EXPECT_EQ(MessageEncoder::Write(ClientExecuteWarcardMSG{.warcardId = 7}), Body({0, 0, 0, 1, 1, 1, 7, 0, 0, 0, 0}));
    // Two values: type 9 under number 1 holds 0x0102 with the high byte first, and type 7 under
    // number 2 holds 1.5, which is 3FC00000 as a float. The last four zeros say that there are no
    // children.
    EXPECT_EQ(MessageEncoder::Write(HealthChangedMSG{.controllerId = 0x102, .health = 1.5f}),
              Body({0, 0, 0, 2, 9, 1, 1, 2, 7, 2, 0x3F, 0xC0, 0, 0, 0, 0, 0, 0}));
    // A character above U+FFFF takes two UTF-16 units.
    EXPECT_EQ(MessageEncoder::Write(PlayerDisconnectedMSG{.playerId = "م𐎠"}),
              Body({0, 0, 0, 1, 8, 1, 0, 0, 0, 6, 0x45, 6, 0, 0xD8, 0xA0, 0xDF, 0, 0, 0, 0}));
}

TEST(RelayMessages, HaveTheNumbersAndTypesThatServerAndOtherGameLookFor) {
    // Each entry is number:type, followed by the keys of children. "1:9 2:7" is thus a 16-bit id
    // under number 1 and a float under number 2, as in the bytes of HealthChangedMSG above. A
    // changed number or type breaks the exchange with a program that still uses the old one.
    const std::pair<std::string, std::string> cases[] = {
        {Layout<PlayerInfoMSG>(), "1:8 2:8"},
        {Layout<PlayersStateMSG>(), "1:18 2:19"},
        {Layout<PlayerDisconnectedMSG>(), "1:8"},
        {Layout<PrepareForBattleMSG>(), "1:9 2:9 3:1 4:0 5:0 6:8 7:1"},
        {Layout<GetReadyOpponentMSG>(), "1:8 2:4 3:4 4:4"},
        {Layout<ReadyOpponentResultMSG>(), "1:8 2:8"},
        {Layout<RemovePlayerReadyMSG>(), "1:8"},
        {Layout<StoreStateMSG>(), "1:8 2:8 3:0 4:4"},
        {Layout<FeatureStateMSG>(), "1:8 2:0 3:0 4:0 5:0 6:0"},
        {Layout<RoomListMSG>(), "1:8 2:18"},
        {Layout<GetTextMessagesMSG>(), "1:1 2:10 3:10 4:8 5:8 6:4"},
        {Layout<TextMessageMSG>(), "1:1 2:10 3:8 4:8 5:8 6:5 10:8"},
        {Layout<TextMessageCollectionMSG>(), "1:1 2:8 3:4 MS_0"},
        {Layout<DeleteMessageMSG>(), "1:1 2:10 3:8 4:8"},
        {Layout<RecentBattleDeletedMSG>(), "1:8 2:8"},
        {Layout<DailyMissionDataMSG>(), "1:13 2:13 3:13 4:1 5:4 6:4 7:4 8:4 9:4 10:4 11:1"},
        {Layout<NPCSpawnedMSG>(), "1:1 2:9 3:9 4:16 5:16"},
        {Layout<ClientSpawnNPCMSG>(), "1:1 2:1"},
        {Layout<UnitKilledMSG>(), "1:9 2:1"},
        {Layout<FinalHitMSG>(), "1:9"},
        {Layout<HealthChangedMSG>(), "1:9 2:7"},
        {Layout<DamageMSG>(), "1:9 2:9 3:7 4:1 5:1 6:1 7:1"},
        {Layout<ScoreBoxSpawnedMSG>(), "1:9 2:9 3:9 4:1 5:4"},
        {Layout<WarcardExecutedMSG>(), "1:1 2:8"},
        {Layout<ClientExecuteWarcardMSG>(), "1:1"},
        {Layout<SpawnSubUnitMSG>(), "1:9 2:1 3:9"},
        {Layout<BulletDeadMSG>(), "1:9 2:16"},
        {Layout<WalkerInputMSG>(), "1:9 2:0 3:0 4:0 5:9 6:16 7:16 8:7 9:7 10:0 11:0 12:1 13:1 14:0"},
        {Layout<FlyerInputMSG>(), "1:9 2:0 3:0 4:0 5:7 6:16 7:16 8:16"},
        {Layout<VehicleInputMSG>(), "1:9 2:0 3:16 4:16 5:9"},
        {Layout<GunnerInputMSG>(), "1:9 2:0 3:7 4:16"},
        {Layout<ShooterRobotInputMSG>(), "1:9 2:0 3:16 4:9 5:0 6:16"},
        {Layout<InviteToBattleMSG>(), "1:8 2:8 3:8 4:8 5:0 6:1 7:1 20:4"},
        {Layout<InviteBattleAnswerMSG>(), "1:8 2:8 3:8 4:8 5:0 6:1 7:1 20:1"},
        {Layout<CancelInvitationMSG>(), "1:8 2:8 3:8 4:8 5:0 6:1 7:1"},
    };
    for (const auto& [layout, expected] : cases) EXPECT_EQ(layout, expected);
}

TEST(RelayMessages, ArriveAsTheyWereSent) {
    InviteToBattleMSG invitation;
    invitation.inviterId = "12";
    invitation.invitedId = "7";
    invitation.inviterName = "آرش 🙂";
    invitation.equalSettings = true;
    invitation.battleMode = InviteBattleMode::CoopDailyBattle;
    invitation.sceneId = BattleScene::Factory;
    invitation.version = 310;
    const InviteToBattleMSG invited = Sent(invitation);
    EXPECT_EQ(invited.inviterName, invitation.inviterName);
    EXPECT_EQ(invited.version, 310);

    // The answer is built from the received invitation, so the common fields have crossed the wire
    // twice by now. Number 20 differs between the two messages: an int in the invitation, a byte
    // in the answer.
    const InviteBattleAnswerMSG answer =
        Sent(InviteBattleAnswerMSG{invited, InviteBattleAnswerMSG::InvittationResult::VersionMissmatch});
    EXPECT_EQ(answer.inviterId, "12");
    EXPECT_EQ(answer.invitedId, "7");
    EXPECT_EQ(answer.sceneId, BattleScene::Factory);
    EXPECT_EQ(answer.result, InviteBattleAnswerMSG::InvittationResult::VersionMissmatch);
    EXPECT_EQ(Sent(CancelInvitationMSG{invited}).battleMode, InviteBattleMode::CoopDailyBattle);

    // 60000 does not fit a signed 16-bit number and would come back as -5536 if the id were read
    // as one.
    const NPCSpawnedMSG spawned = Sent(NPCSpawnedMSG{3, 400, 60000, {1, -2, 3}, {0, 1, 0, 0}});
    EXPECT_EQ(spawned.controllerId, 60000);
    EXPECT_EQ(spawned.position, Vector3(1, -2, 3));
    EXPECT_EQ(spawned.rotation, Engine::Quaternion(0, 1, 0, 0));

    const Engine::DateTime noon(2024, 3, 5, 12, 0, 0);
    TextMessageCollectionMSG page{.roomType = RoomType::Squad, .roomId = "s1"};
    page.messages = {{.messageId = 1}, {.messageId = 2, .dateTime = noon, .message = "سلام"}};
    const TextMessageCollectionMSG got = Sent(page);
    ASSERT_EQ(got.messages.size(), 2u);
    EXPECT_EQ(got.roomType, RoomType::Squad);
    EXPECT_EQ(got.messages[1].messageId, 2u);
    EXPECT_EQ(got.messages[1].message, "سلام");
    EXPECT_EQ(got.messages[1].dateTime, noon);
    EXPECT_EQ(TreeOf(MessageEncoder::Write(page)).children()[1]->key, "MS_1");
    // A text message can also travel on its own, with its text under number 10, and not just as a
    // child of a page.
    EXPECT_EQ(TreeOf(MessageEncoder::Write(page.messages[1])).Read<std::string>(10), "سلام");
}

TEST(RelayMessages, WhatAnAnswerDoesNotHaveReadsAsItsDefault) {
    const Bytes empty = BodyWith([](StreamObject&) {});
    EXPECT_EQ(MessageEncoder::Read<StoreStateMSG>(empty).subscriptionDays, -1);
    // An answer without a result must not count as consent.
    EXPECT_EQ(MessageEncoder::Read<InviteBattleAnswerMSG>(empty).result,
              InviteBattleAnswerMSG::InvittationResult::Rejected);
    EXPECT_EQ(MessageEncoder::Read<BulletDeadMSG>(empty).position, Vector3::Zero);

    // Number 2 is a bool in this message. A byte there is not converted, so the nonzero 2 does not
    // switch the feature on.
    const Bytes two = BodyWith([](StreamObject& root) { root.Set(2, uint8_t{2}); });
    EXPECT_FALSE(MessageEncoder::Read<FeatureStateMSG>(two).friendBattle);
}

TEST(RelayMessages, InputsCarryWhatWasSetAndKnowWhetherTheyMayBeLost) {
    WalkerInputMSG walker;
    walker.controllerId = 9;
    walker.aimH = 0.5f;
    walker.forcePosture = 2;
    EXPECT_EQ(MessageEncoder::ModeOf(walker), DeliveryMode::Unreliable);
    // Assigning 0 still counts as a change, and this one field makes the whole message reliable
    // although the others may be lost.
    walker.coverId = 0; // he leaves the cover
    EXPECT_EQ(MessageEncoder::ModeOf(walker), DeliveryMode::Reliable);

    const WalkerInputMSG got = Sent(walker);
    EXPECT_EQ(got.controllerId, 9);
    EXPECT_TRUE(got.coverId.isChanged);
    EXPECT_EQ(got.aimH, 0.5f);
    EXPECT_EQ(got.forcePosture, 2);
    EXPECT_FALSE(got.isFiring.isChanged || got.target.isChanged || got.aimV.isChanged || got.runMode.isChanged);

    GunnerInputMSG gunner;
    gunner.target = Vector3::One;
    gunner.aimWeight = 1;
    EXPECT_EQ(MessageEncoder::ModeOf(gunner), DeliveryMode::Unreliable);
    FlyerInputMSG flyer;
    flyer.noTarget = true;
    EXPECT_EQ(MessageEncoder::ModeOf(flyer), DeliveryMode::Unreliable);
    flyer.flyHeight = 30;
    EXPECT_EQ(MessageEncoder::ModeOf(flyer), DeliveryMode::Reliable);
    // Reliable even with nothing set, so the mode does not depend on changed fields alone.
    EXPECT_EQ(MessageEncoder::ModeOf(ShooterRobotInputMSG()), DeliveryMode::Reliable);
}

TEST(RelayMessages, InputsPassOverWhatIsNoNumber) {
    const WalkerInputMSG got = MessageEncoder::Read<WalkerInputMSG>(BodyWith([](StreamObject& root) {
        // A wrong type and a bad number end differently: the first marks the field as changed with
        // its zero value, the second leaves it unchanged.
        root.Set(4, int32_t{1}); // has another type
        root.Set(6, std::vector<float>{1, NoNumber, 3});
        root.Set(7, std::vector<float>{1, 2});
        // This is still a finite float, as the largest is about 3.4e38, yet it is passed over. The
        // filter is therefore stricter than a test for infinity and NaN.
        root.Set(8, -3e38f);
        root.Set(9, 4.0f);
    }));
    EXPECT_TRUE(got.isFiring.isChanged);
    EXPECT_FALSE(got.isFiring);
    EXPECT_FALSE(got.target.isChanged);
    EXPECT_TRUE(got.aimDirection.isChanged);
    EXPECT_EQ(got.aimDirection.value(), Vector3::Zero);
    EXPECT_FALSE(got.aimH.isChanged);
    EXPECT_EQ(got.aimV, 4.0f);
}

TEST(RelayMessages, HarmfulValuesFailTheMessage) {
    // Unlike the inputs above, where a bad number costs one field, here it fails the whole
    // message.
    EXPECT_THROW(Sent(HealthChangedMSG{1, NoNumber}), Engine::InputOutputError);
    EXPECT_THROW(Sent(NPCSpawnedMSG{.position = {0, -Infinity, 0}}), Engine::InputOutputError);

    EXPECT_EQ(Sent(PrepareForBattleMSG{.sceneId = BattleScene::Factory}).sceneId, BattleScene::Factory);
    // Max is itself out of range; it marks the end of the scenes and is not one of them.
    EXPECT_THROW(Sent(PrepareForBattleMSG{.sceneId = BattleScene::Max}), Engine::InputOutputError);
    EXPECT_THROW(Sent(DailyMissionDataMSG{.battleScene = BattleScene::Max}), Engine::InputOutputError);
    InviteToBattleMSG invitation;
    invitation.sceneId = static_cast<BattleScene>(200);
    EXPECT_THROW(Sent(invitation), Engine::InputOutputError);
}

TEST(RelayMessages, ListsThatBelongTogetherEndWithTheShortest) {
    // An empty second list does not shorten the first; otherwise a request would lose its users.
    EXPECT_EQ(Sent(PlayersStateMSG{{"1", "2", "3"}, {}}).users.size(), 3u); // a request, without states
    EXPECT_EQ(Sent(PlayersStateMSG{{"1", "2", "3"}, {true}}).users.size(), 1u);
    EXPECT_EQ(Sent(PlayersStateMSG{{"1"}, {true, true}}).states.size(), 1u);

    // The lists have 3, 2 and 4 entries, so each is cut to 2.
    const DailyMissionDataMSG mission = Sent(DailyMissionDataMSG{{1, 2, 3}, {1, 1}, {1, 1, 1, 1}});
    EXPECT_EQ(mission.units, (Bytes{1, 2}));
    EXPECT_EQ(mission.unitAbLevels.size(), 2u);
}

TEST(RelayMessages, RoomOfTwoUsersIsTheSameForBoth) {
    // The ids are compared as text, not as numbers: "135" comes before "42" because 1 sorts before
    // 4. Sorting first makes the result independent of who asks.
    EXPECT_EQ(TextMessageMSG::GetUserRoomId("42", "135"), "135TO42");
    EXPECT_EQ(TextMessageMSG::GetUserRoomId("135", "42"), "135TO42");
    EXPECT_EQ(TextMessageMSG::GetUserRoomId("123", "12"), "12TO123");
    // The second name begins with the unit D800, which is below FF21. Comparing code points or
    // UTF-8 bytes would give the opposite order, and so a different room.
    EXPECT_EQ(TextMessageMSG::GetUserRoomId("\uFF21", "𐎠"), "𐎠TO\uFF21"); // in the order of UTF-16 units
}

// Bodies with changed, missing or repeated bytes must be read or refused with an Engine::Error.
TEST(RelayMessages, DamagedBodiesDoNoHarm) {
    WalkerInputMSG walker;
    walker.target = Vector3::One;
    walker.isFiring = true;
    const TextMessageCollectionMSG page{.roomId = "1TO2", .messages = {{.message = "a"}, {.message = "b"}}};
    const Bytes every = BodyWith([](StreamObject& root) {
        root.Set(1, u'x');
        root.Set(2, std::u16string(u"xy"));
        root.Set(3, std::vector<std::string>{"a", "", "c"});
        root.Set(4, std::vector<int64_t>{1, 2});
        root.Set(5, std::vector<bool>{true, false});
    });
    const Bytes bodies[] = {MessageEncoder::Write(walker), MessageEncoder::Write(page), every,
                            MessageEncoder::Write(DailyMissionDataMSG{{1, 2}, {3, 4}, {5, 6}})};

    // A fixed seed, used without a distribution, gives the same cases on each run, so a failure
    // can be repeated.
    std::minstd_rand random(7);
    int failures = 0;
    constexpr int Cases = 20'000;
    for (int i = 0; i < Cases; ++i) {
        Bytes body = bodies[random() % std::size(bodies)];
        // Runs one to four times, because the count starts at 0 to 3 and 0 is included. Two flips
        // can hit the same bit and cancel out.
        for (int flips = static_cast<int>(random() % 4); flips >= 0; --flips) {
            body[random() % body.size()] ^= static_cast<uint8_t>(1 << random() % 8);
        }
        // About a quarter of the bodies are cut. The new size is below the old one and can be 0.
        if (random() % 4 == 0) body.resize(random() % body.size());
        try {
            // Each body is read as four types, whatever it was written as. The first error skips
            // the remaining reads, so a case counts at most once; an exception of another kind
            // leaves the loop and fails the test.
            MessageEncoder::Read<WalkerInputMSG>(body);
            MessageEncoder::Read<TextMessageCollectionMSG>(body);
            MessageEncoder::Read<PlayersStateMSG>(body);
            MessageEncoder::Read<DailyMissionDataMSG>(body);
        } catch (const Engine::Error&) {
            ++failures;
        }
    }
    // Guards the test itself: more than 2000 cases must be refused, or the damage hardly reaches
    // the readers, and at least one must pass all four reads.
    EXPECT_GT(failures, Cases / 10);
    EXPECT_LT(failures, Cases);
}

// Tests the upload of the player's record and the answer to it.
#include "game/net/SavePlayerData.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/storage/Assets.h"
#include "framework/core/scenes/LoadSceneData.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Dictionary.h"
#include "framework/text/Localization.h"
#include "game/state/player/UserInfo.h"
#include "tests/game/net/WebService.h"

using namespace ZubClient;
using Olvex::Framework::Dictionary;
using Olvex::Framework::Localization;
using Olvex::Framework::SceneLoadManager;
using Olvex::Framework::IO::SaveUtil;
using Olvex::Game::UserData;
using Olvex::Game::UserInfo;

namespace {

// Fills the caller's record with values that differ from each other, so that a mixed-up field
// shows. The tests set an answer, create a call with that record and wait with done(), after which
// they read the request that was recorded or the record that the answer has changed. What happens
// to the record between the creation of the call and done() counts as done by the player
// meanwhile.
class SavePlayerDataTest : public WebService {
protected:
    SavePlayerDataTest() {
        ownRecord->userId = "me";
        ownRecord->playerName = "Sara";
        ownRecord->medals = 30;
        ownRecord->winstreak = 6;
        ownRecord->absWinstreak = 5;
        ownRecord->squadId = "wolves";
        ownRecord->info = UserInfo::CreateUserInfo();
        // Lies above INT32_MAX, which is 2,147,483,647, so the plain field of the request has to
        // be capped while the packed info keeps the full number.
        ownRecord->info->golds = 4'000'000'000u;
        ownRecord->info->cash = 70;
        ownRecord->info->stats.leagueLoses = 3;
        ownRecord->info->winstreakBug = 2;
    }

    // Runs one upload to its end. The service answers at once, so a single done() is enough, and
    // success is expected even where the answer is then ignored.
    void Save(const Service::PlayerLoadData& answer) {
        Answer(answer);
        SavePlayerData call(*ownRecord, "");
        EXPECT_TRUE(call.done());
        EXPECT_TRUE(call.success());
    }
};

} // namespace

TEST_F(SavePlayerDataTest, SendsRecordAndInventory) {
    // Holds for one call only: the second call of this test is sent without force.
    SavePlayerData::ForceNext();
    SavePlayerData call(*ownRecord, "a@b");
    EXPECT_TRUE(call.done());
    const auto sent = Sent<Service::PlayerSaveData>();
    EXPECT_EQ(sent.userId, "me");
    EXPECT_EQ(sent.name, "Sara");
    EXPECT_EQ(sent.email, "a@b");
    EXPECT_EQ(sent.medals, 30);
    EXPECT_EQ(sent.winStreak, 6);
    EXPECT_EQ(sent.absoluteWinStreak, 5);
    EXPECT_EQ(sent.golds, INT32_MAX);
    EXPECT_EQ(sent.cash, 70);
    EXPECT_EQ(sent.version, 31);
    EXPECT_TRUE(sent.force);
    // The record travels twice, as single fields and as a whole in binary form. Reading the binary
    // parts back shows that they hold what the single fields lack, such as the squad.
    UserData player;
    SaveUtil::LoadFromBinaryContent(sent.data, player);
    EXPECT_EQ(player.squadId(), "wolves");
    UserInfo info;
    SaveUtil::LoadFromBinaryContent(sent.info, info);
    EXPECT_EQ(info.golds(), 4'000'000'000u);

    // A record without info is logged as an error but still uploaded, with the info left empty.
    ownRecord->info = nullptr;
    SavePlayerData next(*ownRecord, "");
    EXPECT_EQ(Engine::Log::recent().back().message, "UserData.Info can not be null when save to cloud");
    EXPECT_TRUE(next.done());
    EXPECT_FALSE(Sent<Service::PlayerSaveData>().force);
    EXPECT_TRUE(Sent<Service::PlayerSaveData>().info.empty());
}

TEST_F(SavePlayerDataTest, AnswerIsCarriedOver) {
    // The absolute streak can only be lowered by an answer: 7 leaves the 5 of the record, and the
    // 3 of the next answer replaces it. The plain streak is taken as it comes, from 6 to 4.
    Save({.medals = 40, .totalMedals = 90, .maxChangeNameCounter = 1, .winStreak = 4, .absoluteWinStreak = 7});
    EXPECT_EQ(ownRecord->medals(), 40);
    EXPECT_EQ(ownRecord->allTimeMedals(), 90);
    EXPECT_EQ(ownRecord->playerName(), "Sara"); // the answer contains no name
    EXPECT_EQ(ownRecord->winstreak(), 4);
    EXPECT_EQ(ownRecord->absWinstreak(), 5); // never increased by the service
    EXPECT_EQ(ownRecord->squadId(), "wolves");
    EXPECT_EQ(ownRecord->info->stats.leagueLoses(), 3);

    // resetLeague clears the league's losses but leaves winstreakBug at 2, which only
    // resetWinstreak below sets to zero.
    Save({.squadId = "bears",
          .squadPoints = 8,
          .name = "Lale",
          .maxChangeNameCounter = 1,
          .winStreak = 4,
          .resetLeague = true,
          .absoluteWinStreak = 3});
    EXPECT_EQ(ownRecord->playerName(), "Lale");
    EXPECT_EQ(ownRecord->absWinstreak(), 3);
    EXPECT_EQ(ownRecord->squadId(), "bears");
    EXPECT_EQ(ownRecord->squadPoints(), 8);
    EXPECT_EQ(ownRecord->info->stats.leagueLoses(), 0);
    EXPECT_EQ(ownRecord->info->winstreakBug(), 2);

    // The reset outweighs the streaks in the same answer: 4 and 3 are given, and both end at 0.
    Save({.maxChangeNameCounter = 1, .winStreak = 4, .resetWinstreak = true, .absoluteWinStreak = 3});
    EXPECT_EQ(ownRecord->winstreak(), 0);
    EXPECT_EQ(ownRecord->absWinstreak(), 0);
    EXPECT_EQ(ownRecord->info->winstreakBug(), 0);
}

TEST_F(SavePlayerDataTest, ANameChosenMeanwhileStays) {
    Answer(Service::PlayerLoadData{.medals = 40, .name = "Sara", .maxChangeNameCounter = 1});
    SavePlayerData call(*ownRecord, "");
    // The call was created with "Sara", and the answer repeats that name. Taking it over would
    // undo the newer choice, so the name is kept while the medals still follow the answer.
    ownRecord->playerName = "Lale";
    EXPECT_TRUE(call.done());
    EXPECT_EQ(ownRecord->playerName(), "Lale");
    EXPECT_EQ(ownRecord->medals(), 40);
    EXPECT_TRUE(ownRecord->isDirty()) << "the answer is to be saved, too";
}

TEST_F(SavePlayerDataTest, ABattlePaidMeanwhileStays) {
    Answer(Service::PlayerLoadData{.medals = 10, .maxChangeNameCounter = 1, .winStreak = 6, .absoluteWinStreak = 5});
    SavePlayerData call(*ownRecord, "");
    // The upload started from 30 medals, so 9 were won since. They are added to the 10 of the
    // answer, which makes 19; taking either number alone would lose the season's deduction or the
    // battle.
    ownRecord->medals = 30 + 9;
    // The answer repeats the streaks 6 and 5 that were uploaded, so it must not set the newer 7
    // and 6 back.
    ownRecord->winstreak = 7;
    ownRecord->absWinstreak = 6;
    EXPECT_TRUE(call.done());
    EXPECT_EQ(ownRecord->medals(), 10 + 9) << "the service has taken those of an ended season off";
    EXPECT_EQ(ownRecord->winstreak(), 7);
    EXPECT_EQ(ownRecord->absWinstreak(), 6);
}

TEST_F(SavePlayerDataTest, OtherAnswersChangeNothing) {
    // maxChangeNameCounter is left at its default here, and this is what marks an answer as not
    // filled. The other tests therefore set it to 1 whenever the answer is to count.
    Save({.medals = 1, .name = "Lale"}); // an answer that the service hasn't filled
    EXPECT_EQ(ownRecord->medals(), 30);
    // The record still belongs to "me", so after a change of the caller even a filled answer must
    // not touch it.
    ownId = "somebody else";
    Save({.medals = 1, .name = "Lale", .maxChangeNameCounter = 1});
    EXPECT_EQ(ownRecord->medals(), 30);
    EXPECT_EQ(ownRecord->playerName(), "Sara");
}

TEST_F(SavePlayerDataTest, AccountThatIsNotInOrderLeadsBackToTheStart) {
    // The name of the start scene is looked up as the text SCENE_SP, so the tables must supply
    // one. "Start" is then the name to compare with.
    Engine::Assets::Register<Localization>(
        "Localization", [](Localization& table) { table.languages = {{.dictionaries = {"general"}}}; });
    Engine::Assets::Register<Dictionary>("general",
                                         [](Dictionary& dictionary) { dictionary.SetKeys({{"SCENE_SP", "Start"}}); });
    Engine::Object::Make().Add<SceneLoadManager>();
    const std::vector<std::string> start = {"Start"};
    // An answer with the default state comes first, to show that the upload alone doesn't change
    // the scene.
    Save({.maxChangeNameCounter = 1});
    EXPECT_NE(SceneLoadManager::scenesToLoad().names(), start);
    Save({.state = Service::PlayerState::CheatSoftBanned, .maxChangeNameCounter = 1});
    EXPECT_EQ(SceneLoadManager::scenesToLoad().names(), start);
}

TEST_F(SavePlayerDataTest, IsSavingUntilTheAnswerOrForTenSeconds) {
    Engine::World& world = Engine::World::Current();
    EXPECT_FALSE(SavePlayerData::isSaving());
    // Even an answer that isn't filled ends the saving, as it is an answer all the same.
    Answer(Service::PlayerLoadData());
    SavePlayerData answered(*ownRecord, "");
    EXPECT_TRUE(SavePlayerData::isSaving());
    EXPECT_TRUE(answered.done());
    EXPECT_FALSE(SavePlayerData::isSaving());

    // After a failure the call itself is done, but isSaving stays true until its time is over.
    answer.status = 500;
    SavePlayerData failed(*ownRecord, "");
    EXPECT_TRUE(failed.done());
    EXPECT_TRUE(SavePlayerData::isSaving());
    // 101 frames of 0.1 seconds make 10.1 seconds, just past the limit of ten, so rounding in the
    // sum of the frames doesn't matter.
    for (int i = 0; i < 101; ++i) world.RunFrame(0.1f);
    EXPECT_FALSE(SavePlayerData::isSaving());
}

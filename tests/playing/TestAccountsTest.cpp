// Tests developers' tools that change the whole game. Each has its own stand in the showroom.
#include <numeric>

#include "content/showroom/Showroom.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "framework/io/SaveUtil.h"
#include "game/app/tools/TestUser.h"
#include "game/app/tools/TestUserManager.h"
#include "game/net/LeagueCalls.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {
namespace {

using namespace Engine;
using namespace Game;
using Framework::IO::SaveUtil;

// Has the tool make and play test accounts, and compares its status text, the account files and
// the counted service calls with what a run should give. The constructor prepares the player,
// opens the stand and waits for the tool's first run, which leaves five accounts. The tests then
// start further runs by a button or a direct call, wait for their end and look at the files again.
class TestAccounts : public GameTest {
protected:
    TestAccounts() {
        game.Prepare({.rank = 8, .cash = 500, .gold = 5, .hasArmy = true});
        // Taken before the scene is loaded, because the tool starts work with its stand and a
        // later copy could not show that the player was left alone.
        ownPlayer = OwnPlayer();
        Content::Showroom::Choose("Accounts");
        Scenes::Load("Showroom");
        player.Frame();
        player.Frame();
        tool = World::Current().Find<TestUserManager>();
        WaitForEnd();
    }

    void WaitForEnd() {
        player.patience = 300;
        player.WaitUntil([&] { return !tool->isBusy(); }, "the tool has finished");
    }
    const std::string& status() const { return tool->status->text(); }
    // Makes new objects from the files at each call, so an earlier result keeps its old values
    // while the tool writes on.
    std::vector<std::shared_ptr<TestUser>> Read() const {
        std::vector<std::shared_ptr<TestUser>> users;
        for (const std::string& file : tool->UserFiles()) {
            SaveUtil::LoadFromXmlFile(*users.emplace_back(TestUser::CreateTestUser()), file);
        }
        return users;
    }
    template <class Call>
    auto Ask(Call call) {
        player.WaitUntil([&] { return call.done(); }, "the service answers");
        // EXPECT and not ASSERT, since a fatal assertion returns without a value and can't stand
        // in a function that returns one.
        EXPECT_TRUE(call.success());
        return call.result();
    }
    // Changes the file, because a run starts from what it reads there. The whole account is loaded
    // first, so saving it alters only the number of battles.
    void SetBattles(int count) { // of the first account; the tool plays only this one
        const std::string file = tool->UserFiles().front();
        TestUser user;
        SaveUtil::LoadFromXmlFile(user, file);
        user.battlePerDay = count;
        SaveUtil::SaveToXmlFile(user, file);
        tool->to->setValue(1);
    }

    // The player's save without the time at which it was written.
    static std::string OwnPlayer() {
        const std::string profile = SaveUtil::SaveToXmlContent(SaveGame::profile());
        // Both tags have to be in the text: substr() throws if the closing one isn't found. The
        // loot box values are appended because they come from PrefsData, not from the profile.
        return profile.substr(0, profile.find("<LsGt")) + profile.substr(profile.find("</LsDt")) +
               std::to_string(PrefsData::rewardLootBoxe()) + std::to_string(PrefsData::vipLootBoxe());
    }

    std::string ownPlayer; // the player before the tool made any accounts
    Ref<TestUserManager> tool;
};

TEST_F(TestAccounts, FiveOfThemPlayADayInTheirLeagues) {
    EXPECT_EQ(status(), "Add Succeed");
    const auto before = Read();
    ASSERT_EQ(before.size(), 5u);
    player.Tap("Play a day");
    WaitForEnd();
    EXPECT_EQ(status(), "Update Succeed");
    EXPECT_EQ(OwnPlayer(), ownPlayer) << "the player at this device has changed";

    EXPECT_GT(game.CountOf("GetPlayerDataNew"), 0) << "none has taken over the army of another player";
    player.Look("Played");

    const auto after = Read();
    // Both lists come from the same files in the same order, so an index means the same account in
    // each.
    for (size_t i = 0; i < after.size(); ++i) {
        const UserData& account = *after[i]->profile()->player();
        EXPECT_GT(account.xp(), before[i]->profile()->player()->xp());
        // The file and the service must agree on league, membership and medals; a day kept on one
        // side only would fail here.
        const auto league = Ask(ZubClient::LoadPlayerLeague(account.userId()));
        EXPECT_EQ(league.id, account.currentLeague());
        const auto own = std::ranges::find(league.users, account.userId(), &Zub::Service::LeagueUserData::userId);
        ASSERT_NE(own, league.users.end()) << "it is not in its league";
        EXPECT_EQ(own->medals, account.medals());
    }
}

TEST_F(TestAccounts, OneSaveADayIsEnough) {
    SetBattles(5);
    for (const auto& [every, saves] : {std::pair(true, 5), {false, 1}}) {
        tool->saveEveryBattles->setOn(every);
        // The counter runs on from round to round, so only the difference belongs to this run.
        const int before = game.CountOf("SavePlayerData");
        tool->UpdateUsers();
        WaitForEnd();
        EXPECT_EQ(game.CountOf("SavePlayerData") - before, saves);
    }
}

TEST_F(TestAccounts, ARunHasFourRetries) {
    SetBattles(1);
    for (const auto& [failures, result] : {std::pair(4, "Update Succeed"), {5, "Failed"}}) {
        const std::string file = Files::ReadText(tool->UserFiles().front());
        // The failures are spread over two calls, 2 + 2 in the first round and 3 + 2 in the
        // second. The run must give up at the fifth in all, although neither call alone fails more
        // than three times.
        game.Fail("SavePlayerData", failures - 2);
        game.Fail("GetPlayerLeagueData", 2);
        tool->UpdateUsers();
        WaitForEnd();
        EXPECT_TRUE(status().ends_with(result)) << status();
        EXPECT_EQ(Files::ReadText(tool->UserFiles().front()) == file, failures == 5) << "only a full day is kept";
    }
}

TEST_F(TestAccounts, ADayPassesByItself) {
    SetBattles(5);
    const int before = game.CountOf("SavePlayerData");
    player.Tap("Both, then quit");
    player.WaitUntil([] { return World::Current().quitting(); }, "the program ends");
    const auto all = Read();
    ASSERT_EQ(all.size(), 10u);
    const auto add = [](int sum, const auto& user) { return sum + user->battlePerDay(); };
    // One save is expected for each battle of the ten accounts, on top of the 5 that the sum
    // starts from. With 5 battles each, that would be 55.
    EXPECT_EQ(game.CountOf("SavePlayerData") - before, std::accumulate(all.begin(), all.end(), 5, add));
}

TEST_F(TestAccounts, AnIdIsNeverAPath) {
    for (const char* id : {"../../Escaped", "/tmp/Escaped", "", ".."}) {
        // Replaces one answer only, so it is set again for every id.
        game.AnswerOnce("RequestNewId", ServerEncoding::Encoder::Encode(ServerEncoding::TextData{id}));
        tool->AddUsers(1);
        WaitForEnd();
        EXPECT_EQ(status(), "Adding user: 1 / 1 Failed") << id;
        EXPECT_EQ(tool->userCount(), 5);
    }
    EXPECT_FALSE(Files::Exists(Files::persistentFolder() + "/../Escaped.user"));
}

TEST_F(TestAccounts, ADamagedFileEndsTheRun) {
    // This is well-formed XML with a number of battles but no account, so reading succeeds and the
    // tool itself has to notice what is lacking.
    Files::Write(tool->UserFiles().front(), "<Root><BPD V=\"3\"/></Root>");
    player.ExpectError("there is no account in");
    tool->UpdateUsers();
    WaitForEnd();
    EXPECT_TRUE(status().ends_with("Failed"));
}

TEST_F(TestAccounts, TheRangeKeepsItsOrder) {
    tool->to->setValue(2);
    // Each end stops at the other: 3 is cut to 2 here, and below the upper end can't go under 2
    // either.
    tool->from->setValue(3);
    EXPECT_EQ(tool->from->value(), 2);
    tool->to->setValue(1);
    EXPECT_EQ(tool->to->value(), 2);
}

} // namespace
} // namespace Olvex::Testing

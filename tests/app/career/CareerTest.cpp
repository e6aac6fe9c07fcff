// Tests the simulated career of a regular player, which the balance of the game is measured by.
#include "app/career/Career.h"

#include <gtest/gtest.h>

#include "app/career/Rewards.h"
#include "app/career/Spending.h"
#include "content/Content.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "framework/io/SaveUtil.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/net/AccountCalls.h"
#include "tests/content/catalogue/Holdings.h"

using namespace Olvex;
using namespace Olvex::Game;
using App::Career;
using Framework::IO::SaveUtil;

namespace {

// Runs with the local web service. An exception that leaves a step or routine fails the test.
class CareerTest : public testing::Test {
protected:
    CareerTest() {
        Engine::Log::setEcho(false);
        // The listener holds a pointer to this fixture, so the destructor has to remove it before
        // the object is gone.
        Engine::Log::Listen([this](const Engine::LogEntry& entry) {
            if (entry.kind == Engine::LogKind::Exception && !expectsExceptions) ADD_FAILURE() << entry.message;
        });
        Content::Register();
    }
    ~CareerTest() override { Engine::Log::Listen(nullptr); }

    // Set by a test shortly before it provokes exceptions on purpose; until then a logged
    // exception is a failure.
    bool expectsExceptions = false;
};

// A typical player who has just reached the rank and has upgrades running. At the last rank he may have nothing left to
// upgrade.
class RegularPlayer : public CareerTest, public testing::WithParamInterface<int> {
protected:
    // The career is a member and has been played up to the rank before this body runs, so the cash
    // goes to the finished player. Spending it starts the upgrades that the test needs.
    RegularPlayer() {
        GameDatabase::instance()->AddCurrency(CurrencyType::Cash, 100'000);
        App::Spending::Spend();
    }

    template <class Call>
    auto Ask(Call call) {
        // Passes frames of zero seconds, so the service can answer while no upgrade gets nearer to
        // its end. A call that isn't done after 10 frames fails at the check for success.
        for (int frame = 0; frame < 10 && !call.done(); ++frame) phone.Pass(0);
        EXPECT_TRUE(call.success());
        return call.result();
    }

    // The id is kept in two places, the profile and the player's record, and both must agree
    // before anything is sent or loaded.
    void UseAccount(const std::string& userId) {
        SaveGame::profile().userId = userId;
        SaveGame::profile().player()->userId = userId;
    }

    void Upload() {
        SaveGame::myInstance()->SaveToServer();
        for (int frame = 0; frame < 10 && SaveGame::myInstance()->savingBusy(); ++frame) phone.Pass(0);
        ASSERT_TRUE(SaveGame::cloudSaveSuccess());
    }

    std::shared_ptr<UserData> Download() {
        const auto answer = Ask(ZubClient::GetPlayerData());
        // The answer has two parts, the player's data and his info. The info object must be in
        // place before the second part can be read into it.
        const auto record = UserData::CreateUserData();
        record->info = UserInfo::CreateUserInfo();
        SaveUtil::LoadFromBinaryContent(answer.data, *record);
        SaveUtil::LoadFromBinaryContent(answer.info, *record->info);
        return record;
    }

    // Saves first, so that the rest of the profile is up to date and the economy's own data is the
    // one thing that is damaged.
    static void DamageEconomy() {
        ASSERT_TRUE(SaveGame::myInstance()->Save(false));
        GameDatabase::instance()->object().Destroy(); // so that the next save doesn't overwrite the damaged data
        Engine::World::Current().RunFrame(0);
        SaveGame::profile().database.Edit().resize(200);
    }

    // Declared before the phone, which is a reference into it.
    Career career{GetParam(), 1};
    App::Phone& phone = career.phone();
};

} // namespace

// Tests a single player. olvex-career prints the medians of several.
TEST_F(CareerTest, KeepsThePaceUpToTheLastRank) {
    const Career career(GameDatabase::MaxRank, 7);
    const Content::PaceTable plan;
    for (const Content::Pace& planned : plan.milestones()) {
        const Content::Pace& measured = career.At(static_cast<int>(planned.rank));
        for (const App::PaceFigure& figure : App::PaceFigures) {
            // A figure holds a pointer to a member of Pace, so the same entry reads the measured
            // and the planned value.
            EXPECT_TRUE(figure.IsMet(measured, planned)) << figure.name << " at rank " << planned.rank << ": "
                                                         << measured.*figure.value << " for " << planned.*figure.value;
        }
    }
}

TEST_F(CareerTest, AFinishedMissionOpensTheNext) {
    const Career career(9, 1);
    DailyMissionData& day = App::Rewards::MissionsOfToday();
    MissionGenerator::RegenerateMissions(day);
    for (const auto& mission : day.soloMissions()) {
        // The function that finishes a mission isn't told which one. That this one is open before
        // and finished after shows that they are worked through in order, one at a time.
        EXPECT_EQ(mission->state(), DailyMissionState::Open);
        App::Rewards::FinishSoloMission(day);
        EXPECT_EQ(mission->state(), DailyMissionState::Finished);
    }
}

TEST_P(RegularPlayer, OwnsTheSameOnAnEmptyDeviceAndAfterDamageToHisEconomy) {
    ASSERT_EQ(GameDatabase::instance()->rank(), GetParam());
    const bool upgrades = App::Spending::SecondsToNextUpgrade().has_value();
    ASSERT_TRUE(upgrades || GetParam() == GameDatabase::MaxRank);
    const std::string userId = Ask(ZubClient::RequestNewId());
    UseAccount(userId);
    Upload();
    const std::string holdings = Holdings();

    phone.CloseGame();
    Engine::Files::setPersistentFolder(Engine::Files::persistentFolder() + "/Empty device");
    phone.OpenGame();
    // Makes sure that the new folder really gives a fresh player; otherwise the comparison below
    // would prove nothing.
    ASSERT_EQ(SaveGame::profile().player()->xp(), 0);
    UseAccount(userId);
    SaveGame::myInstance()->LoadPlayerData(Download());
    EXPECT_EQ(Holdings(), holdings) << "adopted";

    DamageEconomy();
    phone.CloseGame();
    // Opening the game with the damaged economy may log exceptions, which are no failure from here
    // on. What counts is that the holdings are the same again.
    expectsExceptions = true;
    phone.OpenGame();
    EXPECT_EQ(Holdings(), holdings) << "rebuilt";

    // Finishes all running upgrades.
    const int power = AllPower();
    phone.Pass(3600);
    for (const UpgradeTaskKind& kind : UpgradeTaskKinds) {
        // An hour has passed on the phone, so what was running is due and can be finished here.
        if (kind.FirstIfDue()) kind.First()->FinishNow();
    }
    EXPECT_FALSE(App::Spending::SecondsToNextUpgrade());
    // Power must grow if upgrades were running, and stay the same if there were none, as may
    // happen at the last rank.
    EXPECT_EQ(AllPower() > power, upgrades);
}

INSTANTIATE_TEST_SUITE_P(AtRank, RegularPlayer, testing::Values(5, 30, 70), testing::PrintToStringParamName());

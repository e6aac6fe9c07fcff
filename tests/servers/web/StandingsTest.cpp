// Tests the objects of the game that live in all scenes, with the local web service.
#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/catalogue/Catalogue.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/time/ManualClock.h"
#include "framework/core/app/AppInfo.h"
#include "framework/text/Localization.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/app/remote/PriceManager.h"
#include "game/database/leagues/AllTimeLeagueLoader.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/MyIAPMarketDefinition.h"
#include "game/net/AccountCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "servers/Servers.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Olvex::ServerControl;

namespace {

// Takes the answer of a call that has to be finished already, since no frame runs in here to wait
// for it. It throws because the ASSERT macros only work in functions that return nothing.
template <class Call>
auto Result(Call call) {
    if (!call.done() || !call.success()) throw std::runtime_error("the call has failed");
    return call.result();
}

// Starts the whole game against the local service and signs in a new player, so that each test
// begins with an account which the service knows.
class GameAtTheService : public testing::Test {
protected:
    GameAtTheService() {
        // Listens before anything else starts, so a warning or an error during the start also
        // fails the test.
        Log::Listen([](const LogEntry& entry) { EXPECT_EQ(entry.kind, LogKind::Plain) << entry.message; });
        Olvex::Content::Register();
        // The service has to be in place before the scene loads, so that calls made while the game
        // starts already go to it.
        Olvex::Servers::Use();
        Scenes::Register("Game", &Olvex::Content::BuildLastingObjects);
        Scenes::Load("Game");
        Play(5);
        SaveGame::myInstance()->LoadDatabase();
        // The new id goes into both the profile and the player's data before the first upload,
        // which would otherwise go out without it.
        SaveGame::profile().userId = Result(ZubClient::RequestNewId());
        player().userId = SaveGame::profile().userId();
        player().medals = 20;
        Upload();
    }
    ~GameAtTheService() override {
        // The world ends while the service still stands, and the listener goes last, so that it
        // also hears what is logged on the way down.
        World::Current().End();
        Http::Replace(nullptr);
        Log::Listen(nullptr);
    }

    static UserData& player() { return *SaveGame::profile().player(); }

    // Moves the clock and the game together in steps of one second, one frame each. Play(5) runs
    // five frames and takes the clock from 12:00:00 to 12:00:05.
    void Play(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            clock.Advance(1);
            World::Current().RunFrame(1);
        }
    }
    // The save needs frames to complete, so success is checked only after two of them. A failed
    // ASSERT leaves this function but not the one that called it; being a separate function also
    // lets the constructor use the check.
    void Upload() {
        SaveGame::myInstance()->SaveToServer();
        Play(2);
        ASSERT_TRUE(SaveGame::cloudSaveSuccess());
    }
    // Starts loading anew and lets one frame pass before it looks, so the tests see what the
    // service holds now and not an earlier result.
    void Load(LeagueLoaderBase& loader) {
        loader.Reload();
        Play(1);
        ASSERT_TRUE(loader.isLoaded());
    }

    // A fixed start keeps the tests independent of the real date. As a member, the clock is there
    // before the constructor's body runs and outlasts the body of the destructor.
    ManualClock clock{DateTime(2030, 5, 6, 12, 0, 0)};
};

} // namespace

TEST_F(GameAtTheService, SeesItsLeagueAndTheBestOfAllTime) {
    PlayerLeagueLoader& league = *LeagueManager::player();
    Load(league);
    EXPECT_EQ(league.league()->name, LeagueId::Rookie3);
    EXPECT_GE(league.users().size(), 30u);
    // The test never sets this place itself, so a positive number shows that loading the league
    // has filled it in.
    EXPECT_GT(player().playerLeagueOrder, 0);
    EXPECT_EQ(league.requiredMedalsToNextLeague(), 30);

    AllTimeLeagueLoader& allTime = *LeagueManager::allTime();
    Load(allTime);
    // Has to hold before the first and the last user are compared; an empty list has neither.
    ASSERT_EQ(allTime.users().size(), 100u);
    EXPECT_GT(allTime.users().front()->allTimeMedals(), allTime.users().back()->allTimeMedals());
    EXPECT_GT(allTime.users().front()->allPower(), 0);
}

TEST_F(GameAtTheService, FoundsASquadChangesItAndLeavesIt) {
    // The service only returns the new squad. The player's own data must be given its id here,
    // before the squad's loader runs.
    player().squadId = Result(ZubClient::CreateNewSquad("Foxes of the night", 2, 0, false, "Hello")).squadId;
    SquadLeagueLoader& squad = *LeagueManager::squad();
    Load(squad);
    EXPECT_EQ(squad.player()->degree, Zub::Service::SquadDegree::Leader);
    // More than one squad means that others are listed beside the new one.
    EXPECT_GT(squad.squads().size(), 1u);
    EXPECT_GT(squad.playerSquadOrder(), 0);

    squad.setMessage("Welcome");
    squad.SaveSquadSettings();
    Play(1);
    // Loads again so that the message compared below has gone to the service and back, and isn't
    // just the text set a moment ago.
    Load(squad);
    EXPECT_EQ(squad.message(), "Welcome");

    ASSERT_TRUE(Result(ZubClient::LeaveSquad(squad.squadId())));
    // Load can't be used here, as it insists on a loaded squad, while a player who has left should
    // find none.
    squad.Reload();
    Play(1);
    EXPECT_TRUE(squad.notFound());
    // The test doesn't clear the id itself; it is the reload that has to notice the departure and
    // do so.
    EXPECT_EQ(player().squadId(), "");
}

TEST_F(GameAtTheService, IsTheNewestVersionAndHasTheCataloguesPrices) {
    // Nothing is requested here: the start of the game in the fixture must have loaded the version
    // already.
    ASSERT_TRUE(AppVersionManager::isServerLoaded());
    EXPECT_FALSE(AppVersionManager::HasNewVersion() || AppVersionManager::ForceUpgradeToThisVersion());
    const auto& info = *Olvex::Framework::AppInfo::instance();
    EXPECT_EQ(ZubClient::Caller::current().version(), info.androidBundleVersionCode);
    EXPECT_EQ(AppVersionManager::GetDescription().version, info.bundleVersion);
    // Collects the news in each language. If two languages shared a text, the set would end up one
    // smaller than the list of languages.
    std::set<std::string> news;
    for (size_t i = 0; i < std::size(Olvex::Framework::LanguageNames); ++i) {
        Olvex::Framework::Localization::setSelectedLanguage(static_cast<Olvex::Framework::Language>(i));
        news.insert(AppVersionManager::GetDescription().description);
    }
    EXPECT_EQ(news.size(), std::size(Olvex::Framework::LanguageNames)) << "each language has its own";

    // Without any offers the loop below would check nothing and still pass.
    ASSERT_FALSE(MyIAPMarketDefinition::instance()->packages.empty());
    for (const auto& offer : MyIAPMarketDefinition::instance()->packages) {
        EXPECT_EQ(PriceManager::GetPrice(offer.productId, true), offer.price) << offer.productId;
    }
}

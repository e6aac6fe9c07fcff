// Tests a rewarded video of an advertising network, as on a phone with the network's library.
#include "ads/networks/NetworkSettings.h"
#include "framework/core/UniversalTime.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "servers/ads/AdNetworks.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;

namespace {

class NetworkVideosTour : public GameTour {};
TOUR(NetworkVideosTour);

} // namespace

TEST_P(NetworkVideosTour, OneThatIsClosedEarly) {
    Servers::AdNetworks networks;
    // The simulated network breaks the video off by itself, so the player closes nothing during
    // the ad.
    networks.adivery = Servers::Network::IsClosedEarly;
    Advertisement::AdiverySettings::instance().zones = std::vector<Advertisement::AdZone>{{"Golden", "G1"}};
    game.Prepare({.rank = 12});
    // Five hours are counted back from the present, not from a fixed date, so the case has waited
    // equally long on whichever day the test runs.
    SaveGame::profile().lastGoldenBoxTimeL =
        (Framework::UniversalTime::now() - Engine::TimeSpan::FromHours(5)).toBinary();
    game.OpenMenu();
    // This has to be the same network that was given the zone and the early end above.
    InterstitialUI::myInstance()->SetActiveService("adivery");

    player.Tap("Golden case");
    player.WaitUntil([&] { return player.Sees("Showing a video"); }, "the network shows its ad");
    player.Look("Showing");
    player.WaitUntil([&] { return player.Sees("Unfinished video"); }, "he is told why he gets nothing");
    player.Look("Unfinished");
    player.Tap("Unfinished video/Cancel");
    player.Wait(1);
    // Cancel must close the notice without starting another video, and an unfinished one must not
    // use up the golden case.
    EXPECT_FALSE(InterstitialUI::isOnTop());
    EXPECT_TRUE(player.CanTap("Golden case")) << "it still waits for him";
}

} // namespace Olvex::Testing

// The makers' other apps: on the loading screen, on a page of their own and in the menu's banner.
#include "engine/outside/Device.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using Engine::Device::requests;

namespace {

class PromotedAppsTour : public GameTour {
protected:
    void StartFirst() { // their pictures come meanwhile
        game.Prepare({.rank = 12});
        player.Wait(5);
        player.patience = 30;
    }
    void ExpectOnStart(const std::string& app) {
        game.Open();
        player.WaitUntil([&] { return player.Sees("Promoted app"); }, "an app is advertised");
        player.Wait(1);
        player.Tap("Poster");
        ASSERT_FALSE(requests().opened.empty());
        EXPECT_TRUE(requests().opened.back().ends_with(app + ".jpg")) << requests().opened.back();
    }
};
TOUR(PromotedAppsTour);

} // namespace

TEST_P(PromotedAppsTour, EachStartShowsTheNextOne) {
    game.InAnEarlierRun([&] { StartFirst(); });
    game.InAnEarlierRun([&] { ExpectOnStart("Frostline"); });
    ExpectOnStart("Convoy");
    player.Look("Start");
}

} // namespace Olvex::Testing

// Tests the places for rewarded films, with the networks that the game has on a phone.
#include "servers/ads/AdNetworks.h"

#include "ads/networks/NetworkSettings.h"
#include "engine/time/ManualClock.h"
#include "game/app/ads/InterstitialUI.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex;
using namespace Olvex::Servers;
using namespace Rehearsal;
using Game::InterstitialUI;
using Game::VideoPlace;

namespace {

// Watches rewarded films from two rehearsed networks and counts what the player gets for them. The
// fixture gives both networks their zones and builds the manager with its panels; RewardsOf then
// watches at one place, lets time pass, cancels and returns the increase. The callback Reward can
// ask for the next film at once, while the manager is still busy with the last. Time moves by a
// manual clock, so a test itself decides when a new day begins.
class Player : public Engine::Component {
public:
    int rewards = 0;
    std::optional<VideoPlace> nextOffer; // prepared right after a reward, as if the player then saw its button
    void Reward() {
        ++rewards;
        if (nextOffer) InterstitialUI::Prepare(*nextOffer);
    }
};

class AdNetworksTest : public testing::Test {
protected:
    AdNetworksTest() {
        for (auto* zones :
             {&Advertisement::TapsellSettings::instance().zones, &Advertisement::AdiverySettings::instance().zones}) {
            *zones = {{"Golden", "G1"}, {"Dogtag", "D1"}};
        }
        Start();
    }

    // Also serves as a restart of the game, for which the old manager must be destroyed first.
    // Each place pays three times a day at most.
    void Start() {
        Engine::Object::Make("Videos").Add<InterstitialUI>([](InterstitialUI& manager) {
            for (const char* name : {"Golden", "Lootbox", "Warcard", "Dogtag", "Spare", "Upgrade"}) {
                manager.zones.push_back({.name = name, .maxDaily = 3});
            }
            for (auto* panel : {&manager.loading, &manager.showing, &manager.notAvailable, &manager.notComplete,
                                &manager.zoneNotAvailable}) {
                *panel = &manager.object().MakeChild("Panel");
            }
        });
        Frame();
    }

    int RewardsOf(VideoPlace place) {
        const int before = player.rewards;
        InterstitialUI::Watch(place, &player, &Player::Reward);
        Pass(12);
        InterstitialUI::myInstance()->Cancel();
        return player.rewards - before;
    }

    // The clock and the networks are made before the constructor's body calls Start, so the
    // manager finds them in place.
    Engine::ManualClock clock;
    AdNetworks networks;
    Player& player = Engine::Object::Make().Add<Player>();
};

TEST_F(AdNetworksTest, OnlyAWatchedVideoPays) {
    struct Case {
        Network tapsell, adivery;
        int rewards;
    };
    using enum Network;
    // The order matters, because the rewards add up to 1 + 1 + 1 = 3, the daily limit. The other
    // network pays when the first one is silent, but not after a film that was closed early or
    // broke down.
    for (const Case& each :
         {Case{HasAd, HasNone, 1}, Case{HasNone, IsClosedEarly, 0}, Case{IsClosedEarly, HasAd, 0},
          Case{BreaksDown, HasAd, 0}, Case{HasAd, HasNone, 1}, Case{HasNone, HasNone, 0}, Case{IsSilent, HasAd, 1}}) {
        networks.tapsell = each.tapsell;
        networks.adivery = each.adivery;
        InterstitialUI::myInstance()->SetActiveService("tapsell");
        EXPECT_EQ(RewardsOf(VideoPlace::GoldenCase), each.rewards)
            << static_cast<int>(each.tapsell) << static_cast<int>(each.adivery);
    }
    EXPECT_FALSE(InterstitialUI::IsEnabled(VideoPlace::GoldenCase)); // three rewards were paid, which is the limit
    EXPECT_TRUE(InterstitialUI::IsEnabled(VideoPlace::FreeDogtag));
    networks.tapsell = HasAd;
    InterstitialUI::Watch(VideoPlace::GoldenCase, &player, &Player::Reward);
    EXPECT_TRUE(InterstitialUI::myInstance()->zoneNotAvailable->active()) << "he is told so";
    EXPECT_EQ(RewardsOf(VideoPlace::GoldenCase), 0);

    clock.Advance(24 * 3600);
    EXPECT_FALSE(InterstitialUI::IsEnabled(VideoPlace::GoldenCase)); // the new day counts only after the next start
    // The frame in between lets the old manager go before the new one is made.
    InterstitialUI::myInstance()->object().Destroy();
    Frame();
    Start();
    EXPECT_EQ(RewardsOf(VideoPlace::GoldenCase), 1);

    InterstitialUI::myInstance()->SetActiveService("adivery");
    // Asks for a film and leaves at once, so that its ad is still on the way when the player goes
    // to the other place.
    InterstitialUI::Watch(VideoPlace::FreeDogtag, &player, &Player::Reward);
    InterstitialUI::myInstance()->Cancel();
    EXPECT_EQ(RewardsOf(VideoPlace::GoldenCase), 1) << "the ad for the other place comes first";
}

TEST_F(AdNetworksTest, AnAdThatComesAfterThePlayerHasGoneToAnotherPlaceIsShownThereOnce) {
    InterstitialUI::Watch(VideoPlace::GoldenCase, &player, &Player::Reward);
    InterstitialUI::myInstance()->Cancel();
    player.nextOffer = VideoPlace::GoldenCase;
    // The ad for G1, asked for before, is shown here and pays. The second call shows the one for
    // D1, so each of them is shown once although a reward asks for G1 again.
    EXPECT_EQ(RewardsOf(VideoPlace::FreeDogtag), 1);
    EXPECT_EQ(RewardsOf(VideoPlace::FreeDogtag), 1);
    EXPECT_EQ(std::ranges::count(networks.calls(), "olvex.ads.TapsellPlus.showRewardedVideoAd ad for G1"), 1);
    EXPECT_EQ(std::ranges::count(networks.calls(), "olvex.ads.TapsellPlus.showRewardedVideoAd ad for D1"), 1);
}

} // namespace

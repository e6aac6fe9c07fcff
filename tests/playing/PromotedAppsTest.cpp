// Tests the advertisements for the makers' other apps: on the loading screen, on their own page and in the menu's
// banner.
#include "ads/networks/NetworkSettings.h"
#include "engine/objects/World.h"
#include "engine/outside/Device.h"
#include "engine/picture/MovieScreen.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/text/Localization.h"
#include "game/app/ads/WebServiceLists.h"
#include "game/menus/banners/MenuBanner.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/player/PlayerWidgets.h"
#include "servers/ads/AdNetworks.h"
#include "servers/web/Database.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using Engine::Device::requests;

namespace {

// The helpers depend on the base class, so one set of them serves plain tests (GameTest) and tours
// (GameTour). Names from a dependent base aren't found on their own in a template, hence the using
// declarations for game and player.
template <class Base>
class WithApps : public Base {
protected:
    using Base::game;
    using Base::player;

    WithApps() { player.patience = 30; }

    // Doesn't open the menu. Callers either let the run end inside InAnEarlierRun or open the menu
    // themselves afterwards.
    void StartFirst() { // the apps' pictures are downloaded in this time
        game.Prepare({.rank = 12});
        player.Wait(5);
    }
    // Opens the game, waits until an app is advertised, and recognises which one by the address
    // that a tap on its poster opens. For "Convoy" it must end in "Convoy.jpg".
    void ExpectOnStart(const std::string& app) {
        game.Open();
        player.WaitUntil([&] { return player.Sees("Promoted app"); }, "an app is advertised");
        player.Tap("Poster");
        ExpectOpened(app + ".jpg");
    }
    // The ASSERT guards back(), which is undefined on an empty list. It leaves only this helper,
    // so the calling test goes on. The comparison is case-sensitive: "Convoy.jpg" and "convoy" are
    // different endings.
    static void ExpectOpened(const std::string& end) {
        ASSERT_FALSE(requests().opened.empty());
        EXPECT_TRUE(requests().opened.back().ends_with(end)) << requests().opened.back();
    }
};

using PromotedApps = WithApps<GameTest>;
using PromotedAppsTour = WithApps<GameTour>;
TOUR(PromotedAppsTour);

} // namespace

// The runs must stay in this order, because each start continues from what the earlier ones have
// left: the first downloads, the second shows Frostline and the third Convoy.
TEST_P(PromotedAppsTour, EachStartShowsTheNextOne) {
    game.InAnEarlierRun([&] { StartFirst(); });
    game.InAnEarlierRun([&] { ExpectOnStart("Frostline"); });
    ExpectOnStart("Convoy");
    player.Look("Start");
}

TEST_P(PromotedAppsTour, OnTheirPageAndInTheMenu) {
    StartFirst();
    game.OpenMenu();
    player.WaitUntil([&] { return player.Sees("Advert"); }, "the banner is there");
    auto& banner = *Engine::World::Current().Find<Game::MenuBanner>();
    // The loop runs over a copy because its body replaces banner.customs, which would invalidate
    // iterators into the member itself. With a single entry in the list, LoadCustom has just that
    // ad to show.
    for (const auto& ad : std::vector(banner.customs)) {
        banner.customs = {ad};
        banner.LoadCustom();
        player.Look("Banner of " + ad.name);
    }
    player.Tap("Advert/Look");
    // Which ad came last in the loop isn't assumed here. The expected ending is taken from what
    // the player sees.
    ExpectOpened(player.Sees("Advert/Convoy") ? "convoy" : "frostline");
    player.Tap("Other games");
    player.Look("Page");
    EXPECT_FALSE(player.Sees("Advert"));
    const Engine::Rect power = AreaOf(*Shown<Game::PowerText>().at(0)->object().parent());
    for (const Engine::Label* title : Shown<Engine::Label>()) {
        if (title->text() != Framework::Localization::GetText("OtherGames")) continue;
        EXPECT_TRUE(IsThin(Shared(AreaOf(title->object()), power))) << "a long title runs into the player's power";
    }
    player.Tap("Other games page/Open");
    ExpectOpened("Convoy.jpg");
    player.Tap("Other games page/Back");
    player.WaitUntil([&] { return player.Sees("Advert"); }, "the banner is there again");
}

// The film is checked right after the tap, without waiting, so it must already be showing when Tap
// returns. The page can be used only once it is over.
TEST_F(PromotedApps, ATrailerComesBeforeThePage) {
    game.InAnEarlierRun([&] { StartFirst(); });
    game.OpenMenu();
    player.Tap("Other games");
    EXPECT_TRUE(Engine::MovieScreen::showing());
    player.WaitUntil([] { return !Engine::MovieScreen::showing(); }, "it is over");
    player.Tap("Other games page/Open");
    ExpectOpened("Frostline.jpg");
}

// A new player chooses his language after the first pictures have been downloaded. Then those in his language are
// needed.
TEST_F(PromotedApps, TheirPicturesFollowTheLanguage) {
    StartFirst();
    game.OpenMenu();
    Framework::Localization::setSelectedLanguage(Framework::Language::Greek);
    const auto hasPicture = [] { return Game::ProductsAdvertimentManager::instance()->GetAppImage() != nullptr; };
    player.WaitUntil(hasPicture, "the Greek one is here");
}

TEST_F(PromotedApps, RecruitsSeeNoBanner) {
    StartFirst();
    game.OpenMenu();
    // The banner has to be seen first, or its absence at the end would prove nothing. The profile
    // then changes while the menu stays open, so the banner must react without being loaded anew.
    player.WaitUntil([&] { return player.Sees("Advert"); }, "the banner is there");
    Game::SaveGame::profile().bootcamp = Game::BootcampState::Camp3;
    player.Wait(1);
    EXPECT_FALSE(player.Sees("Advert"));
}

// The test takes place on 2030-05-06.
TEST_F(PromotedApps, TheBannerIsTheNetworksWhileTheLastOwnAdIsFresh) {
    struct Case {
        const char* lastOwnAd;
        Servers::Network network;
        bool isNetworks;
    };
    using enum Servers::Network;
    // Seen from 2030-05-06, an own ad of two days ago is still fresh and one of three days ago
    // isn't. So 05-04 gives the network's banner if the network has an ad, and 05-03 gives an own
    // one. A date in the future must not count as fresh, or own ads would stay away for a year.
    for (const Case& each :
         {Case{"2030-05-04", HasAd, true}, Case{"2030-05-04", HasNone, false}, Case{"2030-05-03", HasAd, false},
          Case{"2031-05-04", HasAd, false}}) { // the last one: the clock was a year ahead
        const std::string seen = game.InAnotherWorld([&] {
            Servers::AdNetworks networks;
            networks.tapsell = each.network;
            Advertisement::TapsellSettings::instance().zones =
                std::vector<Advertisement::AdZone>{{"MenuBanner", "menu"}};
            game.Prepare({.rank = 12});
            // The network's reply, its zone and this date are all set before the menu opens, so
            // the banner finds them when it chooses.
            Engine::Preferences::SetText("CA_LAST", each.lastOwnAd);
            game.OpenMenu();
            player.WaitUntil([&] { return player.Sees("Advert"); }, "the banner is there");
            return player.Read("Advert");
        });
        EXPECT_EQ(seen.starts_with("Stand-in"), each.isNetworks) << each.lastOwnAd << " " << seen;
    }
}

TEST_F(PromotedApps, TheServiceLearnsOfLooks) {
    StartFirst();
    game.OpenMenu();
    for (int i = 0; i < 3; ++i) {
        player.Tap("Other games");
        player.Tap("Other games page/Open");
        player.Tap("Other games page/Back");
    }
    Servers::Database service(Engine::Files::persistentFolder() + "/WebService.db");
    // A missing row counts as 0, so the wait below can ask again and again before anything has
    // been reported. Patience rises from 30 to 400 for it, because the report comes much later
    // than the looks.
    const auto looks = [&]() -> int {
        const auto row = service.AskOne("SELECT count FROM advert_views WHERE name = 'Convoy'");
        return row ? row["count"] : 0;
    };
    player.patience = 400;
    player.WaitUntil([&] { return looks() > 0; }, "they are reported");
    EXPECT_EQ(looks(), 2); // the first look counts as 0
}

} // namespace Olvex::Testing

// Tests the pages with news and the banners that the ads library itself provides. Only the showroom uses them.
#include "ads/news/NotificationManager.h"
#include "content/showroom/Showroom.h"
#include "engine/objects/Scene.h"
#include "engine/outside/Device.h"
#include "servers/ads/AdNetworks.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using Advertisement::NotificationManager;

namespace {

class AdvertStandsTour : public GameTour {
protected:
    void Visit(const std::string& stand) {
        game.Prepare({.rank = 12});
        player.Wait(3);
        Content::Showroom::Choose(stand);
        Engine::Scenes::Load("Showroom");
        player.Wait(2);
    }
};
TOUR(AdvertStandsTour);

} // namespace

TEST_P(AdvertStandsTour, News) {
    Visit("News");
    EXPECT_EQ(NotificationManager::instance()->CountUnread(), 2);
    player.Tap("All");
    player.Look("All");
    EXPECT_EQ(NotificationManager::instance()->CountUnread(), 2); // a message counts as read only when it is chosen
    player.Tap("All news page/Back");
    player.Tap("One by one");
    player.Wait(1);
    player.Look("Chosen");
    EXPECT_EQ(NotificationManager::instance()->CountUnread(), 1); // the last message is open
    player.Tap("Note/More");
    EXPECT_TRUE(Engine::Device::requests().opened.back().ends_with("Frostline.jpg"));
    player.Tap(NotificationManager::instance()->GetNotifications().front()->title());
    EXPECT_EQ(NotificationManager::instance()->CountUnread(), 0);
    EXPECT_FALSE(player.Sees("Note/More"));
}

TEST_P(AdvertStandsTour, ABannerOfTheNetwork) {
    Servers::AdNetworks networks;
    Visit("Network banner");
    player.patience = 30;
    player.WaitUntil([&] { return player.Sees("Advert"); }, "the network's ad is there");
    player.Look("Banner");
    player.Tap("Look");
    EXPECT_EQ(networks.calls().back(), "olvex.ads.TapsellPlus.clickNativeBannerAd ad for menu");
}

} // namespace Olvex::Testing

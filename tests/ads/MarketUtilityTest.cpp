// Tests the links to the app's page in each store.
#include "ads/MarketUtility.h"

#include <gtest/gtest.h>

#include "engine/outside/Device.h"
#include "tests/framework/core/plugins/Phone.h"

using namespace Olvex::Advertisement;

// Checks the links to the stores and the way in which they are opened. The first test takes each
// market by its number and wants the app's identifier in all its links, which must reach the
// device unchanged. The second lets a simulated phone note the calls that open the pages.
TEST(MarketUtility, EveryStoreHasItsLinks) {
    for (int number = 0; number < std::ssize(MarketTypeNames); ++number) {
        const auto market = static_cast<MarketType>(number);
        EXPECT_EQ(MarketUtility::GetMarketInfo(market).market, market);
        for (const auto link : {MarketUtility::GetURL, MarketUtility::GetAndroidURL, MarketUtility::GetRatingAndroidURL,
                                MarketUtility::GetAndroidDeveloperURL}) {
            const std::string address = link("a.game", market);
            EXPECT_NE(address.find("a.game"), std::string::npos) << number;
            Engine::Device::Open(address);
            EXPECT_EQ(Engine::Device::requests().opened.back(), address);
        }
    }
    EXPECT_EQ(MarketUtility::GetAndroidURL("a.game", MarketType{8}), "market://details?id=a.game");
}

TEST(MarketUtility, OpensPagesAsEachStoreWantsIt) {
    Phone phone;
    Engine::Device::setApp({.identifier = "own"});
    MarketUtility::OpenRatePage(MarketType::Bazaar);
    MarketUtility::OpenRatePage("other", MarketType::Myket);
    MarketUtility::OpenPage("other", MarketType::Bazaar);
    MarketUtility::OpenDeveloperPage("us", MarketType::IranApps);
    // Calls before the first "Open" are cut off. Without an identifier the app's own is used, and
    // of these stores only Bazaar gets a package name, the others "none".
    EXPECT_EQ(phone.calls.substr(phone.calls.find("Open")),
              "OpenRatePageEdit bazaar://details?id=own com.farsitel.bazaar; "
              "OpenRatePage myket://comment?id=other none; "
              "OpenRatePage bazaar://details?id=other com.farsitel.bazaar; "
              "OpenRatePage iranapps://user/us none; ");
}

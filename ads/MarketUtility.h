// The addresses of apps' pages in the stores, and how to open them.
#pragma once

#include <string>
#include <string_view>

#include "ads/MarketType.h"

namespace Olvex::Advertisement {

class MarketUtility {
public:
    // In the formats {0} stands for an app's package name or a developer's id.
    struct MarketInfo {
        MarketType market = MarketType::Global;
        std::string_view urlFormat; // the page on the web; the formats below open the store's own app
        std::string_view androidMarketUrlFormat;
        std::string_view androidMarketRateUrlFormat;
        std::string_view androidMarketDeveloperUrlFormat;
        std::string_view packageName; // of the store's own app, if the link alone doesn't open it
        bool editRateIntent = false;  // the store opens its ratings with Android's "edit" action
    };

    static const MarketInfo& GetMarketInfo(MarketType market); // unknown stores get the entry of Global

    static std::string GetURL(std::string_view packageName, MarketType market);
    static std::string GetAndroidURL(std::string_view packageName, MarketType market);
    static std::string GetRatingAndroidURL(std::string_view packageName, MarketType market);
    static std::string GetAndroidDeveloperURL(std::string_view developerId, MarketType market);

    // These open a page in the store's app, and do nothing on other devices than phones.
    static void OpenPage(std::string_view packageName, MarketType market);
    static void OpenPageGlobal(std::string_view packageName) { OpenPage(packageName, MarketType::Global); }
    static void OpenRatePage(std::string_view packageName, MarketType market);
    static void OpenRatePage(MarketType market); // the rating page of this app
    static void OpenDeveloperPage(std::string_view developerId, MarketType market);
};

} // namespace Olvex::Advertisement

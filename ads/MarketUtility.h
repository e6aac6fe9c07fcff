// The pages of apps in the stores.
#pragma once

#include <string>
#include <string_view>

#include "ads/MarketType.h"

namespace Olvex::Advertisement {

class MarketUtility {
public:
    // In the formats, {0} stands for an app's package name, or the developer's id.
    struct MarketInfo {
        MarketType market = MarketType::Global;
        std::string_view urlFormat; // on the web; the others open in the store's own app
        std::string_view androidMarketUrlFormat;
        std::string_view androidMarketRateUrlFormat;
        std::string_view androidMarketDeveloperUrlFormat;
        std::string_view packageName; // of the store's app, where it has to be named
        bool editRateIntent = false;  // it takes ratings only as a request to edit
    };

    static const MarketInfo& GetMarketInfo(MarketType market); // the global one for what is no store

    static std::string GetURL(std::string_view packageName, MarketType market);
    static std::string GetAndroidURL(std::string_view packageName, MarketType market);
    static std::string GetRatingAndroidURL(std::string_view packageName, MarketType market);
    static std::string GetAndroidDeveloperURL(std::string_view developerId, MarketType market);

    // Only a phone opens them.
    static void OpenPage(std::string_view packageName, MarketType market);
    static void OpenPageGlobal(std::string_view packageName) { OpenPage(packageName, MarketType::Global); }
    static void OpenRatePage(std::string_view packageName, MarketType market);
    static void OpenRatePage(MarketType market); // of this app
    static void OpenDeveloperPage(std::string_view developerId, MarketType market);
};

} // namespace Olvex::Advertisement

#include "ads/MarketUtility.h"

#include "engine/outside/Device.h"
#include "engine/text/Text.h"
#include "framework/core/plugins/AndroidUtil.h"

namespace Olvex::Advertisement {

using MarketInfo = MarketUtility::MarketInfo;
using Plugins::AndroidUtil;

namespace {

constexpr std::string_view PlayPage = "https://play.google.com/store/apps/details?id={0}";
constexpr std::string_view AnyStorePage = "market://details?id={0}";
constexpr std::string_view AmazonPage = "amzn://apps/android?p={0}";

// Columns: store, page on the web, page in the store's app, page for rating, page of the developer.
constexpr MarketInfo Markets[] = {
    {MarketType::Global, PlayPage, AnyStorePage, AnyStorePage, AnyStorePage},
    {MarketType::GooglePlay, PlayPage, PlayPage, PlayPage, "http://play.google.com/store/search?q=pub:{0}"},
    {MarketType::Amazon, "http://www.amazon.com/{0}", AmazonPage, AmazonPage, AmazonPage},
    {MarketType::Bazaar, "https://cafebazaar.ir/app/{0}", "bazaar://details?id={0}", "bazaar://details?id={0}",
     "bazaar://collection?slug=by_author&aid={0}", "com.farsitel.bazaar", true},
    {MarketType::Myket, "http://myket.ir/App/{0}/", "myket://details?id={0}", "myket://comment?id={0}",
     "http://myket.ir/DeveloperApps.aspx?Packagename={0}"},
    {MarketType::IranApps, "http://iranapps.ir/app/{0}", "iranapps://app/{0}", "iranapps://app/{0}?a=comment&r=5",
     "iranapps://user/{0}"},
    {MarketType::Cando, "http://cando.asr24.com/app.jsp?package={0}", "cando://details?id={0}",
     "cando://leave-review?id={0}", "cando://publisher?id={0}"},
    {MarketType::Jhoobin, "http://www.parshub.com/push/GAME/{0}", "parshub://search?q={0}", "parshub://comment?q={0}",
     "parshub://collection?type=GAME&id={0}"},
};

std::string Link(std::string_view format, std::string_view name) { return Engine::ReplaceAll(format, "{0}", name); }

std::string StoreApp(MarketType market) { return std::string(MarketUtility::GetMarketInfo(market).packageName); }

} // namespace

const MarketInfo& MarketUtility::GetMarketInfo(MarketType market) {
    const MarketInfo* found = std::ranges::find(Markets, market, &MarketInfo::market);
    return found == std::end(Markets) ? Markets[0] : *found;
}

std::string MarketUtility::GetURL(std::string_view packageName, MarketType market) {
    return Link(GetMarketInfo(market).urlFormat, packageName);
}

std::string MarketUtility::GetAndroidURL(std::string_view packageName, MarketType market) {
    return Link(GetMarketInfo(market).androidMarketUrlFormat, packageName);
}

std::string MarketUtility::GetRatingAndroidURL(std::string_view packageName, MarketType market) {
    return Link(GetMarketInfo(market).androidMarketRateUrlFormat, packageName);
}

std::string MarketUtility::GetAndroidDeveloperURL(std::string_view developerId, MarketType market) {
    return Link(GetMarketInfo(market).androidMarketDeveloperUrlFormat, developerId);
}

void MarketUtility::OpenPage(std::string_view packageName, MarketType market) {
    AndroidUtil::OpenAndroidRatePage(GetAndroidURL(packageName, market), StoreApp(market));
}

void MarketUtility::OpenRatePage(std::string_view packageName, MarketType market) {
    const auto open =
        GetMarketInfo(market).editRateIntent ? AndroidUtil::OpenAndroidRatePageEdit : AndroidUtil::OpenAndroidRatePage;
    open(GetRatingAndroidURL(packageName, market), StoreApp(market));
}

void MarketUtility::OpenRatePage(MarketType market) { OpenRatePage(Engine::Device::app().identifier, market); }

void MarketUtility::OpenDeveloperPage(std::string_view developerId, MarketType market) {
    AndroidUtil::OpenAndroidRatePage(GetAndroidDeveloperURL(developerId, market), StoreApp(market));
}

} // namespace Olvex::Advertisement

/*
 * Turns tracking calls into complete request URLs for a web-analytics server; it only returns the
 * text and sends nothing itself. Setters and public fields collect state, GetRequest writes the
 * shared part from it, and the GetUrlTrack methods append what belongs to one action. Building a
 * URL also uses up state: page and event variables and custom parameters go into one request, and
 * the cart into one purchase request. So set these values before the call they belong to, and
 * don't build a URL just to look at it. Visit variables, the visitor's ID and the public fields
 * stay for later requests.
 */
#include "game/app/analytics/TrackingUrlGenerator.h"

#include <openssl/sha.h>

#include <nlohmann/json.hpp>

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"
#include "engine/time/DeviceClock.h"
#include "engine/time/Random.h"

namespace Olvex::WebAnalytics {

using Engine::ArgumentError;
using Engine::DateTime;
using Engine::DeviceClock;
using Engine::NumberText::ToText;
using nlohmann::json;

namespace {

constexpr std::string_view UsualCharset = "utf-8";

// The slots of the page variables that describe a product.
enum ProductSlot { PriceSlot = 2, SkuSlot, NameSlot, CategorySlot };

// Empty text counts as blank too, since the search finds no character in it.
bool IsBlank(std::string_view text) { return text.find_first_not_of(" \t\r\n\v\f") == std::string_view::npos; }

void Demand(bool isGiven, const char* message) {
    if (!isGiven) throw ArgumentError(message);
}

// Leaves out text that is only white space, whereas appendGiven in GetRequest leaves out only
// empty text.
void AppendGiven(std::string& request, std::string_view parameter, std::string_view value) {
    if (!IsBlank(value)) request.append("&").append(parameter).append("=").append(value);
}

// Missing categories become an empty text, so that the price and quantity after them keep their
// positions in the item's array.
json ListOf(const TrackingUrlGenerator::Categories& categories) { return categories ? json(*categories) : json(""); }

} // namespace

// ---- Formatting ----

std::string ConvertToUnixTime(const DateTime& date) {
    // The epoch is in UTC, so the date must be converted before subtracting. Midnight UTC on 2
    // January 1970 gives 86400.
    return ToText((date.toUtc() - DateTime::UnixEpoch).totalSeconds());
}

std::string ToSha1(std::string_view valueToEncrypt) {
    unsigned char digest[SHA_DIGEST_LENGTH];
    SHA1(reinterpret_cast<const unsigned char*>(valueToEncrypt.data()), valueToEncrypt.size(), digest);
    std::string text;
    // Two digits per byte, so 10 becomes "0a"; without the padding the length would vary.
    for (const unsigned char byte : digest) text += ToText(byte, "x2");
    return text;
}

// GetRequest unpacks these four texts by position, so the order matters. A missing time becomes an
// empty text, which is then not sent.
std::array<std::string, 4> AttributionInfo::ToArray() const {
    return {campaignName, campaignKeyword, referrerTimestamp ? ConvertToUnixTime(*referrerTimestamp) : "", referrerUrl};
}

// An address that already contains one of the script names is returned unchanged. Otherwise
// "host/stats//" becomes "host/stats/tracker.php".
std::string TrackingUrlGenerator::FixTrackerBaseUrl(std::string_view url) {
    if (url.find("/tracker.php") != std::string_view::npos ||
        url.find("/proxy-tracker.php") != std::string_view::npos) {
        return std::string(url);
    }
    // If there is nothing to keep, the search gives npos, and adding 1 wraps it to 0, so the part
    // before the script's name is empty.
    return std::string(url.substr(0, url.find_last_not_of("/ \\") + 1)) + "/tracker.php";
}

std::string TrackingUrlGenerator::DomainFixup(std::string_view domain) {
    if (IsBlank(domain)) return std::string(domain);
    // Takes off one dot at most. The next step removes only the asterisk and keeps the dot after
    // it.
    if (domain.ends_with('.')) domain.remove_suffix(1);
    if (domain.starts_with("*.")) domain.remove_prefix(1);
    return std::string(domain);
}

// At most two decimals and no trailing zeros: 12.5 gives "12.5" and 3 gives "3".
std::string TrackingUrlGenerator::FormatMonetaryValue(double value) { return ToText(value, "0.##"); }
std::string TrackingUrlGenerator::FormatGeoLocationValue(float value) { return ToText(value); }
std::string TrackingUrlGenerator::FormatDateValue(const DateTime& date) {
    return date.toUtc().ToText("yyyy-MM-dd HH:mm:ss");
}

// ---- The visitor ----

TrackingUrlGenerator::TrackingUrlGenerator(int idSite, std::string_view apiUrl)
    : trackerBaseUrl_(FixTrackerBaseUrl(apiUrl)),
      idSite_(idSite),
      createTs_(static_cast<int64_t>((DeviceClock::utcNow() - DateTime::UnixEpoch).totalSeconds())) {
    // The members are initialized before this check runs, which works because FixTrackerBaseUrl
    // accepts empty text.
    Demand(!apiUrl.empty(), "Tracker api url must not be emty or null.");
    SetNewVisitorId();
}

void TrackingUrlGenerator::SetNewVisitorId() {
    const Engine::Random::ForShow aside; // draws from the random numbers that don't affect battles
    std::string bytes;
    for (int i = 0; i < 16; ++i) bytes += static_cast<char>(Engine::Random::Range(0, 256));
    // The hash has 40 digits; the first 16 form an ID of the same shape as SetVisitorId demands.
    randomVisitorId_ = ToSha1(bytes).substr(0, LengthVisitorId);
    // GetVisitorId prefers a forced ID, so the new one would have no effect if this stayed.
    forcedVisitorId_.clear();
}

void TrackingUrlGenerator::SetVisitorId(std::string_view visitorId) {
    const bool isHexadecimal = visitorId.find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos;
    // The length test also rejects empty text, which has no wrong character and so counts as
    // hexadecimal.
    Demand(visitorId.size() == LengthVisitorId && isHexadecimal,
           "setVisitorId() expects a 16 characters hexadecimal string (containing only the following: "
           "01234567890abcdefABCDEF)");
    forcedVisitorId_ = visitorId;
}

// The same id gives the same digits every time, and the result can be passed to SetVisitorId.
std::string TrackingUrlGenerator::GetUserIdHashed(std::string_view id) { return ToSha1(id).substr(0, LengthVisitorId); }

// GetRequest sends the size only if both numbers differ from 0.
void TrackingUrlGenerator::SetResolution(int width, int height) {
    width_ = width;
    height_ = height;
}

// ---- Variables ----

void TrackingUrlGenerator::SetCustomVariable(int id, std::string_view name, std::string_view value, Scopes scope) {
    const auto index = static_cast<size_t>(scope);
    // A negative scope becomes a huge index in the cast, so this one comparison rejects it as
    // well.
    Demand(index < customVariables_.size(), "Invalid 'scope' parameter value");
    // With text as keys, the map turns into a JSON object such as {"1":["name","value"]}; number
    // keys would give a list of pairs. Setting a slot again in the same scope replaces its value.
    customVariables_[index][std::to_string(id)] = {std::string(name), std::string(value)};
}

std::string TrackingUrlGenerator::GetCustomTrackingParameter(const std::string& name) const {
    // A lookup with find adds nothing to the map, so asking for an unknown name doesn't create a
    // parameter to send.
    const auto found = customParameters_.find(name);
    return found == customParameters_.end() ? "" : found->second;
}

// Clears the visit variables too, which GetRequest leaves alone.
void TrackingUrlGenerator::ClearCustomVariables() { customVariables_ = {}; }

// ---- Requests ----

std::string TrackingUrlGenerator::GetRequest() {
    // The question mark is written here, so everything added later, here or by the callers, starts
    // with "&".
    std::string request = trackerBaseUrl_ + "?idsite=" + std::to_string(idSite_);
    const auto append = [&](std::string_view parameter, std::string_view value) {
        request.append("&").append(parameter).append("=").append(value);
    };
    const auto appendGiven = [&](std::string_view parameter, std::string_view value) {
        if (!value.empty()) append(parameter, value);
    };

    append("rec", "1");
    append("apiv", std::to_string(Version));
    {
        const Engine::Random::ForShow aside;
        // Padded to six digits, so 42 becomes "000042". The changing number makes otherwise equal
        // URLs differ, which keeps caches from answering them.
        append("r", ToText(Engine::Random::Range(0, 1'000'000), "000000"));
    }
    append("_idts", std::to_string(createTs_));
    append("_idvc", "0");
    append("_viewts", "");
    if (localTime) {
        // These numbers are not padded: 07:05:09 gives h=7, m=5 and s=9.
        append("h", std::to_string(localTime->hour()));
        append("m", std::to_string(localTime->minute()));
        append("s", std::to_string(localTime->second()));
    }
    if (width_ != 0 && height_ != 0) append("res", std::to_string(width_) + "x" + std::to_string(height_));
    // This is the time of the previous order, because GetUrlTrackEcommerceOrder stores its own
    // time only after its request is built.
    if (ecommerceLastOrderTimestamp_) append("_ects", ConvertToUnixTime(*ecommerceLastOrderTimestamp_));

    // In the order of Scopes, since the same index picks the variables and their parameter. A new
    // scope needs an entry here and a larger customVariables_.
    constexpr std::string_view ScopeParameters[] = {"_cvar", "cvar", "e_cvar"};
    for (size_t i = 0; i < customVariables_.size(); ++i) {
        if (!customVariables_[i].empty()) append(ScopeParameters[i], json(customVariables_[i]).dump());
    }
    if (generationTime) append("gt_ms", std::to_string(*generationTime));
    // The parameter's name tells the server whether the ID was drawn at random or set by
    // SetVisitorId.
    append(forcedVisitorId_.empty() ? "_id" : "cid", GetVisitorId());
    if (pageCharset != UsualCharset) appendGiven("cs", pageCharset);
    if (attributionInfo) {
        const auto [campaign, keyword, time, referrer] = attributionInfo->ToArray();
        appendGiven("_rcn", campaign);
        appendGiven("_rck", keyword);
        appendGiven("_refts", time);
        appendGiven("_ref", referrer);
    }
    appendGiven("country", country);
    appendGiven("region", region);
    appendGiven("city", city);
    if (latitude) append("lat", FormatGeoLocationValue(*latitude));
    if (longitude) append("long", FormatGeoLocationValue(*longitude));
    for (const auto& [name, value] : customParameters_) append(name, value);
    // Either empty or already starting with "&", so it needs no separator.
    request += debugAppendUrl_;

    // Cleared only after they are written above. Visit variables are kept and go out again with
    // the next request.
    customVariables_[static_cast<size_t>(Scopes::Page)].clear();
    customVariables_[static_cast<size_t>(Scopes::Event)].clear();
    ClearCustomTrackingParameters();
    return request;
}

std::string TrackingUrlGenerator::GetUrlTrackPageView(std::string_view documentTitle) {
    std::string request = GetRequest();
    if (!documentTitle.empty()) request.append("&action_name=").append(documentTitle);
    return request;
}

std::string TrackingUrlGenerator::GetUrlTrackEvent(std::string_view category, std::string_view action,
                                                   std::string_view name, std::string_view value) {
    // Both checks come before GetRequest, which uses up variables and custom parameters. A
    // rejected call therefore leaves them for the next request.
    Demand(!category.empty(), "You must specify an Event Category name (Music, Videos, Games...).");
    Demand(!action.empty(), "You must specify an Event action (click, view, add...).");
    std::string request = GetRequest();
    request.append("&e_c=").append(category).append("&e_a=").append(action);
    if (!name.empty()) request.append("&e_n=").append(name);
    if (!value.empty()) request.append("&e_v=").append(value);
    return request;
}

std::string TrackingUrlGenerator::GetUrlTrackAction(std::string_view actionUrl, ActionType actionType) {
    return GetRequest().append(actionType == ActionType::Download ? "&download=" : "&link=").append(actionUrl);
}

std::string TrackingUrlGenerator::GetUrlTrackGoal(int idGoal, float revenue) {
    std::string request = GetRequest() + "&idgoal=" + std::to_string(idGoal);
    // Zero stands for no revenue given, so a goal worth exactly 0 is sent without the parameter.
    if (revenue != 0) request += "&revenue=" + FormatMonetaryValue(revenue);
    return request;
}

std::string TrackingUrlGenerator::GetUrlTrackSiteSearch(std::string_view keyword, std::string_view category,
                                                        std::optional<int> countResults) {
    std::string request = GetRequest().append("&search=").append(keyword);
    AppendGiven(request, "search_cat", category);
    // A count of 0 is sent, because a search that found nothing differs from one whose count is
    // unknown.
    if (countResults) request += "&search_count=" + std::to_string(*countResults);
    return request;
}

std::string TrackingUrlGenerator::GetUrlTrackContentImpression(std::string_view contentName,
                                                               std::string_view contentPiece,
                                                               std::string_view contentTarget) {
    // Text of spaces alone is refused here, while the event's texts only have to be non-empty.
    Demand(!IsBlank(contentName), "You must specify a content name");
    std::string request = GetRequest().append("&c_n=").append(contentName);
    AppendGiven(request, "c_p", contentPiece);
    AppendGiven(request, "c_t", contentTarget);
    return request;
}

std::string TrackingUrlGenerator::GetUrlTrackContentInteraction(std::string_view interaction,
                                                                std::string_view contentName,
                                                                std::string_view contentPiece,
                                                                std::string_view contentTarget) {
    Demand(!IsBlank(interaction), "You must specify a name for the interaction");
    Demand(!IsBlank(contentName), "You must specify a content name");
    std::string request = GetRequest().append("&c_i=").append(interaction).append("&c_n=").append(contentName);
    AppendGiven(request, "c_p", contentPiece);
    AppendGiven(request, "c_t", contentTarget);
    return request;
}

// ---- Purchases ----

std::string TrackingUrlGenerator::GetUrlTrackEcommerce(double grandTotal, double subTotal, double tax, double shipping,
                                                       double discount) {
    // Cart updates and orders share this beginning; an order only adds its ec_id. The grand total
    // is sent even if it is 0, unlike the parts below.
    std::string request = GetRequest() + "&idgoal=0&revenue=" + FormatMonetaryValue(grandTotal);
    const std::pair<const char*, double> parts[] = {
        {"&ec_st=", subTotal}, {"&ec_tx=", tax}, {"&ec_sh=", shipping}, {"&ec_dt=", discount}};
    for (const auto& [parameter, value] : parts) {
        if (value != 0) request += parameter + FormatMonetaryValue(value);
    }
    // With an empty cart the parameter is left out altogether, not sent as an empty list.
    if (ecommerceItems_.empty()) return request;

    json items = json::array();
    for (const auto& [sku, item] : ecommerceItems_) {
        // Items come out sorted by SKU, not in the order of adding. One looks like
        // ["A1","Cap","","9.5",2], with the price as text and the quantity as a number.
        items.push_back({sku, item.name, ListOf(item.categories), item.price, item.quantity});
    }
    // Cart updates come through here too, so items must be added again before the order that
    // follows.
    ecommerceItems_.clear();
    return request + "&ec_items=" + items.dump();
}

std::string TrackingUrlGenerator::GetUrlTrackEcommerceOrder(std::string_view orderId, double grandTotal,
                                                            double subTotal, double tax, double shipping,
                                                            double discount) {
    Demand(!orderId.empty(), "You must specifiy an orderId for the Ecommerce order");
    std::string request = GetUrlTrackEcommerce(grandTotal, subTotal, tax, shipping, discount);
    // Stored after the request is built, so that this order carries the time of the one before it.
    // A forced visit time takes precedence over the clock.
    ecommerceLastOrderTimestamp_ = forceVisitDateTime.value_or(DeviceClock::utcNow());
    return request.append("&ec_id=").append(orderId);
}

void TrackingUrlGenerator::AddEcommerceItem(const std::string& sku, std::string name, Categories categories,
                                            double price, uint64_t quantity) {
    Demand(!sku.empty(), "You must specify a SKU for the Ecommerce item");
    // The price is turned into text already here, and the request takes it over unchanged.
    ecommerceItems_[sku] = {std::move(name), std::move(categories), FormatMonetaryValue(price), quantity};
}

void TrackingUrlGenerator::SetEcommerceView(std::string_view sku, std::string_view name, const Categories& categories,
                                            double price) {
    // Set even without categories, then with an empty value. The list becomes JSON text here and
    // is written as a string inside GetRequest's JSON, so its quotes arrive escaped.
    SetCustomVariable(CategorySlot, "_pkc", categories ? json(*categories).dump() : "", Scopes::Page);
    // A price of 0 leaves the slot untouched, so one set earlier for the same request remains.
    if (price != 0) SetCustomVariable(PriceSlot, "_pkp", FormatMonetaryValue(price), Scopes::Page);
    if (sku.empty() && name.empty()) return;
    if (!sku.empty()) SetCustomVariable(SkuSlot, "_pks", sku, Scopes::Page);
    // Reached with a SKU but no name as well; the name is then sent empty.
    SetCustomVariable(NameSlot, "_pkn", name, Scopes::Page);
}

} // namespace Olvex::WebAnalytics

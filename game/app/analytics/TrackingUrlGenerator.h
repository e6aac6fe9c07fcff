// Builds request addresses for a web-analytics server. Each request is one URL whose parameters hold all the data.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/time/DateTime.h"

namespace Olvex::WebAnalytics {

enum class Scopes { Visit, Page, Event };
enum class ActionType { Download, Link };

// Which campaign or page the visitor came from. Empty parts are not sent.
struct AttributionInfo {
    std::string campaignName;
    std::string campaignKeyword;
    std::optional<Engine::DateTime> referrerTimestamp;
    std::string referrerUrl;

    std::array<std::string, 4> ToArray() const;
};

struct CustomVar {
    std::string name;
    std::string value;

    std::string ToString() const { return "Name: " + name + ", Value: " + value; }
};

// Texts are not escaped: they go into the URL as they are. Required texts throw ArgumentError when they are empty.
class TrackingUrlGenerator {
public:
    static constexpr int Version = 1;             // of the server's API
    static constexpr size_t LengthVisitorId = 16; // hexadecimal digits

    TrackingUrlGenerator(int idSite, std::string_view apiUrl);

    int idSite() const { return idSite_; }
    const std::string& trackerBaseUrl() const { return trackerBaseUrl_; }

    // ---- Requests. Page and event variables and custom parameters are sent only with the next request ----

    std::string GetUrlTrackPageView(std::string_view documentTitle = {});
    std::string GetUrlTrackEvent(std::string_view category, std::string_view action, std::string_view name = {},
                                 std::string_view value = {});
    std::string GetUrlTrackAction(std::string_view actionUrl, ActionType actionType);
    std::string GetUrlTrackGoal(int idGoal, float revenue = 0);
    std::string GetUrlTrackSiteSearch(std::string_view keyword, std::string_view category = {},
                                      std::optional<int> countResults = {});
    std::string GetUrlTrackContentImpression(std::string_view contentName, std::string_view contentPiece = {},
                                             std::string_view contentTarget = {});
    std::string GetUrlTrackContentInteraction(std::string_view interaction, std::string_view contentName,
                                              std::string_view contentPiece = {}, std::string_view contentTarget = {});

    // Sends the items of the cart and empties it.
    std::string GetUrlTrackEcommerce(double grandTotal, double subTotal = 0, double tax = 0, double shipping = 0,
                                     double discount = 0);
    std::string GetUrlTrackEcommerceCartUpdate(double grandTotal) { return GetUrlTrackEcommerce(grandTotal); }
    std::string GetUrlTrackEcommerceOrder(std::string_view orderId, double grandTotal, double subTotal = 0,
                                          double tax = 0, double shipping = 0, double discount = 0);
    std::string DoTrackEcommerceCartUpdate(double grandTotal) { return GetUrlTrackEcommerceCartUpdate(grandTotal); }
    std::string DoTrackEcommerceOrder(std::string_view orderId, double grandTotal, double subTotal = 0, double tax = 0,
                                      double shipping = 0, double discount = 0) {
        return GetUrlTrackEcommerceOrder(orderId, grandTotal, subTotal, tax, shipping, discount);
    }

    // ---- Values sent with every request, unless they are unset ----

    std::string pageCharset = "utf-8"; // this usual charset is not sent
    std::optional<int> generationTime; // how long the page took to build, in milliseconds
    std::optional<AttributionInfo> attributionInfo;
    std::optional<Engine::DateTime> localTime; // the visitor's local time
    std::optional<Engine::DateTime> forceVisitDateTime;
    std::string country, region, city;
    std::optional<float> latitude, longitude;
    void SetResolution(int width, int height);
    void SetDebugStringAppend(std::string_view text) { debugAppendUrl_ = "&" + std::string(text); }

    void SetCustomVariable(int id, std::string_view name, std::string_view value, Scopes scope = Scopes::Visit);
    void SetCustomTrackingParameter(const std::string& name, std::string_view value) {
        customParameters_[name] = value;
    }
    void SetCustomDimension(int id, std::string_view value) {
        SetCustomTrackingParameter("dimension" + std::to_string(id), value);
    }
    std::string GetCustomTrackingParameter(const std::string& name) const;
    void ClearCustomVariables();
    void ClearCustomTrackingParameters() { customParameters_.clear(); }

    // ---- The cart. Adding an item replaces the one with the same SKU ----

    using Categories = std::optional<std::vector<std::string>>;
    void AddEcommerceItem(const std::string& sku, std::string name = {}, Categories categories = {}, double price = 0,
                          uint64_t quantity = 1);
    void SetEcommerceView(std::string_view sku = {}, std::string_view name = {}, const Categories& categories = {},
                          double price = 0); // reports, with the next request, a product that the visitor looks at

    // ---- The visitor ----

    const std::string& GetVisitorId() const { return forcedVisitorId_.empty() ? randomVisitorId_ : forcedVisitorId_; }
    void SetVisitorId(std::string_view visitorId); // must have LengthVisitorId digits
    void SetNewVisitorId();
    static std::string GetUserIdHashed(std::string_view id);

    // ---- Formatting ----

    static std::string FixTrackerBaseUrl(std::string_view url); // appends the script's name if it is missing
    static std::string DomainFixup(std::string_view domain);    // "*.example.com." becomes ".example.com"
    static std::string FormatMonetaryValue(double value);
    static std::string FormatGeoLocationValue(float value);
    static std::string FormatDateValue(const Engine::DateTime& date); // "2024-03-05 07:08:09", UTC
    static std::string GetCurrentScheme() { return "http"; }
    static std::string GetCurrentHost() { return "unknown"; }

private:
    using Variables = std::map<std::string, std::array<std::string, 2>>; // slot number -> name and value

    struct Item {
        std::string name;
        Categories categories;
        std::string price;
        uint64_t quantity = 0;
    };

    std::string GetRequest(); // the part that all requests begin with

    std::string trackerBaseUrl_;
    int idSite_;
    int64_t createTs_; // seconds since 1970
    std::string randomVisitorId_;
    std::string forcedVisitorId_;
    int width_ = 0;
    int height_ = 0;
    std::string debugAppendUrl_;
    std::array<Variables, 3> customVariables_; // by scope
    std::map<std::string, std::string> customParameters_;
    std::map<std::string, Item> ecommerceItems_;
    std::optional<Engine::DateTime> ecommerceLastOrderTimestamp_;
};

// Seconds since 1970, with decimals where there is a fraction.
std::string ConvertToUnixTime(const Engine::DateTime& date);

std::string ToSha1(std::string_view valueToEncrypt); // 40 hexadecimal digits in lower case

} // namespace Olvex::WebAnalytics

// The settings of the advertising networks: keys, ids and zones, stored by SettingsManager.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "ads/mediation/AdZone.h"
#include "framework/core/plugins/Settings.h"

namespace Olvex::Advertisement {

// A text in the settings, with its key and default. Read it with `appKey()`. An assignment (`appKey = "..."`) changes
// it for this run only.
class TextSetting {
public:
    // Keeps views of both texts rather than copies, so they must outlive the setting. The string
    // literals used below do.
    explicit TextSetting(std::string_view key, std::string_view otherwise = "") : key_(key), otherwise_(otherwise) {}

    // Asks SettingsManager at each call, so a change is seen at once.
    std::string operator()() const;
    TextSetting& operator=(std::string_view text);

private:
    std::string_view key_;
    std::string_view otherwise_;
};

// A switch in the settings, stored as the text "True" or "False" and read like a TextSetting.
class BoolSetting {
public:
    explicit BoolSetting(std::string_view key, bool otherwise = false) : key_(key), otherwise_(otherwise) {}

    bool operator()() const;
    BoolSetting& operator=(bool on);

private:
    std::string_view key_;
    bool otherwise_;
};

// The ids that a network has for the game's zones.
class ZonesSetting {
public:
    explicit ZonesSetting(std::string_view key) : text_(key) {}

    // Not const, because the first call fills the list. The reference shows the new zones after an
    // assignment, but references to single zones don't survive it.
    const std::vector<AdZone>& operator()();
    ZonesSetting& operator=(std::vector<AdZone> zones);
    // Gives nullopt for an unknown name, which differs from a zone whose id is empty.
    std::optional<std::string> IdOf(std::string_view zoneName); // of the first zone with that name

private:
    TextSetting text_;
    // A list that was read and has no zones still counts as read, so it isn't parsed again.
    std::optional<std::vector<AdZone>> zones_; // empty until they are first read
};

// Each network passes its own class as T, so every network gets a base type of its own, through
// which instance() gives its settings.
template <class T>
using NetworkSettings = Plugins::SettingsEntry<T, Plugins::PluginSettings>;

// ---- The networks that the game uses ----

struct TapsellSettings : NetworkSettings<TapsellSettings> {
    static inline bool isInitialized = false; // whether the library was initialised in this run

    std::string name() const override { return "Tapsell"; }
    std::optional<std::string> GetZoneId(std::string_view zoneName) { return zones.IdOf(zoneName); }

    TextSetting appKey{"TapsellKey", "YOUR TAPSELL KEY"};
    ZonesSetting zones{"TapsellZones"};
};

struct AdiverySettings : NetworkSettings<AdiverySettings> {
    // Belongs to the class rather than to an adapter, so it outlasts them. The first adapter to
    // initialise sets it, and later ones then skip the configuration and the listener.
    static inline bool isInitialized = false;

    std::string name() const override { return "Adivery"; }
    std::optional<std::string> GetZoneId(std::string_view zoneName) { return zones.IdOf(zoneName); }

    // Read when the first adapter initialises; assigning it after that doesn't configure the
    // library again.
    TextSetting appId{"AdiveryAppId", "YOUR ADIVERY APP ID"};
    ZonesSetting zones{"AdiveryZones"};
};

// ---- The networks that the game doesn't use ----

struct TaplighSettings : NetworkSettings<TaplighSettings> {
    std::string name() const override { return "Tapligh"; }

    TextSetting appKey{"TaplighKey", "YOUR Tapligh KEY"};
    // Off unless stored otherwise, as BoolSetting defaults to false when no second argument is
    // given.
    BoolSetting reciever{"TaplighReciever"};
    BoolSetting testMode{"TaplighTest"};
    ZonesSetting zones{"TaplighZones"};
};

struct MagnetSettings : NetworkSettings<MagnetSettings> {
    std::string name() const override { return "Magnet"; }

    TextSetting token{"MagnetToken", "YOUR MAGNET TOKEN"};
    // MagnetPlugin posts the tracking id and the verification token here. It is read anew for each
    // check.
    TextSetting verifyUrl{"MagnetVerifyUrl"}; // where to verify rewarded views
    BoolSetting testMode{"MagnetTestMode"};
    BoolSetting manualLoading{"MagnetManualLoading"};
    // The one switch of this network that is on by default.
    BoolSetting sound{"MagnetSound", true};
    BoolSetting googlePlay{"MagnetGooglePlay"};
};

struct AdadSettings : NetworkSettings<AdadSettings> {
    static inline bool isInitialized = false;

    std::string name() const override { return "Adad"; }

    TextSetting token{"ADADTOKEN", "YOUR ADAD TOKEN"};
    // The three video tokens stand in another order than AdadVideoType. To fill
    // Adad::Tokens::videos, the reward token must go second and the general one third.
    TextSetting closableVideoToken{"CVADADTOKEN"};
    TextSetting generalVideoToken{"GVADADTOKEN"};
    TextSetting rewardVideoToken{"RVADADTOKEN"};
    TextSetting fullscreenToken{"FSADADTOKEN"};

    // All banner tokens share one stored text. Their order matters, since Adad picks a banner by
    // its index in the list.
    std::vector<std::string> bannerTokens() const;
    void setBannerTokens(const std::vector<std::string>& tokens);
};

// Each platform has its own id for each of the three kinds of ad, while the two test switches
// apply to both platforms.
struct AdmobSettings : NetworkSettings<AdmobSettings> {
    std::string name() const override { return "Admob"; }

    TextSetting androidBannerId{"AdmobAdBanner", "YOUR ADMOB ANDROID ID"};
    TextSetting androidInterstitialId{"AdmobAdInterstitial", "YOUR ADMOB ANDROID ID"};
    TextSetting androidRewardedId{"AdmobAdRewarded", "YOUR ADMOB ANDROID ID"};
    TextSetting iPhoneBannerId{"AdmobIPBanner", "YOUR ADMOB IPHONE ID"};
    TextSetting iPhoneInterstitialId{"AdmobIPInterstitial", "YOUR ADMOB IPHONE ID"};
    TextSetting iPhoneRewardedId{"AdmobIPRewarded", "YOUR ADMOB IPHONE ID"};
    BoolSetting bannerTestMode{"AdmobBannerTest"};
    BoolSetting interstitialTestMode{"AdmobInterstitialTest"};
};

struct AdPlaySettings : NetworkSettings<AdPlaySettings> {
    std::string name() const override { return "AdPlay"; }

    TextSetting applicationId{"AdPlayApplicationId", "YOUR ADPLAY APPLICATION ID"};
    TextSetting developerId{"AdPlayDeveloperId", "YOUR ADPLAY DEVELOPER ID"};
    // Covers interstitials; this network has no switch for other kinds of ad.
    BoolSetting interstitialTestMode{"AdPlayInterstitialTest"};
};

struct ParsHubSettings : NetworkSettings<ParsHubSettings> {
    std::string name() const override { return "ParsHub"; }

    BoolSetting testMode{"ParsHubTest"};
};

struct VendorAdsSettings : NetworkSettings<VendorAdsSettings> {
    std::string name() const override { return "VendorAds"; }
    // The same lookup as GetZoneId of other networks: the first placement with this name, or
    // nullopt.
    std::optional<std::string> GetPlacementId(std::string_view zoneName) { return placements.IdOf(zoneName); }

    TextSetting gameId{"VENDORADSGAMEID", "YOUR VENDOR ADS GAMEID"};
    BoolSetting testMode{"VENDORADSTest"};
    // Stored and cached like the zones of the other networks, under a key of its own.
    ZonesSetting placements{"VendorAdsPMs"};
};

} // namespace Olvex::Advertisement

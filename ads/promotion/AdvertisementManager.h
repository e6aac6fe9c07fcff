// Advertises the developers' other apps, one at a time.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "ads/ListManager.h"
#include "ads/promotion/AdvertisementData.h"
#include "ads/promotion/ViewedApps.h"

namespace Engine {
class Texture;
}

namespace Olvex::Advertisement {

// Each run begins with the app after the one shown last. Apps without a downloaded picture or outside their dates are
// skipped.
class AdvertisementManager : public ListManager {
public:
    using App = AdvertisementData::App;
    using AppDescription = AdvertisementData::AppDescription;

    // Which pictures to download. If the one for the screen's orientation is missing, the other is shown.
    bool landscape = true;
    bool portrait = true;
    bool isMain = true; // download the list at the start; else only after StartDownload

    std::string postViewUrl;  // where views are reported
    std::string hashSecurity; // the key that signs the reports; it must never be sent, shown or logged

    // ---- The app that is shown; without one all texts are empty ----

    bool IsAvailable() const { return showingApp_ != nullptr; }
    std::string GetAppName() const;
    std::string AppTitle() const;
    std::string AppDescriptionText() const;
    Engine::Ref<Engine::Texture> GetAppImage() const; // to be unloaded by the caller; may be none
    Engine::Ref<Engine::Texture> GetSmallBannerImage() const;
    bool HasMovie() const;
    void PlayMovie() const; // the film can be skipped once the app's page was opened

    void OpenPage(); // opens the app's page; without an app, the page of all products
    bool OpenDeveloperPage() const;
    void ShowProductsPage() const;
    MarketType Market() const; // the store whose pages are opened

    void Next();

    // ---- Views and their reports ----

    bool IsAppViewed(const std::string& name) const { return viewedApps_.Find(name) != nullptr; }
    int GetAppViewCount(const std::string& name) const;
    void PostViewedApps(); // reports new views; called automatically every five minutes
    std::string GetViewedAppString() const;

    static std::string appListSaveFilePath();

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    const char* listName() const override { return "advertisment"; }
    void Take(const std::string& text) override;
    float firstLoadAfter() const override { return isMain ? 1 : -1; }
    bool isComplete() const override { return isListAccepted_; }

private:
    // The files that are downloaded for each description.
    enum class Medium : uint8_t { SmallBanner, Landscape, Portrait, Movie };
    static std::string FileOf(Medium medium, const App& app, Framework::Language language);

    void LoadAppData();
    void FindMedia();
    void Show(std::shared_ptr<App> app);
    bool IsReadyToShow(const App& app) const;
    bool IsInTime(const App& app) const;
    bool IsForThisMedia(const App& app) const;
    std::shared_ptr<AppDescription> GetDescription(const App& app) const; // in the player's language, else in Persian
    std::shared_ptr<AppDescription> FindDescription(const std::string& name, Framework::Language language) const;
    Engine::Ref<Engine::Texture> Picture(Medium medium) const;
    void OpenLinkOf(const AppDescription& description) const;

    void DropOldMedia(const AdvertisementData& list) const;
    Engine::Routine TryLoadResources();
    Engine::Routine Fetch(Medium medium, std::shared_ptr<App> app, Framework::Language language, std::string address);

    void LoadViewedApps();
    void SaveViewedApps(bool isModified) const;
    void SetAsViewed();
    Engine::Routine PostViewed();

    AdvertisementData localAdData_;
    bool isListAccepted_ = false;                     // whether a list from the server was read in this run
    Framework::Language mediaLanguage_{};             // the language of the last downloaded files
    std::shared_ptr<AdvertisementData::Media> media_; // the list's entry for this app, or none
    std::shared_ptr<App> showingApp_;
    std::vector<std::string> showedApps_; // the names of the apps shown in this run

    ViewedApps viewedApps_;
    bool isPostingViewedApps_ = false;
    Framework::TimeWatch retryPostView_;
};

} // namespace Olvex::Advertisement

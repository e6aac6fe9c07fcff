// Advertises the makers' other apps, one at a time.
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

// Each run shows the app after the one of the last run, as far as its picture is here and nothing speaks against it.
class AdvertisementManager : public ListManager {
public:
    using App = AdvertisementData::App;
    using AppDescription = AdvertisementData::AppDescription;

    // Which pictures are fetched; one may stand in for the other.
    bool landscape = true;
    bool portrait = true;
    bool isMain = true; // the list is fetched by itself; else only after StartDownload

    std::string postViewUrl;  // where looks are reported
    std::string hashSecurity; // what reports are signed with: never sent, shown or logged

    // ---- The app that is shown. Without one all texts are empty ----

    bool IsAvailable() const { return showingApp_ != nullptr; }
    std::string GetAppName() const;
    std::string AppTitle() const;
    std::string AppDescriptionText() const;
    Engine::Ref<Engine::Texture> GetAppImage() const; // for this screen; whoever asks unloads it. Or none
    Engine::Ref<Engine::Texture> GetSmallBannerImage() const;
    bool HasMovie() const;
    void PlayMovie() const; // it can be stopped once the app has been looked at

    void OpenPage(); // the app's; without an app, that of all products
    bool OpenDeveloperPage() const;
    void ShowProductsPage() const;
    MarketType Market() const; // in which they are looked for

    void Next();

    // ---- Looks and their reports ----

    bool IsAppViewed(const std::string& name) const { return viewedApps_.Find(name) != nullptr; }
    int GetAppViewCount(const std::string& name) const;
    void PostViewedApps(); // sent by itself every five minutes, when there is something new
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
    // What is fetched for each description.
    enum class Medium : uint8_t { SmallBanner, Landscape, Portrait, Movie };
    static std::string FileOf(Medium medium, const App& app, Framework::Language language);

    void LoadAppData();
    void FindMedia();
    void Show(std::shared_ptr<App> app);
    bool IsReadyToShow(const App& app) const;
    bool IsInTime(const App& app) const;
    bool IsForThisMedia(const App& app) const;
    std::shared_ptr<AppDescription> GetDescription(const App& app) const; // in the player's language, or Persian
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
    bool isListAccepted_ = false;                     // in this run
    Framework::Language mediaLanguage_{};             // for which pictures and films were fetched last
    std::shared_ptr<AdvertisementData::Media> media_; // what the list says of this app, or none
    std::shared_ptr<App> showingApp_;
    std::vector<std::string> showedApps_; // in this run

    ViewedApps viewedApps_;
    bool isPostingViewedApps_ = false;
    Framework::TimeWatch retryPostView_;
};

} // namespace Olvex::Advertisement

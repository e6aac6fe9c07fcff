/*
 * Chooses which of the developers' other apps to advertise, keeps their pictures and films on
 * disk, and reports how often they were looked at. A run starts with the list kept on disk; Take
 * puts a downloaded one in its place and fetches the media for the selected language. Next passes
 * over apps whose picture for the present screen shape is not there yet, so TryLoadResources
 * chooses again at its end if nothing is showing. No app is chosen until media_ is found. Views
 * gather in viewedApps_, and FrameStep sends them on a timer.
 */
#include "ads/promotion/AdvertisementManager.h"

#include "ads/MarketUtility.h"
#include "ads/Period.h"
#include "ads/PictureDownload.h"
#include "ads/Transfers.h"
#include "ads/Utility.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/outside/Device.h"
#include "engine/outside/Http.h"
#include "engine/picture/Display.h"
#include "engine/picture/MovieScreen.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/Utility.h"
#include "framework/core/plugins/AndroidUtil.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Advertisement {

namespace Files = Engine::Files;
namespace Log = Engine::Log;
namespace Preferences = Engine::Preferences;
using Framework::Language;
using Framework::Localization;
using Framework::IO::SaveUtil;

namespace {

// Holds an index into the sorted list of apps, or -1 for none, so it has a meaning only together
// with the kept list.
constexpr std::string_view LastViewedKey = "ADLASTVIEWEDKEY";
constexpr std::string_view ViewedAppsKey = "VQADVViewedGAMES";
constexpr std::string_view ViewModifiedKey = "ADVIEWMODIFIED";

// In seconds of game time.
constexpr float FirstReport = 65;
constexpr float ReportPause = 300;

constexpr size_t SmallestMovie = 1024; // bytes; a smaller file is taken for an error page

// A square display is neither portrait nor landscape; IsReadyToShow then asks for no picture.
bool IsPortrait() { return Engine::Display::width() < Engine::Display::height(); }
bool IsLandscape() { return Engine::Display::height() < Engine::Display::width(); }

// Gives the first record whose field equals the value, or none. Entries are followed without a
// test, so the list must have been through Validate. The type of the value is taken from the field
// alone, so the argument may be anything that converts to it.
template <class Record, class Value>
std::shared_ptr<Record> First(const std::vector<std::shared_ptr<Record>>& list,
                              Framework::IO::Saved<Value> Record::* field, const std::type_identity_t<Value>& value) {
    const auto found = std::ranges::find_if(list, [&](const auto& each) { return ((*each).*field)() == value; });
    return found == list.end() ? nullptr : *found;
}

} // namespace

// ---- Start and frames ----

std::string AdvertisementManager::appListSaveFilePath() { return Utility::GetFilePath("adv.xml"); }

void AdvertisementManager::Created() {
    if (object().atSceneRoot()) object().SurviveSceneChanges();
}

void AdvertisementManager::Started() {
    ListManager::Started();
    LoadAppData();
    LoadViewedApps();
    retryPostView_.Begin(FirstReport);
}

void AdvertisementManager::FrameStep() {
    ListManager::FrameStep();
    // TryLoadResources sets mediaLanguage_ before its first wait, so one change of language starts
    // one download and not one in every frame. A change during a download is noticed when that
    // download ends.
    const bool isNewLanguage = mediaLanguage_ != Localization::selectedLanguage();
    if (isListAccepted_ && isNewLanguage && !isServerLoading()) Start(TryLoadResources());
    if (!media_ || !retryPostView_.isEnabledAndOver()) return;
    // The timer starts again before it is known whether a report is due. Tries therefore come at
    // about 65, 365 and 665 seconds, and a failed report simply waits for the next one.
    retryPostView_.Begin(ReportPause);
    const bool isDue = media_->postViewReport() && Preferences::GetInt(ViewModifiedKey) > 0;
    if (isDue && !isServerLoading()) PostViewedApps();
}

// ---- The list ----

void AdvertisementManager::LoadAppData() {
    if (Files::IsAvailable(appListSaveFilePath())) {
        AdvertisementData kept;
        const auto read = [&] { SaveUtil::LoadFromXmlFile(kept, appListSaveFilePath()); };
        // Read into a separate list, so that a file that fails halfway leaves localAdData_ as it
        // was.
        if (Log::Contain("reading the kept list of apps", this, read)) localAdData_ = kept;
    }
    localAdData_.Validate();
    FindMedia();

    const auto& apps = localAdData_.apps();
    const int last = Preferences::GetInt(LastViewedKey, -1);
    // The kept index may not fit the list any more: 5 in a list of four apps counts as unknown,
    // and the choice starts from the front.
    const bool isKnown = media_ && last >= 0 && last < std::ssize(apps) && IsInTime(*apps[last]);
    showingApp_ = isKnown ? apps[last] : nullptr;
    if (!isKnown) Preferences::SetInt(LastViewedKey, -1);
    // The last app is only the starting point here: Next moves on to the one after it, so each run
    // begins with a different app where several are ready.
    Next();
}

void AdvertisementManager::FindMedia() {
    const auto& medias = localAdData_.medias();
    // A list without medias keeps the media found earlier.
    if (medias.empty()) return;
    media_ = nullptr;
    // The id for this market is tried first; mediaId is used only if the first one is empty or not
    // in the list.
    for (const std::string& id : {marketMediaId(), mediaId}) {
        if (!media_ && !id.empty()) media_ = First(medias, &AdvertisementData::Media::appId, id);
    }
}

void AdvertisementManager::Take(const std::string& text) {
    AdvertisementData list;
    // Text that cannot be read throws here, before the kept file or any member has changed.
    SaveUtil::LoadFromXmlContent(list, text);
    list.Validate();
    auto apps = list.apps();
    // Highest priority first, and equal ones keep their order: priorities 1, 5, 5 become 5, 5, 1.
    // The sorted list is the one that is saved, so the kept index of the last app fits it in the
    // next run.
    std::ranges::stable_sort(apps, std::greater(), [](const auto& app) { return app->priority(); });
    list.apps = apps;
    // A failure to write is contained, and the new list is still used in this run.
    Log::Contain("keeping the list of apps", this, [&] {
        Utility::CreateDirectory(appListSaveFilePath());
        SaveUtil::SaveToXmlFile(list, appListSaveFilePath());
    });
    isListAccepted_ = true;
    // An empty list is saved, but the apps in memory stay in use until the run ends.
    if (!apps.empty()) {
        // Must run before localAdData_ is replaced, because it compares the new versions with
        // those of the old list.
        DropOldMedia(list);
        localAdData_ = list;
    }
    FindMedia();
    Start(TryLoadResources());
}

void AdvertisementManager::DropOldMedia(const AdvertisementData& list) const {
    for (const auto& app : list.apps()) {
        for (const auto& description : app->descriptions()) {
            const auto known = FindDescription(app->name(), description->language());
            // Files go only when the version has grown: from 2 to 3 deletes all four, while 3 to 3
            // or a description not known before deletes none. Fetch then finds no film and
            // downloads it again.
            if (!known || known->version() >= description->version()) continue;
            for (const Medium medium : {Medium::SmallBanner, Medium::Landscape, Medium::Portrait, Medium::Movie}) {
                // Each file is contained by itself, so one that cannot be deleted does not keep
                // the others.
                Log::Contain("dropping old pictures of an app", nullptr,
                             [&] { Files::Delete(FileOf(medium, *app, description->language())); });
            }
        }
    }
}

// ---- Pictures and films ----

std::string AdvertisementManager::FileOf(Medium medium, const App& app, Language language) {
    // Indexed by the value of Medium, so the order must follow that of the enum.
    constexpr const char* Tags[] = {"_S_", "_L_", "_P_", "_V_"};
    const auto index = static_cast<size_t>(language);
    // The language can come from a downloaded list. A negative number becomes a huge index in the
    // cast, so this one test covers both ends.
    if (index >= std::size(Framework::LanguageNames)) throw Engine::ArgumentError("there is no such language");
    const std::string suffix = std::string(Tags[static_cast<size_t>(medium)]).append(Framework::LanguageNames[index]);
    return medium == Medium::Movie ? Utility::GetMovieFile(app.name(), suffix)
                                   : Utility::GetImageFile(app.name(), suffix);
}

// Downloads the files in the player's language only, and again when he changes it. What fails is tried again in the
// next run.
Engine::Routine AdvertisementManager::TryLoadResources() {
    // Lives as long as the coroutine, also across the waits, and so keeps FrameStep from starting
    // a second download or a report meanwhile.
    const Framework::BusyFlag busy(isServerLoading_);
    const Language language = Localization::selectedLanguage();
    mediaLanguage_ = language;
    // Copied, as are the descriptions below, because Take may replace localAdData_ during a wait
    // and would end the loops' vectors.
    const auto apps = localAdData_.apps();
    for (const auto& app : apps) {
        // Tested for each app again, since media_ may have changed during the waits.
        if (!media_ || app->name().empty() || !IsForThisMedia(*app)) continue;
        const auto descriptions = app->descriptions();
        for (const auto& description : descriptions) {
            if (description->language() != language) continue;
            co_await Fetch(Medium::SmallBanner, app, language, description->smallBannerImageUrl());
            if (landscape) co_await Fetch(Medium::Landscape, app, language, description->landscapeImageUrl());
            if (portrait) co_await Fetch(Medium::Portrait, app, language, description->portraitImageUrl());
            co_await Fetch(Medium::Movie, app, language, description->movieUrl());
        }
    }
    // At the start there may have been no pictures and so no app to show; now that they are here,
    // the choice is made again.
    if (!showingApp_) LoadAppData();
}

// The app and the address are taken by value because the coroutine goes on after waits, when a
// reference might have lost its object.
Engine::Routine AdvertisementManager::Fetch(Medium medium, std::shared_ptr<App> app, Language language,
                                            std::string address) {
    if (address.empty()) co_return;
    if (medium != Medium::Movie) {
        PictureDownload picture(address, [&] { return FileOf(medium, *app, language); });
        co_await Engine::Until(picture);
        picture.Save();
        co_return;
    }
    const std::string file = FileOf(medium, *app, language);
    // A film on disk is not downloaded again; only DropOldMedia makes room for a new one.
    if (Files::IsAvailable(file)) co_return;
    const Engine::Http::Request request = Engine::Http::Download(address, file);
    co_await Answered(request, TransferPatience);
    if (!request.error().empty()) {
        Log::Plain(request.error(), this);
    } else if (Files::ReadEnd(file, SmallestMovie).size() < SmallestMovie) {
        Files::Delete(file);
    }
}

// ---- Choosing the app ----

bool AdvertisementManager::IsInTime(const App& app) const { return IsWithin(app.startDate, app.endDate, Now()); }

bool AdvertisementManager::IsForThisMedia(const App& app) const {
    return !media_ || std::ranges::count(media_->appNames(), app.name()) > 0;
}

std::shared_ptr<AdvertisementData::AppDescription> AdvertisementManager::FindDescription(const std::string& name,
                                                                                         Language language) const {
    for (const auto& app : localAdData_.apps()) {
        // The same name may occur more than once in the list. An entry without this language does
        // not end the search.
        if (app->name() != name) continue;
        if (auto found = First(app->descriptions(), &AppDescription::language, language)) return found;
    }
    return nullptr;
}

// Falls back to Persian, so the result may be in another language than the selected one. Callers
// must build file names from the language of the result.
std::shared_ptr<AdvertisementData::AppDescription> AdvertisementManager::GetDescription(const App& app) const {
    auto own = FindDescription(app.name(), Localization::selectedLanguage());
    return own ? own : FindDescription(app.name(), Language::Persian);
}

// Needs media_ to be set, which Next checks before it calls this.
bool AdvertisementManager::IsReadyToShow(const App& app) const {
    if (!IsForThisMedia(app) || !IsInTime(app)) return false;
    if (media_->onePerRun() && std::ranges::count(showedApps_, app.name()) > 0) return false;
    // One installed identifier is enough, whatever market it belongs to.
    const auto isInstalled = [](const auto& each) { return Plugins::AndroidUtil::PackageExists(each->id()); };
    if (app.checkInstall() && std::ranges::any_of(app.identifiers(), isInstalled)) return false;
    const auto description = GetDescription(app);
    if (!description) return false;
    if (IsPortrait()) return Files::IsAvailable(FileOf(Medium::Portrait, app, description->language()));
    return !IsLandscape() || Files::IsAvailable(FileOf(Medium::Landscape, app, description->language()));
}

void AdvertisementManager::Next() {
    const auto& apps = localAdData_.apps();
    if (apps.empty() || !media_) return;
    const auto shown = std::ranges::find(apps, showingApp_);
    // With three apps and the second one showing, first is 2 and the order is 2, 0, 1. If no app
    // is showing, or it is not in this list, the search starts at 0.
    const size_t first = shown == apps.end() ? 0 : static_cast<size_t>(shown - apps.begin()) + 1;
    std::shared_ptr<App> chosen;
    for (size_t i = 0; i < apps.size() && !chosen; ++i) { // the current app comes last
        const auto& app = apps[(first + i) % apps.size()];
        if (IsReadyToShow(*app)) chosen = app;
    }
    // If no app is ready, this clears the current one but leaves the kept index alone.
    Show(chosen);
}

void AdvertisementManager::Show(std::shared_ptr<App> app) {
    showingApp_ = std::move(app);
    if (!showingApp_) return;
    if (media_->onePerRun()) showedApps_.push_back(showingApp_->name());
    const auto& apps = localAdData_.apps();
    // The app must come from localAdData_, or the index kept would be one past the end, which
    // LoadAppData takes for unknown.
    Preferences::SetInt(LastViewedKey, static_cast<int>(std::ranges::find(apps, showingApp_) - apps.begin()));
}

// ---- The current app ----

std::string AdvertisementManager::GetAppName() const { return showingApp_ ? showingApp_->name() : ""; }

namespace {

std::string Shaped(const AdvertisementData::AppDescription& description, const std::string& text) {
    const bool isRaw = description.language() == Language::Persian && description.pinglish();
    return isRaw ? Framework::Persian::Convert(text) : text;
}

} // namespace

std::string AdvertisementManager::AppTitle() const {
    const auto description = showingApp_ ? GetDescription(*showingApp_) : nullptr;
    return description ? Shaped(*description, description->title()) : "";
}

std::string AdvertisementManager::AppDescriptionText() const {
    const auto description = showingApp_ ? GetDescription(*showingApp_) : nullptr;
    return description ? Shaped(*description, description->description()) : "";
}

Engine::Ref<Engine::Texture> AdvertisementManager::Picture(Medium medium) const {
    const auto description = showingApp_ ? GetDescription(*showingApp_) : nullptr;
    if (!description) return {};
    return Utility::LoadTexture(FileOf(medium, *showingApp_, description->language()));
}

Engine::Ref<Engine::Texture> AdvertisementManager::GetAppImage() const {
    const Medium fitting = IsLandscape() ? Medium::Landscape : Medium::Portrait;
    const Medium other = IsLandscape() ? Medium::Portrait : Medium::Landscape;
    Engine::Ref<Engine::Texture> picture = Picture(fitting);
    // The other shape is tried only where its flag is set, the same flag that lets
    // TryLoadResources download it. The last resort is the small banner.
    if (!picture && (other == Medium::Portrait ? portrait : landscape)) picture = Picture(other);
    return picture ? picture : GetSmallBannerImage();
}

Engine::Ref<Engine::Texture> AdvertisementManager::GetSmallBannerImage() const { return Picture(Medium::SmallBanner); }

bool AdvertisementManager::HasMovie() const {
    const auto description = showingApp_ ? GetDescription(*showingApp_) : nullptr;
    // The address is tested too, so a film still on disk is not offered once the list names none.
    return description && !description->movieUrl().empty() &&
           Files::IsAvailable(FileOf(Medium::Movie, *showingApp_, description->language()));
}

void AdvertisementManager::PlayMovie() const {
    // HasMovie also makes sure that there is a current app with a description, which the next
    // lines rely on.
    if (!HasMovie()) return;
    const Language language = GetDescription(*showingApp_)->language();
    Engine::MovieScreen::Show(FileOf(Medium::Movie, *showingApp_, language), IsAppViewed(showingApp_->name()));
}

MarketType AdvertisementManager::Market() const { return media_ ? media_->market() : MarketType::Global; }

void AdvertisementManager::OpenPage() {
    // Opening the products page counts as a view of no app.
    if (!showingApp_) return ShowProductsPage();
    if (const auto description = GetDescription(*showingApp_)) OpenLinkOf(*description);
    SetAsViewed();
}

void AdvertisementManager::OpenLinkOf(const AppDescription& description) const {
    const LinkType type = description.linkType();
    const bool isInStore = type == LinkType::GlobalApp || type == LinkType::App || type == LinkType::Developer;
    // Other link types open their web page. Without one they go on to the store and end at
    // OpenPageGlobal below.
    if (!isInStore && !description.webpage().empty()) return Engine::Device::Open(description.webpage());

    const auto& identifiers = showingApp_->identifiers();
    if (identifiers.empty()) return; // the app is in no store
    auto identifier = First(identifiers, &AdvertisementData::Identifier::market, Market());
    // An app that is not in this app's market is opened through its first identifier instead.
    if (!identifier) identifier = identifiers.front();
    if (type == LinkType::Developer) {
        if (media_) MarketUtility::OpenDeveloperPage(media_->developerName(), identifier->market());
    } else if (type == LinkType::App) {
        MarketUtility::OpenPage(identifier->id(), identifier->market());
    } else {
        MarketUtility::OpenPageGlobal(identifier->id());
    }
}

bool AdvertisementManager::OpenDeveloperPage() const {
    if (!media_ || media_->developerName().empty()) return false;
    MarketUtility::OpenDeveloperPage(media_->developerName(), media_->market());
    return true;
}

void AdvertisementManager::ShowProductsPage() const {
    // The selected language comes first, then Persian; if neither has a page, nothing opens.
    auto page = First(localAdData_.pages(), &AdvertisementData::PageUrl::language, Localization::selectedLanguage());
    if (!page) page = First(localAdData_.pages(), &AdvertisementData::PageUrl::language, Language::Persian);
    if (page) Engine::Device::Open(page->adress());
}

// ---- Views and their reports ----

void AdvertisementManager::LoadViewedApps() {
    if (!Preferences::Has(ViewedAppsKey)) return SaveViewedApps(false);
    ViewedApps kept;
    const auto read = [&] { SaveUtil::LoadXmlFromPlayerPrefs(kept, ViewedAppsKey); };
    if (Log::Contain("reading which apps were looked at", this, read)) {
        viewedApps_ = kept;
    } else {
        // Counts that cannot be read are overwritten with those in memory, so the next start does
        // not fail on them again.
        SaveViewedApps(false);
    }
}

// False leaves the mark as it is and does not clear it; PostViewed is what sets it back.
void AdvertisementManager::SaveViewedApps(bool isModified) const {
    if (isModified) Preferences::SetInt(ViewModifiedKey, 1);
    SaveUtil::SaveXmlToPlayerPrefs(viewedApps_, ViewedAppsKey);
}

void AdvertisementManager::SetAsViewed() {
    if (!showingApp_) return;
    viewedApps_.Add(showingApp_->name());
    SaveViewedApps(true);
}

int AdvertisementManager::GetAppViewCount(const std::string& name) const {
    const ViewedApps::App* app = viewedApps_.Find(name);
    return app ? app->count() : 0;
}

// Names and counts alternate: two views of A and one of B give A|2|B|1.
std::string AdvertisementManager::GetViewedAppString() const {
    std::vector<std::string> parts;
    for (const ViewedApps::App& app : viewedApps_.apps()) {
        parts.push_back(app.name());
        parts.push_back(std::to_string(app.count()));
    }
    return Engine::Join(parts, "|");
}

void AdvertisementManager::PostViewedApps() {
    if (mediaId.empty()) Log::Error("MediaId is invalid", this);
    if (postViewUrl.empty()) Log::Error("PostViewUrl is invalid", this);
    if (hashSecurity.empty()) Log::Error("HashSecurity is invalid", this);
    // A second report during the first would send the same views again, and they would be
    // subtracted twice.
    if (!isPostingViewedApps_) Start(PostViewed());
}

// Views that are added while a report is being sent are kept for the next one.
Engine::Routine AdvertisementManager::PostViewed() {
    const Framework::BusyFlag busy(isPostingViewedApps_);
    // A copy of what is being sent, so that exactly these counts can be subtracted after the wait.
    const ViewedApps sent = viewedApps_;
    const std::string result = GetViewedAppString();
    // Covers the result, the media id and hashSecurity in this order. The form must carry the same
    // result string that was hashed.
    const std::string hash = Engine::ToLower(Framework::Utility::GenerateMD5(result + marketMediaId() + hashSecurity));
    const Engine::Http::Form form{
        {{"id", Engine::Device::id()}, {"media", marketMediaId()}, {"result", result}, {"hash", hash}}, {}};
    const Engine::Http::Request request = Engine::Http::Post(postViewUrl, form);
    co_await Answered(request, TransferPatience);
    if (!request.error().empty()) co_return Log::Plain("post view error: " + request.error(), this);
    const std::string answer = Framework::Utility::GetText(request);
    // An empty answer counts as success. On any other answer, as on an error, the counts and the
    // mark stay, and the views go out with a later report.
    if (!answer.empty() && answer != "success") co_return Log::Plain("post view result: " + answer, this);

    std::vector<ViewedApps::App> apps = viewedApps_.apps();
    bool isMore = apps.size() > sent.apps().size();
    for (ViewedApps::App& app : apps) {
        const ViewedApps::App* reported = sent.Find(app.name());
        // If 3 views were sent and there are 5 now, 2 remain for the next report. An app added
        // meanwhile was not reported and keeps its full count; one with nothing new stays in the
        // list with 0.
        app.count = app.count() - (reported ? reported->count() : 0);
        isMore |= app.count() > 0;
    }
    viewedApps_.apps = apps;
    // Set directly to 1 or 0, and the save below passes false so that it does not raise the mark
    // again.
    Preferences::SetInt(ViewModifiedKey, isMore);
    SaveViewedApps(false);
}

} // namespace Olvex::Advertisement

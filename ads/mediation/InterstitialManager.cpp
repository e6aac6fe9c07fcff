/*
 * Carries a rewarded video from the choice of a network to the answer for the caller. Created
 * restores the zones and their counts, Started then creates the networks, listens to their events
 * and selects one, and FrameStep enforces the time limits. Show plays a video that is ready or
 * loads one first; a failed load marks its network and moves on to the next. The flag isShowing_
 * and the visible panels together tell the phase of a show, and the event handlers use them to
 * sort out stale reports. A downloaded configuration changes priorities and limits, which are
 * saved for later runs.
 */
#include "ads/mediation/InterstitialManager.h"

#include "ads/AppSetting.h"
#include "ads/Transfers.h"
#include "ads/mediation/InterstitialData.h"
#include "ads/networks/MobileAds.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/outside/Http.h"
#include "engine/storage/Preferences.h"
#include "engine/time/DeviceClock.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/io/RecordTable.h"
#include "framework/io/SaveUtil.h"

namespace Olvex::Advertisement {

namespace Log = Engine::Log;
namespace Preferences = Engine::Preferences;
using namespace Framework::IO;
using Engine::DateTime;

namespace {

constexpr std::string_view ZonesKey = "INMAZONES";
constexpr std::string_view ServiceKey = "INMASERVICE";
constexpr std::string_view RewardCountKey = "INREVC";
constexpr std::string_view LastDayKey = "INMALASTDAY";
constexpr std::string_view DayPattern = "yyyy-MM-dd";

// In seconds of game time, except ConfigurationPause, which is in real time.
constexpr float MaxLoadTime = 8;
// Reaching this limit doesn't end the show: FrameStep only reveals the button that lets the viewer
// leave.
constexpr float LongestShow = 180;
constexpr float CachePause = 10;
constexpr float LateHiding = 1;
constexpr float FirstConfiguration = 1;
constexpr float ConfigurationPause = 300;

// Priorities up to this value are left out of the draw, so a network with priority 0 can be chosen
// by priority but not by chance.
constexpr float LeastChance = 0.01f;

// Later loops dereference the entries without a check. Apply calls this for all lists it uses
// before it changes anything, so a list with a null entry leaves the settings as they were.
template <class Entry>
void Demand(const std::vector<std::shared_ptr<Entry>>& entries) {
    if (std::ranges::count(entries, nullptr) > 0) throw Engine::FormatError("an entry of a configuration is missing");
}

} // namespace

// ---- Records ----

const RecordTable& InterstitialManager::AdZone::recordTable() {
    // The day's count is saved beside the limit, so restarting the game on the same day doesn't
    // free a zone that is used up.
    static const RecordTableOf<AdZone> table({
        {"Name", &AdZone::name},
        {"IsEnable", &AdZone::isEnable},
        {"MaxDaily", &AdZone::maxDaily},
        {"DailyUseCount", &AdZone::dailyUseCount},
    });
    return table;
}

const RecordTable& InterstitialManager::AdZoneCollection::recordTable() {
    static const RecordTableOf<AdZoneCollection> table({
        {"Zones", &AdZoneCollection::zones},
    });
    return table;
}

const RecordTable& InterstitialManager::ServiceCollection::ServiceInfo::recordTable() {
    static const RecordTableOf<ServiceInfo> table({
        {"Name", &ServiceInfo::name},
        {"Priority", &ServiceInfo::priority},
        {"CacheEnable", &ServiceInfo::cacheEnable},
    });
    return table;
}

const RecordTable& InterstitialManager::ServiceCollection::recordTable() {
    static const RecordTableOf<ServiceCollection> table({
        {"Services", &ServiceCollection::services},
        {"UsePriorityAsChance", &ServiceCollection::usePriorityAsChance},
    });
    return table;
}

// ---- Start and frames ----

void InterstitialManager::Created() {
    if (!Claim(*this)) return;
    DisableAllUI();
    // Must come before BeginDay, which on a new day saves liveZones_ with cleared counts. In the
    // reverse order it would overwrite the saved zones with an empty list.
    LoadZones();
    BeginDay();
}

void InterstitialManager::Started() {
    MobileAds::Initialize();
    services_ = CreateServices();
    // Needs the created networks, because saved priorities are matched to them by name and unknown
    // names are ignored.
    LoadServices();
    // A fallback for the selection below, which keeps this index if it finds no network. With
    // priorities -1 and 0 in chance mode, and no network "custom", nothing can be drawn and index
    // 1 stays.
    const auto usable = std::ranges::find_if(services_, [](const auto& each) { return each->priority >= 0; });
    serviceIndex_ = usable == services_.end() ? 0 : static_cast<int>(usable - services_.begin());
    // Connected before anything is loaded, since a network may answer during the call of Load.
    for (const auto& each : services_) {
        each->loadFailed.Add(this, &InterstitialManager::OnLoadFailed);
        each->loadSuccess.Add(this, &InterstitialManager::OnLoadSuccess);
        each->showCompleted.Add(this, &InterstitialManager::OnShowCompleted);
        each->showUncompleted.Add(this, &InterstitialManager::OnShowUncompleted);
        each->showFailed.Add(this, &InterstitialManager::OnShowFailed);
    }
    if (!liveZones_.empty()) SetActiveZone(liveZones_.front().name);
    SelectNextFreeService();
    retry_.Begin(FirstConfiguration);
}

void InterstitialManager::FrameStep() {
    if (loadTime_.isEnabledAndOver()) {
        // Ended before the handler runs, because OnLoadFailed may begin the same watch for the
        // next network. Ending it afterwards would take away that network's time limit.
        loadTime_.End();
        if (service()) OnLoadFailed(*service(), InterstitialError::Unkown, "");
    }
    if (showTime_.isEnabledAndOver()) {
        showTime_.End();
        if (wayOut) wayOut->setActive(true);
    }
    if (lateHiding_.isEnabledAndOver()) {
        lateHiding_.End();
        DisableAllUI();
    }
    if (retry_.isEnabledAndOver() && !isDownloading_) {
        // Ended in both cases, so an empty address is reported once and not in each frame.
        retry_.End();
        if (url.empty()) {
            Log::Warning("Invalid InterstitialManager address", this);
        } else {
            LoadFromServer();
        }
    }
    // Loads ahead only between shows, as a running show does its own loading. After a failure
    // OnLoadFailed merely selects another network here, which gets its turn when CachePause is
    // over.
    if (cacheInterval_.isOver() && service() && service()->cacheEnable) {
        if (!isShowing_ && !isVideoAvailable()) LoadVideo();
        cacheInterval_.Begin(CachePause);
    }
}

// ---- Zones ----

InterstitialManager::AdZone* InterstitialManager::FindZone(const std::string& name) {
    const auto found = std::ranges::find(liveZones_, name, &AdZone::name);
    return found == liveZones_.end() ? nullptr : &*found;
}

bool InterstitialManager::IsZoneAvailable(const std::string& zoneName) const {
    const auto found = std::ranges::find(liveZones_, zoneName, &AdZone::name);
    return found != liveZones_.end() && found->isAvailable();
}

void InterstitialManager::SetActiveZone(const std::string& zoneName) {
    // Without zones activeZone_ stays -1, which Show treats like a zone that isn't available.
    if (liveZones_.empty()) return;
    const AdZone* zone = FindZone(zoneName);
    activeZone_ = zone ? static_cast<int>(zone - liveZones_.data()) : 0;
    // Passes on the name of the zone that was really selected, so the networks don't see an
    // unknown name.
    for (const auto& each : services_) each->SetZone(liveZones_[activeZone_].name);
}

int InterstitialManager::rewardCount() const { return Preferences::GetInt(RewardCountKey); }

void InterstitialManager::LoadZones() {
    liveZones_ = zones;
    if (!Preferences::Has(ZonesKey)) return;
    Log::Contain("reading the zones of videos", this, [&] {
        // Read into a separate object, so that a failed reading leaves the scene's zones from
        // above in place.
        AdZoneCollection kept;
        SaveUtil::LoadXmlFromPlayerPrefs(kept, ZonesKey);
        // Saved zones win, with their counts and the limits of the last configuration; only zones
        // that are new in the scene are added. Saved "Golden" and a scene with "Golden" and
        // "Dogtag" give the saved "Golden", then the new "Dogtag".
        liveZones_ = std::move(kept.zones);
        for (const AdZone& zone : zones) {
            if (!FindZone(zone.name)) liveZones_.push_back(zone);
        }
    });
}

void InterstitialManager::SaveZones() const { SaveUtil::SaveXmlToPlayerPrefs(AdZoneCollection{liveZones_}, ZonesKey); }

void InterstitialManager::BeginDay() {
    const DateTime today = Engine::DeviceClock::localNow().date();
    const std::optional<DateTime> last = DateTime::Parse(Preferences::GetText(LastDayKey), DayPattern);
    if (last == today) return; // a wrong clock may have left a date in the future: then the counts are reset, too
    Preferences::SetText(LastDayKey, today.ToText(DayPattern));
    if (!last) return; // the first start has no counts to reset
    for (AdZone& zone : liveZones_) zone.dailyUseCount = 0;
    SaveZones();
}

// ---- Choosing a network ----

InterstitialService* InterstitialManager::service() const {
    // The cast turns a negative index into a huge one, so a single comparison covers both ends and
    // the empty list.
    const auto index = static_cast<size_t>(serviceIndex_);
    return index < services_.size() ? services_[index].get() : nullptr;
}

InterstitialService* InterstitialManager::FindService(const std::string& name) const {
    const auto found = std::ranges::find_if(services_, [&](const auto& each) { return each->name() == name; });
    return found == services_.end() ? nullptr : found->get();
}

void InterstitialManager::SetActiveService(const std::string& serviceName) {
    for (size_t i = 0; i < services_.size(); ++i) {
        // UseService also initialises the network if needed. An unknown name leaves the selection
        // as it is.
        if (services_[i]->name() == serviceName) return UseService(static_cast<int>(i));
    }
}

void InterstitialManager::SetServicePriority(const std::string& serviceName, float priority, bool cacheEnable) {
    InterstitialService* found = FindService(serviceName);
    if (!found) return;
    // Doesn't select anew: the current network stays until the next selection, which then uses the
    // new priority.
    found->priority = priority;
    found->cacheEnable = cacheEnable;
}

void InterstitialManager::LoadServices() {
    if (!Preferences::Has(ServiceKey)) return;
    Log::Contain("reading the priorities of videos", this, [&] {
        ServiceCollection kept;
        SaveUtil::LoadXmlFromPlayerPrefs(kept, ServiceKey);
        usePriorityAsChance_ = kept.usePriorityAsChance();
        for (const auto& each : kept.services()) SetServicePriority(each.name(), each.priority(), each.cacheEnable());
    });
}

void InterstitialManager::SaveServices() const {
    std::vector<ServiceCollection::ServiceInfo> infos;
    for (const auto& each : services_) {
        auto& info = infos.emplace_back();
        info.name = each->name();
        info.priority = each->priority;
        info.cacheEnable = each->cacheEnable;
    }
    ServiceCollection kept;
    kept.services = infos;
    kept.usePriorityAsChance = usePriorityAsChance_;
    SaveUtil::SaveXmlToPlayerPrefs(kept, ServiceKey);
}

bool InterstitialManager::IsHighestPriority(const InterstitialService& service) const {
    // Equals don't count against a network, but failed ones do: if a failed network has 5, one
    // with 3 isn't the highest.
    return std::ranges::none_of(services_, [&](const auto& each) { return each->priority > service.priority; });
}

// Prefers the developers' own videos ("custom") to networks of the same priority. Returns false if all networks that
// are switched on have failed; then the last one stays selected.
bool InterstitialManager::SelectNextFreeService() {
    const InterstitialService* own = FindService("custom");
    // This goes ahead of the draw by chance, too.
    if (own && !own->failed && IsHighestPriority(*own)) {
        SetActiveService("custom");
        return true;
    }
    const Engine::Random::ForShow aside; // leaves the battle's random numbers as they are
    const int chosen = usePriorityAsChance_ ? ChooseByChance() : ChooseByPriority();
    // The network that is kept when none is free also passes through UseService, so it gets
    // initialised if it wasn't yet.
    UseService(chosen < 0 ? serviceIndex_ : chosen);
    return chosen >= 0;
}

int InterstitialManager::ChooseByChance() const {
    std::vector<int> candidates;
    std::vector<float> chances;
    for (size_t i = 0; i < services_.size(); ++i) {
        if (services_[i]->failed || services_[i]->priority <= LeastChance) continue;
        candidates.push_back(static_cast<int>(i));
        chances.push_back(services_[i]->priority);
    }
    // The draw yields a position among the candidates, not an index of services_. With priorities
    // 3, -1 and 1 the candidates are 0 and 2, so position 1 means network 2.
    return candidates.empty() ? -1 : candidates[Framework::Utility::RandomByChance(chances)];
}

// Takes the first network with the highest priority. If that network isn't initialised yet, chance may prefer another
// one of the same priority.
int InterstitialManager::ChooseByPriority() const {
    int best = -1;
    for (size_t i = 0; i < services_.size(); ++i) {
        const InterstitialService& each = *services_[i];
        if (each.failed || each.priority < 0) continue;
        const InterstitialService* soFar = best < 0 ? nullptr : services_[best].get();
        // With priorities 5, 5 and 3 and the first not initialised, the second replaces it if the
        // random value is above 0.5. Once the first is initialised, it keeps its place.
        const bool isBetter = !soFar || each.priority > soFar->priority ||
                              (Engine::Math::Approximately(each.priority, soFar->priority) && !soFar->isInitialized() &&
                               Engine::Random::value() > 0.5f);
        if (isBetter) best = static_cast<int>(i);
    }
    return best;
}

void InterstitialManager::UseService(int index) {
    serviceIndex_ = index;
    InterstitialService* chosen = service();
    // Networks are initialised when they are first selected, not all at the start.
    if (!chosen || chosen->isInitialized()) return;
    // A failure is only logged and the network stays selected; it is a failed or overdue load that
    // moves the selection on.
    if (!Log::Contain("initialising a network of videos", this, [&] { chosen->Initialize(); })) {
        Log::Error("Failed to initialize Service " + chosen->name(), this);
    }
}

// ---- Showing a video ----

void InterstitialManager::DisableAllUI() const {
    // The button wayOut isn't listed, because it lies on the panel `showing` and vanishes with it.
    for (const auto& panel : {loading, showing, notAvailable, notComplete, zoneNotAvailable}) {
        if (panel) panel->setActive(false);
    }
}

bool InterstitialManager::isOnTop() {
    const InterstitialManager* manager = instance();
    if (!manager) return false;
    const std::array panels{manager->loading, manager->showing, manager->notAvailable, manager->notComplete,
                            manager->zoneNotAvailable};
    return std::ranges::any_of(panels, [](const auto& panel) { return panel && panel->active(); });
}

void InterstitialManager::Show(Callback result) {
    // Checked before anything is stored, so a second call can't replace the handler of the running
    // show.
    if (isShowing_ || !service()) return;
    // A hiding still due from the previous show would otherwise close the panels of this one.
    lateHiding_.End();
    if (activeZone_ < 0 || !liveZones_[activeZone_].isAvailable()) {
        if (zoneNotAvailable) zoneNotAvailable->setActive(true);
        return;
    }
    // Set together with the handler before Load or Show is called, since a network may answer
    // during the call, and the answer would find no running show.
    isShowing_ = true;
    result_ = std::move(result);
    DisableAllUI();
    if (isVideoAvailable()) return ShowVideo();
    // OnLoadSuccess plays the video only while this panel is active, so it must be visible before
    // LoadVideo.
    loading->setActive(true);
    loadTime_.Begin(MaxLoadTime);
    LoadVideo();
}

void InterstitialManager::LoadVideo() {
    // Kept as a reference, because an answer during Load may already have selected another
    // network. The failure below must be charged to the one that was called.
    InterstitialService& loader = *service();
    if (Log::Contain("loading a video", this, [&] { loader.Load(); })) return;
    OnLoadFailed(loader, InterstitialError::Unkown, "");
}

void InterstitialManager::ShowVideo() {
    loadTime_.End(); // may still run for a show that was cancelled
    if (wayOut) wayOut->setActive(false);
    // IsShownBy needs this panel and shownIndex_, so both are set before the player starts; a
    // report during its Show would otherwise be ignored.
    showing->setActive(true);
    showTime_.Begin(LongestShow);
    // serviceIndex_ can move during the video. If network 2 finishes a load while network 0 plays,
    // serviceIndex_ becomes 2, but shownIndex_ stays 0 and the reports of network 0 still count.
    shownIndex_ = serviceIndex_;
    InterstitialService& player = *service();
    if (Log::Contain("showing a video", this, [&] { player.Show(); })) return;
    OnShowFailed(player, InterstitialError::Unkown, "Failed to show");
}

void InterstitialManager::Cancel() {
    // The network itself isn't stopped; with this flag cleared, its later reports about the show
    // are ignored. A load that is still running keeps its time limit and may be counted as failed.
    isShowing_ = false;
    DisableAllUI();
    Answer(false, false);
}

// Clears the handler before calling it, since the handler may begin the next show.
void InterstitialManager::Answer(bool completed, bool rewarded) {
    const Callback result = std::exchange(*result_, nullptr);
    // The handler is empty once it has been called, so cancelling without a running show answers
    // nobody.
    if (result) result(completed, rewarded);
}

// Whether the network's video is the one on the screen. Reports about any other show are ignored, and earn no reward.
bool InterstitialManager::IsShownBy(const InterstitialService& service) const {
    // isShowing_ is also true while loading, so the panel has to tell the two phases apart.
    return isShowing_ && showing->active() && services_[shownIndex_].get() == &service;
}

// Whether the network answers after its time limit, when another network's video is shown or the viewer has already
// been told that there is none.
bool InterstitialManager::IsTooLate(const InterstitialService& service) const {
    // Outside a show a report belongs to a video loaded ahead or to a cancelled show, and still
    // counts for the selection.
    if (!isShowing_ || loading->active()) return false;
    return !showing->active() || services_[shownIndex_].get() != &service;
}

void InterstitialManager::OnLoadFailed(InterstitialService& service, InterstitialError error, const std::string&) {
    if (IsTooLate(service)) return;
    loadTime_.End();
    if (isShowing_) DisableAllUI(); // otherwise the viewer may be reading one of the panels
    // When loading ahead, a download in progress is no failure: the network stays selected and is
    // asked again later. A waiting viewer gets the next network instead.
    if (error == InterstitialError::DownloadInProgress && !isShowing_) return;
    // Marked before the selection, which would otherwise take the same network again.
    service.failed = true;
    const bool allFailed = !SelectNextFreeService();
    if (allFailed) {
        // Starts a new round for the next attempt. With priorities 5 and 3, the second network
        // follows the first; if it fails as well, both marks are cleared and the first is selected
        // again.
        for (const auto& each : services_) each->failed = false;
        SelectNextFreeService();
    }
    if (!isShowing_) return;
    // isShowing_ stays true and the handler unanswered until the panel's button calls Cancel.
    // Until then Show is ignored.
    if (allFailed) return notAvailable->setActive(true);
    loading->setActive(true);
    loadTime_.Begin(MaxLoadTime);
    // A network that fails during this call leads back into OnLoadFailed. The nesting ends, since
    // each round marks one more network, until none is free.
    LoadVideo();
}

void InterstitialManager::OnLoadSuccess(InterstitialService& service) {
    loadTime_.End();
    // The selection follows the network that has the video, which may be one that answers after
    // its time limit while another is loading.
    for (size_t i = 0; i < services_.size(); ++i) {
        if (services_[i].get() == &service) serviceIndex_ = static_cast<int>(i);
    }
    if (!isShowing_ || !loading->active()) return;
    loading->setActive(false);
    ShowVideo();
}

void InterstitialManager::OnShowCompleted(InterstitialService& service, bool rewarded) {
    if (!IsShownBy(service)) return;
    // Decided and counted before the handler runs, because the handler may select another zone.
    const bool counts = activeZone_ >= 0 && service.dailyLimited();
    if (counts) {
        ++liveZones_[activeZone_].dailyUseCount;
        Preferences::SetInt(RewardCountKey, rewardCount() + 1);
    }
    DisableAllUI();
    // Cleared before Answer, or a Show called by the handler would be ignored.
    isShowing_ = false;
    // Begun before Answer, so that a Show called by the handler ends it. Begun afterwards, it
    // would close the new show's panels a second later.
    lateHiding_.Begin(LateHiding);
    Answer(true, rewarded);
    if (counts) SaveZones(); // last, so that a killed game can't lose both the reward and one of the day's videos
}

void InterstitialManager::OnShowUncompleted(InterstitialService& service) {
    if (!IsShownBy(service)) return;
    DisableAllUI();
    isShowing_ = false;
    // Opened before Answer, so that a show begun by the handler can close it again.
    notComplete->setActive(true);
    Answer(false, false);
}

void InterstitialManager::OnShowFailed(InterstitialService& service, InterstitialError, const std::string& message) {
    if (!IsShownBy(service)) return;
    DisableAllUI();
    // The network isn't marked as failed, since only loads do that, so it can be selected again.
    isShowing_ = false;
    Log::Plain(message, this);
    Answer(false, false);
}

// ---- The developers' configuration ----

void InterstitialManager::LoadFromServer() { Start(TryLoadFromServer()); }

Engine::Routine InterstitialManager::TryLoadFromServer() {
    // Keeps FrameStep from starting a second download meanwhile.
    BeginLoadFromServer();
    const Engine::Http::Request request = Engine::Http::Get(Framework::Utility::UntiCacheURL(url));
    co_await Answered(request, TransferPatience);
    // Stays empty if the request or the unpacking fails, which EndLoadFromServer takes as the sign
    // to try again later.
    std::string content;
    if (request.error().empty()) {
        Log::Contain("unpacking a configuration", this, [&] { content = Framework::Utility::GetText(request); });
    } else {
        Log::Plain(request.error(), this);
    }
    EndLoadFromServer(content);
}

void InterstitialManager::EndLoadFromServer(const std::string& content) {
    isDownloading_ = false;
    if (content.empty()) return retry_.Begin(ConfigurationPause, true);
    // No further try is planned once a text has arrived, even if it turns out to be unreadable.
    Load(content);
}

void InterstitialManager::Load(const std::string& content) {
    Log::Contain("reading a configuration", this, [&] {
        InterstitialData data;
        SaveUtil::LoadFromXmlContent(data, content);
        Apply(data);
    });
}

void InterstitialManager::Apply(const InterstitialData& data) {
    Demand(data.games);
    const AppSetting* app = AppSetting::instance();
    if (!app) return;
    // An entry with the id from marketAppId comes first; the one with appId is used only if there
    // is none. Without either, nothing changes.
    auto game = std::ranges::find_if(data.games, [&](const auto& each) { return each->id == app->marketAppId(); });
    if (game == data.games.end()) {
        game = std::ranges::find_if(data.games, [&](const auto& each) { return each->id == app->appId; });
    }
    if (game == data.games.end()) return;
    Demand((*game)->services);
    Demand((*game)->zones);

    usePriorityAsChance_ = (*game)->usePriorityAsChance;
    for (const auto& each : (*game)->services) {
        SetServicePriority(each->name, static_cast<float>(each->priority), each->cacheEnable);
    }
    if (!(*game)->services.empty()) SaveServices();
    for (const auto& each : (*game)->zones) {
        AdZone* zone = FindZone(each->name);
        if (!zone) continue;
        // Only zones that are already known are changed, and their counts stay. If a limit rises
        // from 3 to 5 after three videos, two more are allowed that day.
        zone->isEnable = each->isEnable;
        zone->maxDaily = each->maxDaily;
    }
    if (!(*game)->zones.empty()) SaveZones();
}

} // namespace Olvex::Advertisement

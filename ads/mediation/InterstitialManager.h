// Shows rewarded videos, and chooses the advertising network that delivers them.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "ads/mediation/InterstitialService.h"
#include "engine/base/Transient.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/core/Singleton.h"
#include "framework/core/TimeWatch.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::Advertisement {

struct InterstitialData;

// Shows rewarded videos. A zone is a spot in the game where a video is offered: its code first sets the active zone,
// then calls Show. The networks are tried by priority, or by a chance that follows it, until one has a video. Each zone
// has a limit of videos a day; the counts are reset at the first start on another day.
//
//     manager->SetActiveZone("Dogtag");
//     manager->Show([](bool completed, bool) { if (completed) Grant(); });
class InterstitialManager : public Engine::Component, public Framework::Singleton<InterstitialManager> {
public:
    using RecordTable = Framework::IO::RecordTable;
    using Callback = std::function<void(bool completed, bool rewarded)>;

    struct AdZone {
        std::string name;
        bool isEnable = true;
        int32_t maxDaily = 0; // below 1: no limit
        int32_t dailyUseCount = 0;

        bool isAvailable() const { return isEnable && (maxDaily < 1 || dailyUseCount < maxDaily); }

        static const RecordTable& recordTable();
    };

    // ---- Set by whoever builds the scene ----

    std::string url; // of the developers' configuration; empty: none is downloaded
    std::vector<AdZone> zones;

    // The panels that cover the screen while a video is loading or shown. Further panels tell why there is no reward.
    Engine::Ref<Engine::Object> loading, showing;
    // A button on the panel `showing` that calls Cancel, for networks that never report the end of their video. It
    // appears after the time of the longest video.
    Engine::Ref<Engine::Object> wayOut;
    Engine::Ref<Engine::Object> notAvailable; // no network has a video; its button must call Cancel
    Engine::Ref<Engine::Object> notComplete;  // the viewer closed the video too early
    Engine::Ref<Engine::Object> zoneNotAvailable;
    static bool isOnTop(); // whether one of these panels is visible

    // ---- Zones ----

    void SetActiveZone(const std::string& zoneName); // an unknown name selects the first zone
    bool IsZoneAvailable(const std::string& zoneName) const;
    int rewardCount() const; // all shows so far that counted against a limit

    // ---- Showing ----

    // Ignored while another video is loading or shown, and without networks. If the active zone is disabled or has
    // reached its limit, only shows the panel `zoneNotAvailable`. In all these cases `result` is never called.
    void Show(Callback result);
    void Cancel();
    bool isShowing() const { return isShowing_; }
    bool isVideoAvailable() const { return service() && service()->isVideoAvailable(); }

    // ---- Networks ----

    InterstitialService* service() const; // the network that is tried next, or none
    InterstitialService* FindService(const std::string& name) const;
    void SetActiveService(const std::string& serviceName);
    void SetServicePriority(const std::string& serviceName, float priority, bool cacheEnable);

    // ---- The developers' configuration, loaded once in a run ----

    void Load(const std::string& content);
    void BeginLoadFromServer() { isDownloading_ = true; }
    void EndLoadFromServer(const std::string& content); // an empty text: tries again in five minutes

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    using Services = std::vector<std::shared_ptr<InterstitialService>>;

    virtual Services CreateServices() = 0;
    virtual void LoadFromServer();

private:
    // The networks and their priorities from the last configuration, saved for the next run.
    struct ServiceCollection : Framework::IO::SavedRecord<ServiceCollection> {
        struct ServiceInfo : Framework::IO::SavedRecord<ServiceInfo> {
            Framework::IO::Saved<std::string> name;
            Framework::IO::Saved<float> priority;
            Framework::IO::Saved<bool> cacheEnable = true;

            static const RecordTable& recordTable();
        };

        Framework::IO::Saved<std::vector<ServiceInfo>> services;
        Framework::IO::Saved<bool> usePriorityAsChance;

        static const RecordTable& recordTable();
    };

    struct AdZoneCollection {
        std::vector<AdZone> zones;

        static const RecordTable& recordTable();
    };

    AdZone* FindZone(const std::string& name);
    void LoadZones();
    void SaveZones() const;
    void BeginDay();

    void LoadServices();
    void SaveServices() const;
    bool SelectNextFreeService();
    int ChooseByChance() const;
    int ChooseByPriority() const;
    bool IsHighestPriority(const InterstitialService& service) const;
    void UseService(int index);

    void DisableAllUI() const;
    void LoadVideo();
    void ShowVideo();
    void Answer(bool completed, bool rewarded);

    bool IsTooLate(const InterstitialService& service) const;
    bool IsShownBy(const InterstitialService& service) const;
    void OnLoadFailed(InterstitialService& service, InterstitialError error, const std::string& message);
    void OnLoadSuccess(InterstitialService& service);
    void OnShowCompleted(InterstitialService& service, bool rewarded);
    void OnShowUncompleted(InterstitialService& service);
    void OnShowFailed(InterstitialService& service, InterstitialError error, const std::string& message);

    Engine::Routine TryLoadFromServer();
    void Apply(const InterstitialData& data);

    Services services_;
    int serviceIndex_ = 0;
    bool usePriorityAsChance_ = false; // false: the network with the highest priority is chosen
    std::vector<AdZone> liveZones_;    // the zones with today's counts
    int activeZone_ = -1;

    Engine::Transient<Callback> result_; // called at the end of the running show
    bool isShowing_ = false;
    int shownIndex_ = 0; // index of the network whose video was shown last
    Framework::TimeWatch loadTime_;
    Framework::TimeWatch showTime_;
    Framework::TimeWatch lateHiding_; // hides panels that a network's late answer has opened after a show
    Framework::TimeWatch cacheInterval_;

    bool isDownloading_ = false;
    Framework::TimeWatch retry_;
};

} // namespace Olvex::Advertisement

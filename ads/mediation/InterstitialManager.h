// Shows rewarded videos of whichever network has one.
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

// A place that offers a video chooses its zone, and shows one. The networks are tried by priority until one has a
// video; each zone has a limit for a day, which is counted anew at the first start of the next.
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
        int32_t maxDaily = 0; // below 1: as often as one likes
        int32_t dailyUseCount = 0;

        bool isAvailable() const { return isEnable && (maxDaily < 1 || dailyUseCount < maxDaily); }

        static const RecordTable& recordTable();
    };

    // ---- Set by its builder ----

    std::string url; // of the makers' configuration; none is fetched while it is empty
    std::vector<AdZone> zones;

    // Panels over the whole screen; the last may be none.
    Engine::Ref<Engine::Object> loading, showing;
    // On the panel of the show: calls Cancel, for a network that never says how its video has ended. It appears when the
    // longest one would be over.
    Engine::Ref<Engine::Object> wayOut;
    Engine::Ref<Engine::Object> notAvailable; // no network has one: it has to call Cancel
    Engine::Ref<Engine::Object> notComplete;  // the viewer has closed it early
    Engine::Ref<Engine::Object> zoneNotAvailable;
    static bool isOnTop(); // one of them is seen

    // ---- Zones ----

    void SetActiveZone(const std::string& zoneName); // the first one for a name that it doesn't know
    bool IsZoneAvailable(const std::string& zoneName) const;
    int rewardCount() const; // shows that counted, ever

    // ---- Showing ----

    // Does nothing during a show, or in a zone that has reached its limit.
    void Show(Callback result);
    void Cancel();
    bool isShowing() const { return isShowing_; }
    bool isVideoAvailable() const { return service() && service()->isVideoAvailable(); }

    // ---- The networks ----

    InterstitialService* service() const; // whose turn it is, or none
    InterstitialService* FindService(const std::string& name) const;
    void SetActiveService(const std::string& serviceName);
    void SetServicePriority(const std::string& serviceName, float priority, bool cacheEnable);

    // ---- The makers' configuration: once in a run ----

    void Load(const std::string& content);
    void BeginLoadFromServer() { isDownloading_ = true; }
    void EndLoadFromServer(const std::string& content); // without any it is tried again in five minutes

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    using Services = std::vector<std::shared_ptr<InterstitialService>>;

    virtual Services CreateServices() = 0;
    virtual void LoadFromServer();

private:
    // Which networks, as the makers have last said.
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
    void SelectNextFreeService();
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
    bool usePriorityAsChance_ = false; // else the highest wins
    std::vector<AdZone> liveZones_;    // with today's counts
    int activeZone_ = -1;

    Engine::Transient<Callback> result_; // of the show under way
    bool isShowing_ = false;
    int shownIndex_ = 0; // of the network whose video was shown last
    Framework::TimeWatch loadTime_;
    Framework::TimeWatch showTime_;
    Framework::TimeWatch lateHiding_; // of panels that a network's late answer has brought up after a show
    Framework::TimeWatch cacheInterval_;

    bool isDownloading_ = false;
    Framework::TimeWatch retry_;
};

} // namespace Olvex::Advertisement

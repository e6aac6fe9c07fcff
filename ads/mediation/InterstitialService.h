// How the game talks to a network that shows rewarded videos.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Event.h"

namespace Olvex::Advertisement {

enum class InterstitialError : int32_t {
    Unkown,
    NoAdAvailable,
    NoNetwork,
    AdExpired,
    NoAdReady,
    InvalidZone,
    DownloadInProgress
};

// An adapter for each network derives from it. After Load and Show one of the events tells how that ended, now or
// later, always between two frames. The manager keeps it alive.
class InterstitialService : public std::enable_shared_from_this<InterstitialService> {
public:
    explicit InterstitialService(int priority) : priority(static_cast<float>(priority)) {}
    virtual ~InterstitialService() = default;

    float priority;           // the highest is chosen, or each by that chance; below 0 never
    bool cacheEnable = false; // a video is loaded before one is asked for
    bool failed = false;      // for the manager: its last load did

    virtual std::string name() const = 0;
    virtual bool isVideoAvailable() const = 0;
    virtual bool dailyLimited() const { return true; } // its shows count against the zone's limit

    bool isInitialized() const { return isInitialized_; }
    virtual void Initialize() { isInitialized_ = true; }
    virtual void SetZone(const std::string& /*zoneName*/) {}
    virtual void Load() = 0;
    virtual void Show() = 0;

    Engine::Event<InterstitialService&, InterstitialError, const std::string& /*message*/> loadFailed;
    Engine::Event<InterstitialService&> loadSuccess;
    Engine::Event<InterstitialService&, bool /*rewarded*/> showCompleted;
    Engine::Event<InterstitialService&> showUncompleted; // the viewer has closed it early
    Engine::Event<InterstitialService&, InterstitialError, const std::string&> showFailed;

protected:
    virtual void OnLoadFailed(InterstitialError error, const std::string& message) {
        loadFailed(*this, error, message);
    }
    virtual void OnLoadSuccess() { loadSuccess(*this); }
    virtual void OnShowCompleted(bool rewarded) { showCompleted(*this, rewarded); }
    virtual void OnShowUncompleted() { showUncompleted(*this); }
    virtual void OnShowFailed(InterstitialError error, const std::string& message) {
        showFailed(*this, error, message);
    }

private:
    bool isInitialized_ = false;
};

} // namespace Olvex::Advertisement

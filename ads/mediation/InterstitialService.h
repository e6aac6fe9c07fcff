// The interface between the game and an advertising network that shows rewarded videos.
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

// Base class of the adapters, one for each network. Each call of Load or Show is answered by one of the events, during
// the call or later, but always between two frames. The manager owns the adapters.
class InterstitialService : public std::enable_shared_from_this<InterstitialService> {
public:
    explicit InterstitialService(int priority) : priority(static_cast<float>(priority)) {}
    virtual ~InterstitialService() = default;

    float priority; // higher ones are preferred, or likelier to be chosen by chance; below 0: not used, unless all are
    bool cacheEnable = false; // load a video before one is requested
    bool failed = false;      // set by the manager when the last load failed

    virtual std::string name() const = 0;
    virtual bool isVideoAvailable() const = 0;
    virtual bool dailyLimited() const { return true; } // whether its videos count for the zone's limit

    bool isInitialized() const { return isInitialized_; }
    virtual void Initialize() { isInitialized_ = true; }
    virtual void SetZone(const std::string& /*zoneName*/) {}
    virtual void Load() = 0;
    virtual void Show() = 0;

    Engine::Event<InterstitialService&, InterstitialError, const std::string& /*message*/> loadFailed;
    Engine::Event<InterstitialService&> loadSuccess;
    Engine::Event<InterstitialService&, bool /*rewarded*/> showCompleted;
    Engine::Event<InterstitialService&> showUncompleted; // the viewer closed the video too early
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

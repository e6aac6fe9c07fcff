// Adapters of networks that the game doesn't use. None of them delivers a video. Those that don't report a failure are
// given up by the manager's time limit.
#pragma once

#include "ads/mediation/InterstitialService.h"

namespace Olvex::Advertisement {

class TapsellInterstitialService : public InterstitialService {
public:
    explicit TapsellInterstitialService(int priority) : InterstitialService(priority) { instance_ = this; }
    ~TapsellInterstitialService() override {
        if (instance_ == this) instance_ = nullptr;
    }
    static TapsellInterstitialService* instance() { return instance_; } // the last one created, or none

    std::string name() const override { return "tapsell"; }
    bool isVideoAvailable() const override { return false; }
    void Load() override {}
    void Show() override {}

private:
    static inline TapsellInterstitialService* instance_ = nullptr;
};

class TaplighInterstitialService : public InterstitialService {
public:
    using InterstitialService::InterstitialService;

    std::string name() const override { return "tapligh"; }
    bool isVideoAvailable() const override { return false; }
    void Load() override {}
    void Show() override {}
};

// The next two adapters translate their network's events into their own, but nothing calls these operations yet.

class MagnetInterstitialService : public InterstitialService {
public:
    using InterstitialService::InterstitialService;

    std::string name() const override { return "magnet"; }
    bool isVideoAvailable() const override { return false; }
    void Load() override { isLoading_ = true; }
    void Show() override {}

    void OnReceived();
    void OnPreloaded() { OnReceived(); }
    void OnFailed();
    void OnRewardSuccessful() { OnShowCompleted(true); }
    void OnRewardUnsuccessful() { OnShowUncompleted(); }
    void OnAdVerified() {}
    void OnAdNotVerified() {}

private:
    bool isLoading_ = false;
};

class AdadInterstitialService : public InterstitialService {
public:
    using InterstitialService::InterstitialService;

    std::string name() const override { return "adad"; }
    bool isVideoAvailable() const override { return isReady_; }
    void Load() override { isLoading_ = true; }
    void Show() override {}

    void OnLoaded();
    void OnFailed(int32_t error, const std::string& message);
    void OnDisplayed();
    void OnClosed() { OnShowUncompleted(); }

private:
    bool isLoading_ = false;
    bool isReady_ = false;
};

// Every call throws NotImplemented.
class AdmobInterstitialService : public InterstitialService {
public:
    using InterstitialService::InterstitialService;

    std::string name() const override { return "admob"; }
    bool isVideoAvailable() const override { Refuse(); }
    void SetZone(const std::string&) override { Refuse(); }
    void Load() override { Refuse(); }
    void Show() override { Refuse(); }

private:
    [[noreturn]] static void Refuse();
};

class VendorAdsInterstitialService : public InterstitialService {
public:
    using InterstitialService::InterstitialService;

    std::string name() const override { return "vendorad"; }
    bool isVideoAvailable() const override { return false; }
    void SetZone(const std::string& zoneName) override;
    void Load() override { OnLoadFailed(InterstitialError::NoAdAvailable, "No Ad Available"); }
    void Show() override { OnShowFailed(InterstitialError::Unkown, "failed show video"); }

    const std::string& placementId() const { return placementId_; } // of the current zone; may be empty

private:
    std::string placementId_;
};

} // namespace Olvex::Advertisement

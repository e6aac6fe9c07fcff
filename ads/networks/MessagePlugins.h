// Two advertising networks whose Java plug-ins send text messages to an object in the scene. The game uses neither yet.
#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"

namespace Olvex::Advertisement {

class MagnetPlugin : public Engine::Component, public Framework::Singleton<MagnetPlugin> {
public:
    Engine::Event<> received, preloaded, loadFailed;
    Engine::Event<> rewardSuccessful, rewardUnsuccessful;

    void onMagnetEventReceived(const std::string& message);

    // Asks the network whether the last rewarded view counts; one of the events below answers.
    void VerifyLastAd();
    Engine::Event<> adVerified, adNotVerified;
    Engine::Event<const std::string&> adVerifyError;

    // ---- Without effect, since there is no plug-in yet ----

    void SetAdListener(const std::string& /*objectName*/) {}
    void Initialize() {}
    void LoadInterstitial() {}
    void ShowInterstitial() {}
    void SetTestMode(bool) {}
    void SetSound(bool) {}
    void EnableManualLoading() {}
    void RetrieveData() {}
    bool IsAdReady() const { return false; }

    const Engine::NameTable* names() const override;
    void Created() override { Claim(*this); }

private:
    Engine::Routine Verify();

    std::string trackingId_; // of the last rewarded view
    std::string verificationToken_;
    bool isBusy_ = false;
};

class AdPlay : public Engine::Component, public Framework::Singleton<AdPlay> {
public:
    Engine::Event<bool> adComplete, adAvailable;
    Engine::Event<> installationComplete, adFail;

    // The first two throw FormatError unless the text is a Boolean value.
    void onAdComplete(const std::string& message);
    void onAdAvailable(const std::string& message);
    void onInstallationComplete(const std::string&) { installationComplete(); }
    void onAdFail(const std::string&) { adFail(); }

    // ---- Without effect, since there is no plug-in yet ----

    void ShowAd(bool /*rewardBased*/) {}
    void ShowFullscreenBannerAd() {}
    void SetTestMode(bool) {}
    void Dispose() {}
    bool CheckAdAvailability(bool /*rewardBased*/) const { return false; }
    bool CheckFullscreenBannerAvailability() const { return false; }

    const Engine::NameTable* names() const override;
    void Created() override { Claim(*this); }
};

} // namespace Olvex::Advertisement

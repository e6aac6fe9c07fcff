/*
 * Turns text messages from two Java plug-ins into events. For MagnetPlugin, a message about a
 * successful reward also leaves two ids behind, which VerifyLastAd later posts to a server in a
 * routine; the reply raises one of three events. AdPlay keeps no state and raises its events
 * straight from the messages.
 */
#include "ads/networks/MessagePlugins.h"

#include "ads/Transfers.h"
#include "ads/networks/NetworkSettings.h"
#include "engine/base/Log.h"
#include "engine/objects/NameTable.h"
#include "engine/outside/Http.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/Utility.h"

namespace Olvex::Advertisement {

// ---- Magnet ----

const Engine::NameTable* MagnetPlugin::names() const {
    // Built once and shared by all objects of the class. It starts from the component's own names,
    // so those remain available beside the added one.
    static const Engine::NameTable table =
        Engine::NameTable(Component::names()).Operation("onMagnetEventReceived", &MagnetPlugin::onMagnetEventReceived);
    return &table;
}

// Not exclusive: a message may contain several tags. A failed reward also raises loadFailed, as REWARDFAILED contains
// FAILED.
void MagnetPlugin::onMagnetEventReceived(const std::string& message) {
    const auto holds = [&](const char* tag) { return message.find(tag) != std::string::npos; };
    if (holds("RECEIVED")) received();
    if (holds("REWARDSUCCESSFUL")) {
        // For example, "REWARDSUCCESSFUL|a|b" gives three parts, with a as the tracking id and b
        // as the token. Further parts are ignored.
        const std::vector<std::string> parts = Engine::Split(message, "|");
        if (parts.size() > 2) {
            trackingId_ = parts[1];
            verificationToken_ = parts[2];
            // Raised after both ids are stored, so that a handler can call VerifyLastAd straight
            // away.
            rewardSuccessful();
        } else {
            Engine::Log::Warning("a message about a reward lacks its parts", this);
        }
    }
    if (holds("REWARDFAILED")) rewardUnsuccessful();
    if (holds("PRELOADED")) preloaded();
    if (holds("FAILED")) loadFailed();
}

void MagnetPlugin::VerifyLastAd() {
    // One check runs at a time. A second request gets an error event at once, and the running
    // check continues.
    if (isBusy_) return adVerifyError("already verifing another ad");
    if (trackingId_.empty() || verificationToken_.empty()) return adVerifyError("no valid ad found to verify");
    Start(Verify());
}

Engine::Routine MagnetPlugin::Verify() {
    // As a local of the coroutine it lives through the wait and ends with each of the outcomes
    // below.
    const Framework::BusyFlag busy(isBusy_);
    const std::string address = MagnetSettings::instance().verifyUrl();
    const Engine::Http::Form form{{{"TrackingId", trackingId_}, {"VerificationToken", verificationToken_}}, {}};
    const Engine::Http::Request request = Engine::Http::Post(address, form);
    co_await Answered(request, TransferPatience);
    // An error is handled before the text is read, so adNotVerified means that the server did
    // reply, but with something other than exactly "OK". The ids are kept, so the same view can be
    // checked again.
    if (!request.error().empty()) {
        adVerifyError(request.error());
    } else if (Framework::Utility::GetText(request) == "OK") {
        adVerified();
    } else {
        adNotVerified();
    }
}

// ---- AdPlay ----

const Engine::NameTable* AdPlay::names() const {
    static const Engine::NameTable table = Engine::NameTable(Component::names())
                                               .Operation("onAdComplete", &AdPlay::onAdComplete)
                                               .Operation("onAdAvailable", &AdPlay::onAdAvailable)
                                               .Operation("onInstallationComplete", &AdPlay::onInstallationComplete)
                                               .Operation("onAdFail", &AdPlay::onAdFail);
    return &table;
}

// The text is parsed before the event is raised, so a message that isn't a Boolean value raises
// none.
void AdPlay::onAdComplete(const std::string& message) { adComplete(Engine::NumberText::Parse<bool>(message)); }
void AdPlay::onAdAvailable(const std::string& message) { adAvailable(Engine::NumberText::Parse<bool>(message)); }

} // namespace Olvex::Advertisement

/*
 * Runs the loads of a server table on one timer, retry_. When it runs out, FrameStep calls
 * LoadServerData, whose routine waits for the answer and passes the text through Load to the
 * subclass's Take. While a routine runs, isLoading_ keeps FrameStep from starting a second one.
 */
#include "game/app/remote/RemoteTable.h"

#include "ads/AppSetting.h"
#include "engine/base/Log.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/Utility.h"
#include "game/app/GlobalSettings.h"
#include "game/net/AccountCalls.h"

namespace Olvex::ServerControl {

using Engine::Routine;
using Framework::BusyFlag;
using Framework::Utility;

namespace {

// Seconds until the next try after a failure.
constexpr float DownloadPause = 60;
constexpr float ServicePause = 2;

} // namespace

void RemoteTable::Load(const std::string& text) {
    if (!text.empty()) Engine::Log::Contain("reading a table of the server", this, [&] { Take(text); });
}

void RemoteTable::Retry(float delay) { retry_.Begin(delay); }

void RemoteTable::LoadSoon() {
    if (!isLoading_) Retry(0);
}

void RemoteTable::FrameStep() {
    if (isLoading_ || !retry_.isEnabledAndOver()) return;
    // Ended before the load starts, since the load may set the timer again.
    retry_.End();
    LoadServerData();
}

Routine RemoteTable::Download() {
    const BusyFlag busy(isLoading_);
    const Engine::Http::Request request = Engine::Http::Get(Utility::UntiCacheURL(url));
    co_await Answered(request);

    std::string text;
    if (request.error().empty()) {
        Engine::Log::Contain("unpacking a table of the server", this, [&] { text = Utility::GetText(request); });
    } else {
        Engine::Log::Plain(request.error(), this);
    }
    Load(text);
    // The text is empty after a failed request and after failed unpacking alike. A table that Take
    // refused doesn't lead here.
    if (text.empty()) retry_.Begin(DownloadPause, true);
    Downloaded(!text.empty());
}

Routine RemoteTable::AskWebService(int32_t id) {
    const BusyFlag busy(isLoading_);
    ZubClient::GetInfo call(id);
    co_await Answered(call);
    // An empty result counts as a failure. During maintenance no timer is set, so another try
    // needs a new Retry or LoadSoon.
    if (call.success() && !call.result().empty()) {
        Load(call.result());
    } else if (!Game::GlobalSettings::isServerUpdating()) {
        Retry(ServicePause);
    }
}

std::vector<std::string> RemoteTable::OwnIds() {
    const auto* app = Advertisement::AppSetting::instance();
    if (!app) return {};
    return {app->marketAppId(), app->appId};
}

} // namespace Olvex::ServerControl

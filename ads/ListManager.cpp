#include "ads/ListManager.h"

#include "ads/AppSetting.h"
#include "ads/Transfers.h"
#include "engine/base/Log.h"
#include "engine/outside/Http.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"

namespace Olvex::Advertisement {

namespace Log = Engine::Log;

namespace {

constexpr float LaterPause = 200; // seconds of real time until a failed load is tried again

}

void ListManager::Started() {
    if (mediaId.empty() && AppSetting::instance()) mediaId = AppSetting::instance()->appId;
    if (mediaId.empty()) {
        Log::Error("MediaId is invalid", this);
    } else {
        marketMediaId_ = AppSetting::CreateMarketId(mediaId);
    }
    if (firstLoadAfter() >= 0) retry_.Begin(firstLoadAfter());
}

void ListManager::FrameStep() {
    if (!retry_.isEnabledAndOver() || stopDownload_ || isServerLoading_ || isComplete()) return;
    retry_.End();
    LoadServerData();
}

void ListManager::StartDownload() {
    stopDownload_ = false;
    if (!isServerLoading_) retry_.Begin(1);
}

Engine::DateTime ListManager::Now() {
    return Framework::UniversalTime::instance() ? Framework::UniversalTime::now() : Engine::DeviceClock::utcNow();
}

void ListManager::LoadAgainLater() { retry_.Begin(LaterPause, true); }

void ListManager::LoadServerData() {
    if (url.empty()) return Log::Warning(std::string("Invalid ") + listName() + " address", this);
    Start(TryLoadServer());
}

Engine::Routine ListManager::TryLoadServer() {
    BeginLoadServerData();
    const Engine::Http::Request request = Engine::Http::Get(Framework::Utility::UntiCacheURL(url));
    co_await Answered(request, TransferPatience);
    std::string text;
    if (request.error().empty()) {
        Log::Contain("unpacking a list of advertisements", this, [&] { text = Framework::Utility::GetText(request); });
    } else {
        Log::Plain(request.error(), this);
    }
    EndLoadServerData(text);
}

void ListManager::EndLoadServerData(const std::string& text) {
    isServerLoading_ = false;
    const auto take = [&] { Take(text); };
    if (text.empty() || !Log::Contain("reading a list of advertisements", this, take)) LoadAgainLater();
}

} // namespace Olvex::Advertisement

/*
 * Ties the game's places for rewarded videos to the zones of the inherited manager. Showing a
 * video first makes the place's zone active, then starts the video, and finally grants the reward
 * and saves the game. The networks start with built-in priorities, and Try asks the web service
 * for a configuration to replace them.
 */
#include "game/app/ads/InterstitialUI.h"

#include "ads/Transfers.h"
#include "ads/networks/AdiveryInterstitialService.h"
#include "ads/networks/TapsellPlusInterstitialService.h"
#include "ads/videos/CustomInterstitialService.h"
#include "game/net/AccountCalls.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Advertisement;

namespace {

// The number of the configuration text for GetInfo; the lists in WebServiceLists.h use 4, 5 and 6.
constexpr int32_t ConfigurationId = 7;

}

InterstitialUI* InterstitialUI::myInstance() { return dynamic_cast<InterstitialUI*>(InterstitialManager::instance()); }

bool InterstitialUI::IsEnabled(VideoPlace place) {
    const InterstitialUI* manager = myInstance();
    return !manager || manager->IsZoneAvailable(manager->ZoneOf(place));
}

void InterstitialUI::Prepare(VideoPlace place) {
    InterstitialUI* manager = myInstance();
    if (!manager || manager->isShowing()) return; // the video on the screen still has to be counted in its own zone
    manager->SetActiveZone(manager->ZoneOf(place));
}

void InterstitialUI::ShowFor(VideoPlace place, std::function<void()> grant) {
    InterstitialUI* manager = myInstance();
    if (!manager || manager->isShowing()) return;
    // The zone must be active before Show.
    Prepare(place);
    manager->Show([grant = std::move(grant)](bool completed, bool) {
        if (!completed) return;
        // Grant first, then save, so that the saved game already contains the reward.
        grant();
        if (SaveGame* game = SaveGame::myInstance()) game->Save(false); // saves the zone's count, too
    });
}

// These priorities hold until the makers' configuration arrives.
InterstitialManager::Services InterstitialUI::CreateServices() {
    const auto own = std::make_shared<CustomInterstitialService>(1);
    own->cacheEnable = true;
    return {std::make_shared<TapsellPlusInterstitialService>(4), std::make_shared<AdiveryInterstitialService>(2), own};
}

Engine::Routine InterstitialUI::Try() {
    BeginLoadFromServer();
    ZubClient::GetInfo call(ConfigurationId);
    co_await Answered(call, Advertisement::TransferPatience);
    // Also called after a failure, with empty text, so that each begun load is ended.
    EndLoadFromServer(call.success() ? call.result() : "");
}

} // namespace Olvex::Game

#include "game/app/ads/WebServiceLists.h"

#include "ads/Transfers.h"
#include "framework/core/plugins/GameSecrets.h"
#include "game/app/GlobalSettings.h"
#include "game/net/AccountCalls.h"

namespace Olvex::Game {

Engine::Routine AskForList(Engine::Ref<Advertisement::ListManager> manager, int32_t infoId) {
    manager->BeginLoadServerData();
    ZubClient::GetInfo call(infoId);
    co_await Answered(call, Advertisement::TransferPatience);
    const std::string text = call.success() ? call.result() : "";
    if (text.empty() && GlobalSettings::isServerUpdating()) co_return manager->EndLoadServerData();
    manager->EndLoadServerData(text);
}

// When the start-up scene is loaded again, the manager of the first time stays and the new one is destroyed.
void ProductsAdvertimentManager::Created() {
    if (instance_ && instance_.get() != this) return object().Destroy();
    instance_ = this;
    AdvertisementManager::Created();
}

std::string MyCustomInterstitialManager::security() const {
    return Plugins::GameSecrets::instance().customInterstitialHash();
}

} // namespace Olvex::Game

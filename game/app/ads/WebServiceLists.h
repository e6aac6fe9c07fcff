// The lists of advertisements as the game gets them: from its web service.
#pragma once

#include "ads/news/NotificationManager.h"
#include "ads/promotion/AdvertisementManager.h"
#include "ads/videos/CustomInterstitialManager.h"

namespace Olvex::Game {

// What the service has under a number. Nothing is tried again while it is being maintained.
Engine::Routine AskForList(Engine::Ref<Advertisement::ListManager> manager, int32_t infoId);

class MyNotificationManager : public Advertisement::NotificationManager {
    void LoadServerData() override { Start(AskForList(this, 4)); }
};

class ProductsAdvertimentManager : public Advertisement::AdvertisementManager {
public:
    static ProductsAdvertimentManager* instance() { return instance_.get(); } // or none

    void Created() override;

private:
    void LoadServerData() override { Start(AskForList(this, 5)); }

    static inline Engine::Ref<ProductsAdvertimentManager> instance_;
};

class MyCustomInterstitialManager : public Advertisement::CustomInterstitialManager {
    void LoadServerData() override { Start(AskForList(this, 6)); }
    std::string security() const override;
};

} // namespace Olvex::Game

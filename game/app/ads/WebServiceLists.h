// Loads the lists of advertisements from the game's web service.
#pragma once

#include "ads/news/NotificationManager.h"
#include "ads/promotion/AdvertisementManager.h"
#include "ads/videos/CustomInterstitialManager.h"

namespace Olvex::Game {

// Asks the web service for the text with this number. After a failure it asks again, but not during maintenance.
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

// Identifies this app, and the store that it was built for.
#pragma once

#include <string>

#include "ads/MarketType.h"
#include "framework/core/Singleton.h"

namespace Olvex::Advertisement {

class AppSetting : public Engine::Component, public Framework::Singleton<AppSetting> {
public:
    std::string appId; // the id of this app in lists from servers
    std::string developerName;

    static constexpr MarketType market() { return MarketType::Myket; }
    static std::string CreateMarketId(const std::string& appId);    // the id of an app in this build's store
    const std::string& marketAppId() const { return marketAppId_; } // the id of this app in this build's store

    void Created() override;

private:
    std::string marketAppId_;
};

} // namespace Olvex::Advertisement

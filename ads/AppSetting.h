// Which app this is, and for which store it was built.
#pragma once

#include <string>

#include "ads/MarketType.h"
#include "framework/core/Singleton.h"

namespace Olvex::Advertisement {

class AppSetting : public Engine::Component, public Framework::Singleton<AppSetting> {
public:
    std::string appId; // by which remote lists know it
    std::string developerName;

    static constexpr MarketType market() { return MarketType::Myket; }
    static std::string CreateMarketId(const std::string& appId);    // of an app in this build's store
    const std::string& marketAppId() const { return marketAppId_; } // of this one

    void Created() override;

private:
    std::string marketAppId_;
};

} // namespace Olvex::Advertisement

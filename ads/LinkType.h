// What a tap on an advertisement opens.
#pragma once

#include <cstdint>
#include <string>

#include "ads/MarketType.h"

namespace Olvex::Advertisement {

enum class LinkType : int32_t {
    Default,   // a web address
    GlobalApp, // an app's page in the phone's own store
    App,       // an app's page in a named store
    Developer  // a developer's page there
};

// The link is a web address or an app's package name. A developer's page is that of this app's maker.
void OpenLink(LinkType type, const std::string& link, MarketType market);

} // namespace Olvex::Advertisement

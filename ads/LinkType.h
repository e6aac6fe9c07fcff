// The kinds of links in advertisements, and how to open them.
#pragma once

#include <cstdint>
#include <string>

#include "ads/MarketType.h"

namespace Olvex::Advertisement {

enum class LinkType : int32_t {
    Default,   // any web address
    GlobalApp, // an app's page in the store that the phone uses by default
    App,       // an app's page in a given store
    Developer  // a developer's page in a given store
};

// `link` is a web address or an app's package name. Developer always opens the page of this app's own developer.
void OpenLink(LinkType type, const std::string& link, MarketType market);

} // namespace Olvex::Advertisement

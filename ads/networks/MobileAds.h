// An advertising network that is only initialised and shows nothing.
#pragma once

#include "ads/networks/JavaCallbacks.h"

namespace Olvex::Advertisement {

class MobileAds {
public:
    static void Initialize() { CallJava("olvex.ads.MobileAds", "initialize"); }
};

} // namespace Olvex::Advertisement

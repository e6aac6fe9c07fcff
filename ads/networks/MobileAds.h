// A network that is only set up: nothing is asked of it.
#pragma once

#include "ads/networks/JavaCallbacks.h"

namespace Olvex::Advertisement {

class MobileAds {
public:
    static void Initialize() { CallJava("olvex.ads.MobileAds", "initialize"); }
};

} // namespace Olvex::Advertisement

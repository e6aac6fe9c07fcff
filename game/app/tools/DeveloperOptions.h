// The developers' page of the menu. Its buttons do nothing in this build.
#pragma once

#include "engine/base/Log.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Game {

// The operations exist because the page's buttons are wired to them.
class DeveloperOptions : public Framework::MenuPage {
public:
    void XpLevel99() {}
    void XpLevelUp() {}
    void XpLevelDown() {}
    void WinABattle() {}
    void LoseABattle() {}
    void Rate() {}
    void ShowAd() {}
    void ShowAdNetwork(int /*networkId*/) {
        Engine::Log::Warning("the ad-network test option is not enabled in this build", this);
    }

    void MyInstance_PlayerDataSaved() {} // a handler for each save
};

} // namespace Olvex::Game

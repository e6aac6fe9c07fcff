// The developers' page of the menu. Builds for players have none of what it once offered.
#pragma once

#include "engine/base/Log.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Game {

// Its buttons are still wired.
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

    void MyInstance_PlayerDataSaved() {} // hears of each save
};

} // namespace Olvex::Game

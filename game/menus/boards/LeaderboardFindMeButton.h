// Scrolls the open leaderboard to the player.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class LeaderboardFindMeButton : public Engine::Component {
public:
    Engine::Ref<Framework::TabPanel> tabs; // each tab needs a board

    void FindMe();
};

} // namespace Olvex::Game

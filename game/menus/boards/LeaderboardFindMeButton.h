// Shows the player where he stands on the leaderboard that is open.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class LeaderboardFindMeButton : public Engine::Component {
public:
    Engine::Ref<Framework::TabPanel> tabs; // with a board in each

    void FindMe();
};

} // namespace Olvex::Game

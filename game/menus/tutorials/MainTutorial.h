// The tutorials of the main menu.
#pragma once

namespace Olvex::Game {

class MainTutorial {
public:
    static constexpr int GetId(int tutorial) {
        return 20'000 + tutorial;
    } // among the profile's unlocks, once it is seen
};

} // namespace Olvex::Game

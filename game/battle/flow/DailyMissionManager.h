// The battle of a daily mission.
#pragma once

namespace Olvex::Game {

class DailyMissionManager {
public:
    static inline bool isPlayerWon = false; // the last one
};

} // namespace Olvex::Game

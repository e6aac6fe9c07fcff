// What kind of battle comes or runs.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class GameMode : int32_t { RankedBattle, FriendBattle, SoloDaily, CoopDaily, Invasion };

// It is chosen before the battle's scene is loaded, and stands until the next one is chosen.
class BattleManager {
public:
    static inline bool battleEnable = false; // from the end of the intro to the end of the battle
    static inline GameMode gameMode = GameMode::RankedBattle;
    static inline uint16_t playerId = 1;      // of this device's commander among the actors
    static inline bool equalSettings = false; // both sides fight at the lower of their levels

    static bool isDailyMission() { return gameMode == GameMode::SoloDaily || gameMode == GameMode::CoopDaily; }
    static bool isServer() { return playerId == 1; } // this device hosts the battle
};

} // namespace Olvex::Game

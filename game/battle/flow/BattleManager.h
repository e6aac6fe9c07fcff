// The director of a battle, and what kind of battle comes or runs.
#pragma once

#include <cstdint>
#include <memory>

#include "engine/objects/Component.h"
#include "game/state/player/DailyMissionData.h"

namespace Olvex::Game {

enum class GameMode : int32_t { RankedBattle, FriendBattle, SoloDaily, CoopDaily, Invasion };

class BattleManager : public Engine::Component {
public:
    // ---- The kind of battle: chosen before its scene is loaded, and standing until the next one is chosen ----
    static inline GameMode gameMode = GameMode::RankedBattle;
    static inline uint16_t playerId = 1;      // of this device's commander among the actors
    static inline uint16_t opponentId = 2;    // of the other one: the opponent, the invader or the friend
    static inline bool switchSide = false;    // the player fights from the other end of the map
    static inline bool equalSettings = false; // both sides fight at the lower of their levels
    static inline std::shared_ptr<DailyMissionData::Mission> dailyMission; // or none

    static bool isServer() { return playerId == 1; } // this device hosts the battle
    static bool isMultiplayer() { return gameMode == GameMode::FriendBattle || gameMode == GameMode::CoopDaily; }
    static bool isDailyMission() { return gameMode == GameMode::SoloDaily || gameMode == GameMode::CoopDaily; }
    static bool isInvasion() { return gameMode == GameMode::Invasion; }
    static bool isDailyMissionOrInvasion() { return isDailyMission() || isInvasion(); }

    // ---- The running battle ----
    static inline bool battleEnable = false; // from the end of the intro to the end of the battle
};

} // namespace Olvex::Game

// The record of a battle, which outlives its scene.
#pragma once

#include <cstdint>
#include <memory>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class UserData;

enum class BattleStatus : int32_t {
    Normal,
    Forfeit, // the player gave up
    Rejected // the other device left
};

// What a finished battle brought the player.
struct GameBoardResults {
    bool isLocalPlayerWon = false;
    int32_t accoladScore = 0; // cash
    int32_t scoreboxCashRewards = 0;
    int32_t squadPoints = 0;
    int32_t medals = 0; // below 0 after a loss

    int32_t battleCashRewards() const { return accoladScore + scoreboxCashRewards; }
};

class GameBoard : public Engine::Component {
public:
    static GameBoard* instance() { return instance_.get(); } // the latest one, or none

    // Of the coming or running battle, or none.
    static const std::shared_ptr<UserData>& opponent() { return opponent_; }
    static void setOpponent(std::shared_ptr<UserData> opponent) { opponent_ = std::move(opponent); }

    // Of the last battle.
    BattleStatus battleStatus = BattleStatus::Normal;
    GameBoardResults results;

    void Created() override;

private:
    static inline Engine::Ref<GameBoard> instance_;
    static inline std::shared_ptr<UserData> opponent_;
};

} // namespace Olvex::Game

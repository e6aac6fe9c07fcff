// Turns the accolades of both sides into score boxes, and gives out what is in those that have landed.
#pragma once

#include <cstdint>

#include "engine/objects/Component.h"

namespace Olvex::Game {

struct ScoreStreakInfo;
enum class AccoladParameter : int32_t;

// The first battles of the boot camp have no boxes. The opponent's points are counted here only if the computer leads
// him: another device counts its own.
class ScoreBoxManager : public Engine::Component {
public:
    static constexpr int32_t Box = 300; // points for a box, which comes as soon as there are more

    static ScoreBoxManager* instance() { return instance_.get(); } // of the loaded battle, or none

    // Progress towards the next box, 0 to 1.
    float playerFill() const { return player_.fill(); }
    float opponentFill() const { return opponent_.fill(); }
    // Points of the whole battle.
    int32_t playerTotalAccolad() const { return player_.total; }
    int32_t opponentTotalAccolad() const { return opponent_.total; }

    void Spawn(bool player) const; // a guest can only ask the host for one of his own

    void Started() override;

private:
    struct Points {
        int32_t towardsNext = 0;
        int32_t total = 0;

        float fill() const { return static_cast<float>(towardsNext) / Box; }
    };

    void OnAccolade(bool player, AccoladParameter accolade);
    void OnIncomingScoreStreak(bool player);
    void OnScoreStreak(const ScoreStreakInfo& box);
    void GiveBonus(const ScoreStreakInfo& box, bool toPlayer);
    Engine::Routine SlowDown();

    static inline Engine::Ref<ScoreBoxManager> instance_;

    Points player_;
    Points opponent_;
};

} // namespace Olvex::Game

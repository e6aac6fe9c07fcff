// How the opponent of a ranked battle deploys his units.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/flow/spawning/AutoUnitSpawner.h"

namespace Olvex::Game {

enum class UnitCategory : int32_t;

// Belongs beside his controller. He chooses units against those that the player has on the field. Otherwise chance
// chooses, and the smarter he is, the sooner.
class OpponentUnitSpawner : public AutoUnitSpawner {
public:
    void FrameStep() override;

protected:
    bool fightForPlayer() const override { return false; }
    float GetAutoSelectDelay() override;
    int maxGroupSize() const override;
    void OnCandidated(const Candidates&) override { mayChoose_ = true; }
    void OnCandidateSelected(int) override { mayChoose_ = false; }
    void SpawnReady() override { Spawn(); }

private:
    float smartFactor() const;
    void AnswerPlayersUnits();
    void Choose(UnitCategory category); // the first one that he can afford, if he has not chosen yet

    bool mayChoose_ = false;
    Framework::TimeWatch checkWatch_;
};

} // namespace Olvex::Game

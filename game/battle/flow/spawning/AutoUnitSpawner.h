// How a side deploys its units.
#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "game/battle/flow/spawning/UnitCandidator.h"

namespace Olvex::Game {

class UnitActor;
enum class ActorType : uint8_t;

// Goes through a cycle: three candidates are offered, one is chosen, its units come one after the other, and the side
// waits for their cool-down. A subclass chooses, or leaves it to chance, and then calls Spawn.
class AutoUnitSpawner : public Engine::Component {
public:
    using Candidates = UnitCandidator::Candidates;

    static constexpr float Interval = 0.2f; // seconds before each draw but the first

    // ---- The offer ----
    const Candidates& candidates() const { return candidates_; }
    UnitEntity* GetUnitCandidate(int index) const; // or none
    bool IsAnySelectable() const;
    bool IsAllSelectable() const;
    void ForceNextCandidate(Candidates candidates) { forcedNextCandidates_ = std::move(candidates); }

    // ---- The choice ----
    virtual void SelectUnit(int index); // only the first choice of an offer counts
    void EnableAutoDeploy(bool enable) { autoDeploy_ = enable; }
    bool isReadyToSpawn() const { return state_ == State::ReadyToSpawn; }
    void Spawn(); // only allowed once isReadyToSpawn() is true

    void Started() override;
    void FrameStep() override;

protected:
    virtual bool fightForPlayer() const = 0;
    virtual float GetAutoSelectDelay() = 0; // seconds until chance chooses
    virtual bool selectEnable() const { return true; }
    virtual int maxGroupSize() const { return 3; }
    virtual void CheckCandidateSelectibility();
    bool isSelected() const { return selectedIndex_ >= 0; }

    virtual void OnCandidated(const Candidates&) {}
    virtual void OnAutoSelectUnit(int /*index*/, float /*delay*/) {} // what chance will choose; -1 when that is over
    virtual void OnCandidateSelected(int /*index*/) {}
    virtual void SpawnReady() {}
    virtual void OnUnitSpawn(UnitEntity&, ActorType, int /*count*/) {}
    virtual void OnUnitKilled(UnitActor& unit);

private:
    enum class State { Respawn, Spawning, ReadyToSpawn, Spawned };

    void OnBattleStarted();
    void OnBattleEnded();
    Engine::Routine Cycle();
    Engine::Routine Draw();
    Engine::Routine AwaitChoice();
    Engine::Routine ChooseByChance();
    Engine::Routine SpawnGroup();
    std::optional<float> SpawnOne(); // the interval of the spawner that takes it
    std::vector<int> CheckedSelectables();

    std::optional<UnitCandidator> unitCandidator_; // from the start of the battle
    State state_ = State::Respawn;
    bool autoDeploy_ = true;
    float interval_ = 0;
    Candidates candidates_;
    std::optional<Candidates> forcedNextCandidates_;
    int selectedIndex_ = -1;
    UnitCandidate selected_;
    Engine::RoutineId group_; // the group that is being sent
};

} // namespace Olvex::Game

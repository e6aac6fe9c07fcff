// The energy that units cost.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class UnitActor;
class UnitEntity;
enum class ActorType : uint8_t;

// The sides share a fixed amount of energy. A unit on the field binds its cost, which then goes to the side that kills
// it.
class SceneUnitState : public Engine::Component {
public:
    static constexpr int MaxUnitInScene = 12;

    static SceneUnitState* instnace() { return instance_.get(); } // of the loaded battle, or none

    int FreeEnergyOf(bool player) const { return (player ? player_ : opponent_).free; }
    int playerUnits() const { return player_.free; }
    int opponentUnits() const { return opponent_.free; }
    int playerUnitsAlive() const { return player_.onField; }
    int opponentUnitsAlive() const { return opponent_.onField; }

    void SetEnergy(int playerUnits, int opponentUnits); // sets the free energy, for the boot camp

    void Created() override;

private:
    struct Energy {
        int free = MaxUnitInScene / 2;
        int onField = 0;
    };

    void OnUnitSpawn(UnitEntity& unit, ActorType side, int count);
    void OnUnitKilled(UnitActor& unit);

    static inline Engine::Ref<SceneUnitState> instance_;

    Energy player_;
    Energy opponent_;
};

} // namespace Olvex::Game

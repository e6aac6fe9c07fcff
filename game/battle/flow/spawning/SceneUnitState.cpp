/*
 * Keeps the energy account of both sides by listening to the spawn and kill events. The sum of
 * free and bound energy changes only through SetEnergy.
 */
#include "game/battle/flow/spawning/SceneUnitState.h"

#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

void SceneUnitState::SetEnergy(int playerUnits, int opponentUnits) {
    player_.free = playerUnits;
    opponent_.free = opponentUnits;
}

void SceneUnitState::Created() {
    instance_ = this;
    GameEvents::unitSpawn.Add(this, &SceneUnitState::OnUnitSpawn);
    GameEvents::unitKilled.Add(this, &SceneUnitState::OnUnitKilled);
}

void SceneUnitState::OnUnitSpawn(UnitEntity& unit, ActorType side, int count) {
    Energy& energy = side == ActorType::PlayerFriend ? player_ : opponent_;
    // From 6 free, two units of cost 2 leave 2 free and 4 bound. One kill then unbinds 2 and gives
    // them to the other side.
    energy.free -= count * unit.energyCost;
    energy.onField += count * unit.energyCost;
}

void SceneUnitState::OnUnitKilled(UnitActor& unit) {
    const int cost = unit.entity()->energyCost;
    (unit.playerSide() ? player_ : opponent_).onField -= cost;
    (unit.playerSide() ? opponent_ : player_).free += cost;
}

} // namespace Olvex::Game

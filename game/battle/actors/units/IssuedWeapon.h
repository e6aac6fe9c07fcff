// The weapon that a soldier among the units gets in each life, and drops when he dies.
#pragma once

namespace Engine {
class Object;
}

namespace Olvex::Game {

class GameWeapon;
class UnitActor;
class WalkerInventory;

namespace IssuedWeapon {

// Gives the template a pool on the unit's side, unless it has one. False while the unit has no side.
bool Pool(const UnitActor& unit, Engine::Object& weaponPrefab);

// Puts a copy into his hand: loaded, and set up for him. What he holds then, or none.
GameWeapon* Take(UnitActor& unit, WalkerInventory& inventory, Engine::Object* weaponPrefab);

} // namespace IssuedWeapon

} // namespace Olvex::Game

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

// Makes a pool of the weapon's template for the unit's side, unless there is one. False while the unit has no side.
bool Pool(const UnitActor& unit, Engine::Object& weaponPrefab);

// Puts a loaded copy, set up for the unit, into its hand. Returns the weapon that it holds then, or none.
GameWeapon* Take(UnitActor& unit, WalkerInventory& inventory, Engine::Object* weaponPrefab);

} // namespace IssuedWeapon

} // namespace Olvex::Game

// The models of all units that are machines. Their front is along z, and those on the ground stand on their origin. A
// model is made at the first call, and then shared. The functions throw for an id that isn't a machine's.
#pragma once

#include <vector>

#include "engine/math/Box.h"
#include "engine/objects/Object.h"
#include "engine/picture/Mesh.h"
#include "game/state/UnitNames.h"

namespace Olvex::Content::Machines {

bool Has(Game::UnitNames id);
std::vector<Game::UnitNames> Ids();

// Adds a child "Model" in the colour of its side. Its parts are objects below it: use FindNamed. If there are several
// of a kind, they are called "Wheel", "Wheel2", "Wheel3" and so on.
//
//     Wheel           turns about x; left and right in turn, from the front
//     Tracks          of the tank: their texture rolls forwards while the x of its offset decreases
//     Turret, Gun     turn about y and x; a flyer's and the robot's gun does both
//     Barrels         turn about z
//     Muzzle          on the gun; the attack helicopter and the robot also have a LauncherMuzzle
//     Rotor           turns by itself, with a Spinner
//     Seat            for the feet of a gunner; the transport helicopter's rope hangs from its Winch
//     Load, Rocket    the wheely's three loads and the missile carrier's rocket, which can be switched off
Engine::Object& Add(Engine::Object& parent, Game::UnitNames id);

// Adds a child "Wreck", which lies on the ground at its origin.
Engine::Object& AddWreck(Engine::Object& parent, Game::UnitNames id);

// All parts of one kind, in order: for "Wheel" these are "Wheel", "Wheel2" and so on.
std::vector<Engine::Object*> PartsOf(const Engine::Object& model, const std::string& name);

Engine::Ref<Engine::Mesh> MeshOf(Game::UnitNames id, const std::string& part); // of a separate part, such as a load
Engine::Box BoundsOf(Game::UnitNames id); // at rest, without rotors and separate parts
float WheelRadiusOf(Game::UnitNames id);

} // namespace Olvex::Content::Machines

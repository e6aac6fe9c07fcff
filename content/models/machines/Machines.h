// The units that are machines. They look along z; those on the ground stand on their origin. A model is made when it is
// first asked for, and shared. An id that is no machine's is an error.
#pragma once

#include <vector>

#include "engine/math/Box.h"
#include "engine/objects/Object.h"
#include "engine/picture/Mesh.h"
#include "game/state/UnitNames.h"

namespace Olvex::Content::Machines {

bool Has(Game::UnitNames id);
std::vector<Game::UnitNames> Ids();

// A child "Model", in the colour of its side. Its parts are objects below it (FindNamed); where there are several, they
// are "Wheel", "Wheel2", "Wheel3"...
//
//     Wheel           turns about x; left and right in turn, from the front
//     Tracks          the tank's: a renderer whose texture rolls forwards as its offset's x falls
//     Turret, Gun     turn about y and x; a flyer's and the robot's gun does both
//     Barrels         turn about z
//     Muzzle          on the gun; the attack helicopter and the robot also have a LauncherMuzzle
//     Rotor           turns by itself, with a Spinner
//     Seat            for the feet of a gunner; the transport helicopter's rope hangs from its Winch
//     Load, Rocket    the wheely's three loads and the missile carrier's rocket, which can be switched off
Engine::Object& Add(Engine::Object& parent, Game::UnitNames id);

// A child "Wreck", which lies on the ground at its origin.
Engine::Object& AddWreck(Engine::Object& parent, Game::UnitNames id);

// All parts of one name, in order.
std::vector<Engine::Object*> PartsOf(const Engine::Object& model, const std::string& name);

Engine::Ref<Engine::Mesh> MeshOf(Game::UnitNames id, const std::string& part); // of one that can be switched off
Engine::Box BoundsOf(Game::UnitNames id); // at rest, without rotors and what can be switched off
float WheelRadiusOf(Game::UnitNames id);

} // namespace Olvex::Content::Machines

// Makes blasts and mortars of the caller's own classes, as Bullets.h does bullets.
#pragma once

#include "content/arsenal/Stock.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Mortar.h"

namespace Olvex::Content::Arsenal {

enum class BlastSize { Small, Large };

// Fire, smoke and a scorch, a bang, and a shake of cameras and weapons. The object is left inactive.
void ShapeBlast(Framework::Dynamics::Explosion& blast, BlastSize size = BlastSize::Small);

// The numbers of the blasts that a weapon, a barrel or a mortar sets off. They reach both sides, but not behind walls.
Framework::Dynamics::ExplosionParams& AddBlastParams(Engine::Object& object, float damage);

// For what blows up when it dies; the object has an EventManager.
void AddDebris(Engine::Object& object);

// Shows on the screen where the object is, also when it is out of the picture.
void AddDangerMarker(Engine::Object& object);

// With shell, whistle, ring, marker and a large blast.
void ShapeMortar(Framework::Weapons::Mortar& mortar);
void ShapeMortarRing(Engine::Object& object);

} // namespace Olvex::Content::Arsenal

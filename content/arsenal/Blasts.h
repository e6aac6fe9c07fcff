// Builders for explosions and mortars. Like those of Bullets.h, they complete a component of the caller's own class.
#pragma once

#include "content/arsenal/Stock.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Mortar.h"

namespace Olvex::Content::Arsenal {

enum class BlastSize { Small, Large };

// Adds fire, smoke, a burn mark on the ground, a bang, and a shake of cameras and weapons. The object is left inactive.
void ShapeBlast(Framework::Dynamics::Explosion& blast, BlastSize size = BlastSize::Small);

// Adds the damage and range of a blast that a weapon, a barrel or a mortar sets off. It hurts both sides, but nobody
// behind a wall.
Framework::Dynamics::ExplosionParams& AddBlastParams(Engine::Object& object, float damage);

// Makes an object throw pieces about when it dies. The object needs an EventManager.
void AddDebris(Engine::Object& object);

// Adds a warning sign that shows where the object is. When it is out of view, the sign is at the edge of the screen.
void AddDangerMarker(Engine::Object& object);

// Adds the shell, its whistle, a ring and a warning where it will land, and a large blast.
void ShapeMortar(Framework::Weapons::Mortar& mortar);
void ShapeMortarRing(Engine::Object& object);

} // namespace Olvex::Content::Arsenal

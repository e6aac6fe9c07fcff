// Makes bullets of the caller's own classes. Each builder gives the bullet's object all that it needs to fly, be seen
// and be pooled, on the player's layer; the caller then changes what he likes.
//
//     auto& rocket = Object::Make("Rocket").Add<RpgBullet>();
//     Arsenal::ShapeRocket(rocket);
//     rocket.lifeTime = 8;
#pragma once

#include "content/arsenal/Stock.h"
#include "content/models/effects/Effects.h"
#include "content/models/weapons/Projectiles.h"
#include "framework/gameplay/bullets/StraightLineBullet.h"

namespace Olvex::Content::Arsenal {

// For a Raycast slot. A RaycastBullet, unless the slot hits at the spawn: then it would hit twice.
void ShapeTracer(Framework::Weapons::StraightLineBullet& bullet, bool opponent = false);
// For a Raycast slot that hits at the spawn: the whole way of the shot lights up, and fades.
void ShapeLineShot(Framework::Weapons::StraightLineBullet& bullet);

// For a StraightLine slot. It bursts where it is stopped.
void ShapeRocket(Framework::Weapons::StraightLineBullet& bullet, Projectile model = Projectile::Rocket,
                 Stock blast = Stock::LargeBlast);

// For a Curve slot. The same; it tumbles, unless it is made to fly nose first.
void ShapeGrenade(Framework::Weapons::Bullet& bullet, const Engine::Ref<Engine::Mesh>& model,
                  Stock blast = Stock::SmallBlast);
void FlyNoseFirst(Framework::Weapons::Bullet& grenade);

// What they leave in the air.
void ShapeTrail(Engine::Object& object, Effect effect);
void ShapeShotLine(Engine::Object& object);

} // namespace Olvex::Content::Arsenal

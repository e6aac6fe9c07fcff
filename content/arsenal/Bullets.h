// Builders for bullets. Each completes a bullet of the caller's own class: it gives the object all that it needs to
// fly, be seen and be pooled, on the player's layer. The caller may then change anything.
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

// For a slot of the type Raycast. Use a RaycastBullet unless the slot already hits when it spawns the bullet, since the
// target would otherwise be hit twice.
void ShapeTracer(Framework::Weapons::StraightLineBullet& bullet, bool opponent = false);
// For a slot of the type Raycast that hits when it spawns the bullet. The whole path of the shot lights up and fades.
void ShapeLineShot(Framework::Weapons::StraightLineBullet& bullet);

// For a slot of the type StraightLine. The rocket explodes where it hits something.
void ShapeRocket(Framework::Weapons::StraightLineBullet& bullet, Projectile model = Projectile::Rocket,
                 Stock blast = Stock::LargeBlast);

// For a slot of the type Curve. The grenade explodes, too, and tumbles in the air unless FlyNoseFirst is called.
void ShapeGrenade(Framework::Weapons::Bullet& bullet, const Engine::Ref<Engine::Mesh>& model,
                  Stock blast = Stock::SmallBlast);
void FlyNoseFirst(Framework::Weapons::Bullet& grenade);

// Complete the objects that bullets leave in the air: a trail of particles, or a line along their path.
void ShapeTrail(Engine::Object& object, Effect effect);
void ShapeShotLine(Engine::Object& object);

} // namespace Olvex::Content::Arsenal

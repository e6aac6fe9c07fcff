// Ready-made templates of all that weapons spawn, and their pools. For a bullet or blast of another class, use the
// builders of Bullets.h and Blasts.h, and add its pool to the group.
#pragma once

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Content::Arsenal {

enum class Stock {
    // Bullets. Bullets.h tells for which type of slot each is made.
    Tracer,
    FoeTracer,
    LineShot,
    Rocket,
    Missile, // steers towards the target of its weapon
    Grenade, // explodes a moment after it has landed
    LauncherGrenade,
    // What bullets and launchers leave in the air.
    RocketTrail,
    GrenadeTrail,
    ShotLine,
    LaunchSmoke,
    // Hits on different materials, for Health::hitParticles.
    HitGround,
    HitStone,
    HitWood,
    HitMetal,
    HitBody,
    HitBlood, // also for bodies, if the user wants to see blood
    // Explosions. These two look, sound and shake differently, but have the same range.
    SmallBlast,
    LargeBlast,
    Debris, // a single piece with a rigid body, for ExplosionSpread
    Fire,   // burns until it is returned to its pool
    Dust,   // thrown up by something heavy that lands
    Mortar,
    MortarShell,
    MortarRing,
};

Engine::Object& TemplateOf(Stock id); // made at the first call; throws for an unknown id

// Makes an object "Pools" with a pool for each of these templates. Every scene that spawns any of them should have this
// object: without a pool, each spawn makes a new copy, which is slow.
Framework::CacheGroup& MakePools();

// Makes a template ready for a pool. With a lifeTime, its copies return to the pool by themselves after so many
// seconds.
void MakePoolable(Engine::Object& object);
void MakePoolable(Engine::Object& object, float lifeTime);

} // namespace Olvex::Content::Arsenal

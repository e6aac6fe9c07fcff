// The ready templates of all that weapons spawn, and their pools. Who needs one with a class of his own makes it with
// the builders of Bullets.h and Blasts.h, and adds its pool to the group.
#pragma once

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Content::Arsenal {

enum class Stock {
    // Bullets, for the kind of slot that Bullets.h names.
    Tracer,
    FoeTracer,
    LineShot,
    Rocket,
    Missile, // steers to where its weapon aims
    Grenade, // bursts a moment after it has landed
    LauncherGrenade,
    // What they leave behind.
    RocketTrail,
    GrenadeTrail,
    ShotLine,
    LaunchSmoke,
    // Where they land: for Health::hitParticles.
    HitGround,
    HitStone,
    HitWood,
    HitMetal,
    HitBody,
    HitBlood, // a body too, for those who want to see that
    // They differ in what is seen, heard and felt; all blasts reach equally far.
    SmallBlast,
    LargeBlast,
    Debris, // one piece with a body, for an ExplosionSpread
    Fire,   // burns until it is handed back
    Dust,   // of something heavy that lands
    Mortar,
    MortarShell,
    MortarRing,
};

Engine::Object& TemplateOf(Stock id); // made when it is first asked for; an unknown id is an error

// An object "Pools" with a pool for each of them. A scene that spawns any needs it.
Framework::CacheGroup& MakePools();

// For builders: the object can be pooled; with a time, it goes back by itself so many seconds after it was spawned.
void MakePoolable(Engine::Object& object);
void MakePoolable(Engine::Object& object, float lifeTime);

} // namespace Olvex::Content::Arsenal

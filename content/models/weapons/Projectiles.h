// The models of projectiles, and of things that fall out of weapons. A hand grenade in flight uses the model of the
// weapon, and tracers are effects.
#pragma once

#include "engine/picture/Mesh.h"

namespace Olvex::Content {

enum class Projectile {
    Rocket,          // of an RPG
    Missile,         // guided
    SmallRocket,     // out of a pod
    ArtilleryRocket, // of the rocket trucks
    TankShell,
    LauncherGrenade,
    MortarShell,
    ClusterGrenade,
    Bomblet,
    ExplosiveRound,
    Arrow,
    Casing,
    ShotgunCasing,
    Scrap, // a piece of something that exploded
    Magazine,
};

// The origin is in the middle, or at the rear end of an arrow; the nose points along z. Throws for an unknown id.
Engine::Ref<Engine::Mesh> MeshOf(Projectile id);

} // namespace Olvex::Content

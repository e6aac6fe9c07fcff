// What flies, and what falls out of weapons. A thrown grenade flies as its weapon's body; tracers are effects.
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
    Scrap, // of what has burst
    Magazine,
};

// About the origin, with its nose along z. An arrow's nock lies at the origin. An unknown id is an error.
Engine::Ref<Engine::Mesh> MeshOf(Projectile id);

} // namespace Olvex::Content

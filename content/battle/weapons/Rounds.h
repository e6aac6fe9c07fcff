// The templates of the battle's own bullets. Tracers, explosions and trails are in arsenal/Stock.h.
#pragma once

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheGroup.h"
#include "game/state/WeaponNames.h"

namespace Olvex::Content {

enum class Round {
    // For Guns::AddRay.
    SniperLine,
    ElectricBeam,
    // For Guns::AddRockets.
    Rocket,
    TwoStageRocket,
    GuidedMissile,
    ArtilleryRocket,
    BigRocket, // the missile carrier's rocket
    TankShell,
    // For Guns::AddArrows.
    Arrow,
    // For Guns::AddGrenades.
    LauncherGrenade,
    Bomblet, // one of several that are fired together; not steered to its target
    Charge,
};

// Each template is made at the first call. An unknown id throws.
namespace Rounds {

Engine::Object& TemplateOf(Round id);
Engine::Object& GrenadeOf(Game::WeaponNames id); // a hand grenade in the air
Engine::Object& RocketMarker();                  // has a RocketDirectionalTarget; not pooled

void AddPools(Framework::CacheGroup& group);

} // namespace Rounds

} // namespace Olvex::Content

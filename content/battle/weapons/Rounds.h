// The templates of the battle's own bullets. Tracers, blasts and trails are the arsenal's.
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
    BigRocket, // the missile carrier's
    TankShell,
    // For Guns::AddArrows.
    Arrow,
    // For Guns::AddGrenades.
    LauncherGrenade,
    Bomblet, // one of several: nobody steers it
    Charge,
};

// Each is made when it is first asked for. An unknown id is an error.
namespace Rounds {

Engine::Object& TemplateOf(Round id);
Engine::Object& GrenadeOf(Game::WeaponNames id); // a hand grenade in flight
Engine::Object& RocketMarker();                  // with a RocketDirectionalTarget; it is not pooled

void AddPools(Framework::CacheGroup& group);

} // namespace Rounds

} // namespace Olvex::Content

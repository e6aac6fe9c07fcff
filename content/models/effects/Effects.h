// Fire, smoke, dust and weather. An effect is an object with one or more particle systems, which play by
// themselves and begin anew whenever it is switched on. Lines.h and Markers.h have the effects of other kinds.
#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/Object.h"

namespace Olvex::Content {

enum class Effect {
    // At a muzzle, along z.
    MuzzleFlash,
    RapidFlash, // flickers for as long as it is on
    CannonFlash,
    LaunchSmoke,
    Flame, // some 7 m long, while its systems are `emitting`
    JetFlame,

    // One system that waits for Emit(1). Shells fly to the right; the bolt stands on the object's place.
    Shells,
    ShotgunShells,
    Lightning,

    // Behind what moves.
    RocketTrail,
    GrenadeTrail,
    WheelDust,

    // Upright, however their parent is turned.
    SmallBlast, // some 2 m in radius
    LargeBlast, // some 4 m
    Debris,
    Fire,
    Smoke,
    Dust, // of a landing
    CrateBurst,
    Celebration, // round a model of the menus
    Rain,        // one system; falls on 30 by 30 m from 12 m above the object's place
    Snow,        // one system; flies downwards, from about the object's place

    // Where a shot lands: z points away from the surface.
    HitGround,
    HitStone,
    HitWood,
    HitMetal,
    HitBody,
    HitBlood,
    BeamSparks, // for as long as it is on
};

namespace Effects {

// A child of the parent, named as the effect. `size` scales all its measures. An unknown id is an error.
Engine::Object& Add(Engine::Object& parent, Effect id, float size = 1);

// Seconds until nothing of it is left: from its beginning or, where it goes on for ever, from its last particle.
float Duration(Effect id);

std::vector<Effect> Ids();
std::string_view NameOf(Effect id);

} // namespace Effects

} // namespace Olvex::Content

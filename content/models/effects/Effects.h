// Fire, smoke, dust and weather. An effect is an object with one or more particle systems. They start by themselves
// whenever the object is activated. Lines.h and Markers.h have other kinds of effects.
#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/Object.h"

namespace Olvex::Content {

enum class Effect {
    // Effects at a muzzle; they point along z.
    MuzzleFlash,
    RapidFlash, // flickers as long as it is active
    CannonFlash,
    LaunchSmoke,
    Flame, // about 7 m long; burns while its systems are `emitting`
    JetFlame,

    // Effects with one system that only plays when Emit(1) is called. Shells fly to the right. Lightning strikes at
    // the height of the object, up to 60 m to its left or right.
    Shells,
    ShotgunShells,
    Lightning,

    // Trails of moving things.
    RocketTrail,
    GrenadeTrail,
    WheelDust,

    // Effects that always point upwards, even if their parent is turned.
    SmallBlast, // about 2 m in radius
    LargeBlast, // about 4 m in radius
    Debris,
    Fire,
    Smoke,
    Dust, // when something lands
    CrateBurst,
    Celebration, // around a model in the menus
    Rain,        // one system; falls from 12 m above the object on 30 by 30 m
    Snow,        // one system; falls from about the height of the object

    // Where a shot hits something: z points away from the surface.
    HitGround,
    HitStone,
    HitWood,
    HitMetal,
    HitBody,
    HitBlood,
    BeamSparks, // as long as it is active
};

namespace Effects {

// Adds a child with the effect's name. `size` scales everything. Throws for an unknown id.
Engine::Object& Add(Engine::Object& parent, Effect id, float size = 1);

// Seconds until the last particle is gone: counted from the start of the effect, or, if it is endless, from its end.
float Duration(Effect id);

std::vector<Effect> Ids();
std::string_view NameOf(Effect id);

} // namespace Effects

} // namespace Olvex::Content

/*
 * Builds effects from a table of recipes. A recipe pairs an id with a name, a bearing and a
 * function that lists the layers of the effect. Add makes one child object, fixes its bearing and
 * gives it one particle system for each layer, while Duration reads the same lists to tell how
 * long the particles last. Size scales lengths and speeds but no times, counts or angles, so
 * Duration holds whatever size was given to Add. The layer functions keep no state and build their
 * list afresh at each call.
 */
#include "content/models/effects/Effects.h"

#include "content/models/Paint.h"
#include "content/models/Rows.h"
#include "content/models/effects/Bits.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Spread = ParticleSystem::Spread;

// How the size of a particle changes during its life.
enum Growth { Keeps, Shrinks, Pops, Swells, Billows, Spreads };

// One particle system of an effect. An effect has several layers.
struct Layer {
    Bit bit;
    int count = 0;      // particles that appear at once, after the delay
    // Holds back only `count`; `rate` and `perMetre` are passed on without it.
    float delay = 0;    // seconds
    float rate = 0;     // particles a second, without end
    float perMetre = 0; // particles for each metre that the object moves
    Spread life = 1;
    Spread size = 1;
    // A layer that names no growth shrinks to nothing: the star of HitBody does, while the star of
    // HitMetal asks for Keeps.
    Growth growth = Shrinks;
    Spread speed = 0;
    float angle = 0; // particles fly up to so many degrees away from the z axis
    float drag = 0;
    float gravity = 0;
    Spread spin = 0;
    Vector3 offset = {};
    Vector3 area = {};
    Vector3 drift = {};
    bool inWorld = false;
    bool flat = false;          // particles fly outwards, close to the ground
    Color color = Color::White; // only used by Halo
};

// Forward follows the parent. The other two get a Plumb, which holds z straight up or straight
// down however the parent turns.
enum Bearing { Forward, Upright, Downward };

// The layers come from a function because a vector that owns memory can't be stored in a constexpr
// table.
struct Recipe {
    Effect id;
    const char* name;
    Bearing bearing;
    std::vector<Layer> (*layers)();
};
using Layers = std::vector<Layer>;

// Both ranges are centred on zero, so particles of the same layer turn either way.
constexpr Spread Tumble{-500, 500}, Roll{-50, 50};
constexpr Color Glare = Paint(0xff7c18);

// clang-format off
Layers Flash(int count, float rate) {
    // With rate 0 the three layers appear once. With a rate they loop, and new stars and spikes
    // come with another random size and rotation, which gives the flicker.
    return {
        {.bit = Bit::Star, .count = count, .rate = rate, .life = .055f, .size = {.36f, .5f}, .growth = Keeps,
         .offset = {0, 0, .08f}},
        {.bit = Bit::Spike, .count = count, .rate = rate, .life = .055f, .size = {.45f, .7f}, .growth = Keeps},
        {.bit = Bit::Halo, .count = count, .rate = rate, .life = .08f, .size = 1.2f, .growth = Keeps, .color = Glare},
    };
}
Layers MuzzleFlash() { return Flash(1, 0); }
// 22 a second is one flash every 0.045 s, a little less than the 0.055 s that a star lives, so the
// next appears before the last is gone.
Layers RapidFlash() { return Flash(1, 22); }

// The steam waits 0.08 s, until the star (0.09 s) and the spike (0.1 s) are nearly over, so that
// it doesn't cover them. It also sets the duration: 0.08 + 0.9 = 0.98 s.
Layers CannonFlash() {
    return {
        {.bit = Bit::Star, .count = 1, .life = .09f, .size = 1.7f, .growth = Keeps, .offset = {0, 0, .3f}},
        {.bit = Bit::Spike, .count = 1, .life = .1f, .size = 2.4f, .growth = Keeps},
        {.bit = Bit::Halo, .count = 1, .life = .2f, .size = 4, .growth = Keeps, .color = Glare},
        {.bit = Bit::Fireball, .count = 7, .life = {.18f, .3f}, .size = {.5f, .9f}, .growth = Pops, .speed = {4, 16},
         .angle = 16, .drag = 9},
        {.bit = Bit::Steam, .count = 12, .delay = .08f, .life = {.5f, .9f}, .size = {.7f, 1.3f}, .growth = Billows,
         .speed = {2, 8}, .angle = 55, .drag = 5, .gravity = -.2f, .offset = {0, 0, .3f}},
    };
}

Layers LaunchSmoke() {
    return {
        {.bit = Bit::Steam, .count = 10, .life = {.35f, .7f}, .size = {.4f, .75f}, .growth = Billows, .speed = {1, 5},
         .angle = 45, .drag = 5, .gravity = -.15f},
        {.bit = Bit::Star, .count = 1, .life = .08f, .size = .8f, .growth = Keeps},
        {.bit = Bit::Spark, .count = 6, .life = {.15f, .3f}, .size = .25f, .speed = {4, 8}, .angle = 30, .drag = 3},
    };
}

// Speed, life and drag together set the reach of the flame. Without drag the fireballs would get
// between 13 * 0.5 = 6.5 m and 17 * 0.7 = 11.9 m far, so a change to one of the three changes the
// length that Effects.h promises.
Layers Flame() {
    return {
        {.bit = Bit::Fireball, .rate = 90, .life = {.5f, .7f}, .size = {.6f, 1.05f}, .growth = Swells,
         .speed = {13, 17}, .angle = 4, .drag = 1.4f, .gravity = -.22f, .spin = Roll, .inWorld = true},
        {.bit = Bit::Spark, .rate = 90, .life = {.14f, .2f}, .size = {1.2f, 2}, .growth = Billows, .speed = {10, 15},
         .angle = 3, .offset = {0, 0, .35f}},
        {.bit = Bit::Spark, .rate = 20, .life = {.3f, .6f}, .size = .22f, .speed = {10, 16}, .angle = 11, .drag = 1,
         .gravity = .3f, .inWorld = true},
    };
}

Layers JetFlame() {
    return {
        {.bit = Bit::Fireball, .rate = 60, .life = {.14f, .2f}, .size = {.17f, .22f}, .speed = {2.5f, 4}, .angle = 4},
        {.bit = Bit::Halo, .rate = 15, .life = .13f, .size = .8f, .growth = Keeps, .offset = {0, 0, .1f},
         .color = Glare},
    };
}

// Names no count, rate or perMetre, so nothing appears until someone calls Emit. The random speed
// of at most 0.6 goes in all directions and only varies the path; the drift carries the casing,
// and its positive x is what sends it to the right.
Layers Ejected(Bit bit) {
    return {{.bit = bit, .life = .75f, .size = 1.2f, .growth = Keeps, .speed = {.1f, .6f}, .angle = 180, .gravity = 1,
             .spin = {600, 1200}, .drift = {1.8f, 1.7f, -.3f}, .inWorld = true}};
}
Layers Shells() { return Ejected(Bit::Casing); }
Layers ShotgunShells() { return Ejected(Bit::ShotgunCasing); }

// Also waits for Emit. The area is 120 wide around the object, which gives the 60 m to either
// side. Keep this to a single layer, as callers count on one system.
Layers Lightning() { return {{.bit = Bit::Bolt, .life = .3f, .size = 70, .growth = Keeps, .area = {120, 0, 0}}}; }

// The flame has a negative speed, so it shoots out backwards against z. The steam starts 0.3 m
// behind the object and depends on the distance flown: 5 for each metre is one puff every 20 cm,
// however fast the rocket is.
Layers RocketTrail() {
    return {
        {.bit = Bit::Steam, .perMetre = 5, .life = {.6f, .75f}, .size = {.5f, .75f}, .growth = Billows,
         .speed = {.1f, .4f}, .angle = 180, .gravity = -.06f, .offset = {0, 0, -.3f}, .inWorld = true},
        {.bit = Bit::Fireball, .count = 1, .rate = 70, .life = .12f, .size = {.22f, .3f}, .speed = {-7, -4},
         .angle = 3},
        {.bit = Bit::Halo, .count = 1, .rate = 20, .life = .1f, .size = 1.1f, .growth = Keeps, .color = Glare},
    };
}

Layers GrenadeTrail() {
    return {{.bit = Bit::Steam, .perMetre = 7, .life = {.3f, .45f}, .size = {.24f, .3f}, .growth = Billows,
             .speed = .1f, .angle = 180, .inWorld = true}};
}

// The area is wide only along x, so the dust rises across the width of the wheel and not from a
// single point.
Layers WheelDust() {
    return {{.bit = Bit::Sand, .perMetre = 3, .life = {.5f, .9f}, .size = {.6f, 1}, .growth = Billows,
             .speed = {.2f, .7f}, .angle = 180, .gravity = -.06f, .area = {.3f, 0, 0}, .inWorld = true}};
}

// Runs in stages: a star for 0.06 s, then the fireballs, then soot from 0.24 s on, shortly before
// the first fireballs end at 0.28 s. The soot lasts longest, until 0.24 + 1.15 = 1.39 s. The sand
// is flat and runs along the ground below the rest.
Layers SmallBlast() {
    return {
        {.bit = Bit::Fireball, .count = 18, .life = {.28f, .6f}, .size = {.7f, 1.4f}, .growth = Pops, .speed = {3, 12},
         .angle = 85, .drag = 7, .gravity = -.7f, .spin = Roll, .offset = {0, 0, .35f}},
        {.bit = Bit::Star, .count = 1, .life = .06f, .size = 3, .growth = Keeps, .offset = {0, 0, .5f}},
        {.bit = Bit::Halo, .count = 1, .life = .35f, .size = 6, .growth = Keeps, .offset = {0, 0, .8f}, .color = Glare},
        {.bit = Bit::Shockwave, .count = 1, .life = .3f, .size = 5, .growth = Spreads, .offset = {0, 0, .06f}},
        {.bit = Bit::Spark, .count = 14, .life = {.3f, .6f}, .size = {.4f, .7f}, .speed = {8, 16}, .angle = 75,
         .drag = 2.5f, .gravity = .8f},
        {.bit = Bit::Clod, .count = 8, .life = {.7f, 1.1f}, .size = {.12f, .24f}, .growth = Keeps, .speed = {4, 8},
         .angle = 50, .gravity = 1.5f, .spin = Tumble},
        {.bit = Bit::Soot, .count = 8, .delay = .24f, .life = {.7f, 1.15f}, .size = {.8f, 1.35f}, .growth = Pops,
         .speed = {1, 4.5f}, .angle = 60, .drag = 3, .gravity = -.45f, .spin = Roll, .offset = {0, 0, .8f}},
        {.bit = Bit::Sand, .count = 10, .life = {.45f, .75f}, .size = {.8f, 1.3f}, .growth = Billows, .speed = {7, 10},
         .drag = 5, .offset = {0, 0, .12f}, .flat = true},
    };
}

// Built like SmallBlast, with a second burst of fireballs after 0.1 s. Its narrow angle of 22 and
// its start 1 m up make a column above the wide first burst. The area of the soot is 2.6 tall to
// fill the height of that column, and it waits 0.42 s so as not to hide the fire.
Layers LargeBlast() {
    return {
        {.bit = Bit::Fireball, .count = 24, .life = {.4f, .8f}, .size = {1.2f, 2.3f}, .growth = Pops, .speed = {5, 18},
         .angle = 88, .drag = 6, .gravity = -.7f, .spin = Roll, .offset = {0, 0, .6f}},
        {.bit = Bit::Fireball, .count = 12, .delay = .1f, .life = {.5f, .9f}, .size = {1.1f, 2.1f}, .growth = Pops,
         .speed = {7, 16}, .angle = 22, .drag = 4, .gravity = -.4f, .spin = Roll, .offset = {0, 0, 1}},
        {.bit = Bit::Star, .count = 1, .life = .09f, .size = 6.5f, .growth = Keeps, .offset = {0, 0, 1}},
        {.bit = Bit::Halo, .count = 1, .life = .5f, .size = 11, .growth = Keeps, .offset = {0, 0, 1.6f},
         .color = Glare},
        {.bit = Bit::Shockwave, .count = 1, .life = .4f, .size = 10, .growth = Spreads, .offset = {0, 0, .06f}},
        {.bit = Bit::Spark, .count = 24, .life = {.5f, 1}, .size = {.6f, 1}, .speed = {10, 22}, .angle = 70, .drag = 2,
         .gravity = .9f},
        {.bit = Bit::Scrap, .count = 10, .life = {1, 1.5f}, .size = {.25f, .5f}, .growth = Keeps, .speed = {6, 11},
         .angle = 50, .gravity = 1.4f, .spin = Tumble},
        {.bit = Bit::Soot, .count = 14, .delay = .42f, .life = {1.1f, 1.8f}, .size = {1.4f, 2.4f}, .growth = Pops,
         .speed = {1.5f, 6}, .angle = 70, .drag = 2.5f, .gravity = -.45f, .spin = Roll, .offset = {0, 0, 2.2f},
         .area = {1, 1, 2.6f}},
        {.bit = Bit::Sand, .count = 16, .life = {.6f, 1}, .size = {1.4f, 2.2f}, .growth = Billows, .speed = {11, 15},
         .drag = 4, .offset = {0, 0, .2f}, .flat = true},
    };
}

Layers Debris() {
    return {
        {.bit = Bit::Scrap, .count = 14, .life = {1.1f, 1.6f}, .size = {.2f, .55f}, .growth = Keeps, .speed = {4, 9},
         .angle = 55, .gravity = 1.3f, .spin = Tumble, .area = {1, 1, .5f}},
        {.bit = Bit::Spark, .count = 12, .life = {.5f, 1}, .size = {.3f, .5f}, .speed = {4, 9}, .angle = 65,
         .gravity = 1},
    };
}

// All four layers have a rate and no count, so the fire burns without end and grows from nothing
// at the start. The soot begins 1.3 m up, above the tongues, and drifts towards negative x like
// Smoke and Rain. Plumb fixes the whole rotation and not just z, so this wind blows the same way
// for all of them.
Layers Fire() {
    return {
        {.bit = Bit::Tongue, .rate = 34, .life = {.4f, .8f}, .size = {.4f, .75f}, .growth = Pops, .speed = {.5f, 1},
         .angle = 14, .gravity = -.3f, .offset = {0, 0, .1f}, .area = {.7f, .7f, 0}},
        {.bit = Bit::Halo, .rate = 6, .life = .5f, .size = 2.4f, .growth = Pops, .offset = {0, 0, .5f},
         .color = Glare.withAlpha(.6f)},
        {.bit = Bit::Spark, .rate = 6, .life = {.7f, 1.2f}, .size = .14f, .speed = {1.5f, 2.5f}, .angle = 25,
         .area = {.5f, .5f, 0}},
        {.bit = Bit::Soot, .rate = 5, .life = {1.3f, 1.8f}, .size = {.5f, .8f}, .growth = Swells, .speed = {1, 1.4f},
         .angle = 12, .spin = Roll, .offset = {0, 0, 1.3f}, .drift = {-.2f, 0, 0}},
    };
}

// A long life makes a tall column from few particles: 7 a second for at most 3.9 s are about 27 at
// a time.
Layers Smoke() {
    return {{.bit = Bit::Soot, .rate = 7, .life = {3.2f, 3.9f}, .size = {1.5f, 2.2f}, .growth = Swells,
             .speed = {1.5f, 1.8f}, .angle = 8, .spin = Roll, .area = {.3f, .3f, 0}, .drift = {-.35f, 0, 0}}};
}

Layers Dust() {
    return {
        {.bit = Bit::Sand, .count = 18, .life = {.6f, 1.1f}, .size = {.9f, 1.6f}, .growth = Billows, .speed = {6, 10},
         .drag = 4, .gravity = -.12f, .offset = {0, 0, .15f}, .flat = true},
        {.bit = Bit::Shockwave, .count = 1, .life = .35f, .size = 6, .growth = Spreads, .offset = {0, 0, .06f}},
        {.bit = Bit::Clod, .count = 8, .life = {.5f, .8f}, .size = {.08f, .18f}, .growth = Keeps, .speed = {3, 6},
         .angle = 60, .gravity = 1.4f, .spin = Tumble, .area = {1, 1, 0}},
    };
}

// The confetti has strong drag and weak gravity, so it bursts out fast, stops soon and then sinks
// slowly.
Layers Celebration() {
    return {
        {.bit = Bit::Confetti, .count = 36, .life = {.8f, 1.3f}, .size = {.08f, .14f}, .speed = {4, 9}, .angle = 40,
         .drag = 3.5f, .gravity = .25f, .spin = Tumble},
        {.bit = Bit::Star, .count = 12, .life = {.4f, .8f}, .size = {.14f, .3f}, .speed = {2, 6}, .angle = 35, .drag = 3},
        {.bit = Bit::Halo, .count = 1, .life = .5f, .size = 3, .growth = Keeps, .offset = {0, 0, .9f},
         .color = Paint(0xffd84a)},
    };
}

Layers CrateBurst() {
    return {
        {.bit = Bit::Splinter, .count = 12, .life = {.7f, 1}, .size = {.2f, .36f}, .growth = Keeps, .speed = {3, 7},
         .angle = 60, .gravity = 1.3f, .spin = Tumble},
        {.bit = Bit::Confetti, .count = 22, .life = {.7f, 1.3f}, .size = {.16f, .28f}, .speed = {5, 11}, .angle = 50,
         .drag = 3.5f, .gravity = .4f, .spin = Tumble},
        {.bit = Bit::Star, .count = 1, .life = .12f, .size = 2.2f, .growth = Pops, .offset = {0, 0, .4f}},
        {.bit = Bit::Steam, .count = 9, .life = {.35f, .6f}, .size = {.4f, .7f}, .growth = Billows, .speed = {3, 6},
         .angle = 90, .drag = 6},
        {.bit = Bit::Halo, .count = 1, .life = .4f, .size = 4, .growth = Keeps, .offset = {0, 0, .5f},
         .color = Paint(0xffd84a)},
    };
}

// The effect is upright, so the negative speed makes the drops fall. Height, speed and life belong
// together: the slowest drop covers 16 * 0.75 = 12 m and just reaches the level of the object.
// Change one of them alone and drops end in the air or fall far below. About 900 * 0.75 = 675
// drops exist at a time.
Layers Rain() {
    return {{.bit = Bit::Streak, .rate = 900, .life = .75f, .size = {.7f, 1.2f}, .growth = Keeps, .speed = {-19, -16},
             .offset = {0, 0, 12}, .area = {30, 30, 0}, .drift = {-2.5f, 0, 0}, .inWorld = true}};
}

// This effect points downwards, so here a positive speed falls, 1 m/s for 10 s. The 40 flakes of
// the start spread over an area 10 deep, so the air isn't empty at first; the rate then builds up
// to 10 * 10 = 100.
Layers Snow() {
    return {{.bit = Bit::Flurry, .count = 40, .rate = 10, .life = 10, .size = {2.2f, 3}, .growth = Keeps, .speed = 1,
             .spin = {-12, 12}, .area = {30, 26, 10}, .inWorld = true}};
}

// Shared by the hits on ground, stone and wood, which differ only in the two bits. The puff is
// braked by drag and stays near the surface, while the chips have gravity and fall off it.
Layers Hit(Bit puff, Bit chips) {
    return {
        {.bit = puff, .count = 5, .life = {.25f, .45f}, .size = {.28f, .5f}, .growth = Billows, .speed = {1, 5},
         .angle = 22, .drag = 7},
        {.bit = chips, .count = 5, .life = {.3f, .5f}, .size = {.05f, .1f}, .growth = Keeps, .speed = {2, 4.5f},
         .angle = 45, .gravity = 1.2f, .spin = Tumble},
    };
}
Layers HitGround() { return Hit(Bit::Sand, Bit::Clod); }
Layers HitStone() { return Hit(Bit::Steam, Bit::Chip); }
Layers HitWood() { return Hit(Bit::Sand, Bit::Splinter); }

Layers HitMetal() {
    return {
        {.bit = Bit::Spark, .count = 9, .life = {.15f, .35f}, .size = {.2f, .36f}, .speed = {3, 8}, .angle = 65,
         .drag = 2, .gravity = 1},
        {.bit = Bit::Star, .count = 1, .life = .07f, .size = .42f, .growth = Keeps, .offset = {0, 0, .08f}},
    };
}

Layers HitBody() {
    return {
        {.bit = Bit::Star, .count = 1, .life = .1f, .size = .5f, .offset = {0, 0, .12f}},
        {.bit = Bit::Steam, .count = 5, .life = {.18f, .3f}, .size = {.18f, .3f}, .growth = Billows, .speed = {1.5f, 4},
         .angle = 70, .drag = 8},
    };
}

// The same star as in HitBody, so both kinds of hit read alike; only the second layer differs.
Layers HitBlood() {
    return {
        {.bit = Bit::Star, .count = 1, .life = .1f, .size = .5f, .offset = {0, 0, .12f}},
        {.bit = Bit::Blood, .count = 7, .life = {.18f, .3f}, .size = {.1f, .2f}, .growth = Billows, .speed = {1.5f, 4},
         .angle = 60, .drag = 8},
    };
}

// The counts show something at once on contact, and the rates carry on from there. Halos come
// every 0.04 s and live 0.1 s, so two or three overlap and the light doesn't go out in between.
Layers BeamSparks() {
    return {
        {.bit = Bit::Arc, .count = 4, .rate = 50, .life = {.12f, .3f}, .size = {.2f, .4f}, .speed = {2, 6}, .angle = 80,
         .gravity = .6f},
        {.bit = Bit::Halo, .count = 1, .rate = 25, .life = .1f, .size = {.7f, 1.2f}, .growth = Keeps,
         .offset = {0, 0, .1f}, .color = Paint(0x4ff0dc)},
    };
}

// The only list of effects: Add, Duration, Ids and NameOf all look here, so a new value of Effect
// needs a row before it can be used. The bearing must agree with the group in Effects.h. Hits, for
// example, stay Forward because their z has to point away from the surface.
constexpr Recipe Recipes[] = {
    {Effect::MuzzleFlash,   "MuzzleFlash",   Forward, MuzzleFlash},
    {Effect::RapidFlash,    "RapidFlash",    Forward, RapidFlash},
    {Effect::CannonFlash,   "CannonFlash",   Forward, CannonFlash},
    {Effect::LaunchSmoke,   "LaunchSmoke",   Forward, LaunchSmoke},
    {Effect::Flame,         "Flame",         Forward, Flame},
    {Effect::JetFlame,      "JetFlame",      Forward, JetFlame},
    {Effect::Shells,        "Shells",        Forward, Shells},
    {Effect::ShotgunShells, "ShotgunShells", Forward, ShotgunShells},
    {Effect::Lightning,     "Lightning",     Forward, Lightning},
    {Effect::RocketTrail,   "RocketTrail",   Forward, RocketTrail},
    {Effect::GrenadeTrail,  "GrenadeTrail",  Forward, GrenadeTrail},
    {Effect::WheelDust,     "WheelDust",     Forward, WheelDust},
    {Effect::SmallBlast,    "SmallBlast",    Upright, SmallBlast},
    {Effect::LargeBlast,    "LargeBlast",    Upright, LargeBlast},
    {Effect::Debris,        "Debris",        Upright, Debris},
    {Effect::Fire,          "Fire",          Upright, Fire},
    {Effect::Smoke,         "Smoke",         Upright, Smoke},
    {Effect::Dust,          "Dust",          Upright, Dust},
    {Effect::CrateBurst,    "CrateBurst",    Upright, CrateBurst},
    {Effect::Celebration,   "Celebration",   Upright, Celebration},
    {Effect::Rain,          "Rain",          Upright, Rain},
    {Effect::Snow,          "Snow",          Downward, Snow},
    {Effect::HitGround,     "HitGround",     Forward, HitGround},
    {Effect::HitStone,      "HitStone",      Forward, HitStone},
    {Effect::HitWood,       "HitWood",       Forward, HitWood},
    {Effect::HitMetal,      "HitMetal",      Forward, HitMetal},
    {Effect::HitBody,       "HitBody",       Forward, HitBody},
    {Effect::HitBlood,      "HitBlood",      Forward, HitBlood},
    {Effect::BeamSparks,    "BeamSparks",    Forward, BeamSparks},
};
// clang-format on

// Keeps the z axis of its object vertical.
class Plumb : public Component {
public:
    // Turn about the x axis: -90 points z up, 90 points it down.
    float pitch = -90;

    // Sets the rotation at once, so that the first particles don't fly along the parent's
    // direction.
    void Enabled() override { FrameStep(); }
    // Repeated at each step because a turning parent would carry the effect with it.
    void FrameStep() override { place().setEulerAngles({pitch, 0, 0}); }
};

// Gives size as a share of the full size over the share of life that has passed. The keys hold
// time, size and slopes. Pops starts at 0.35, is full at 22% of its life and is gone at the end.
// Billows and Spreads finish at full size, so they don't vanish by shrinking.
Curve CurveOf(Growth growth) {
    switch (growth) {
        case Keeps:
            return {};
        case Shrinks:
            return {{0, 1}, {1, 0, -2, -2}};
        case Pops:
            return {{0, .35f, 6, 6}, {.22f, 1}, {.55f, .9f, -.7f, -.7f}, {1, 0, -3.4f, -3.4f}};
        case Swells:
            return {{0, .22f, 1.4f, 1.4f}, {.75f, 1}, {1, 0, -8, -8}};
        case Billows:
            return {{0, .3f, 3, 3}, {.3f, .78f, .6f, .6f}, {1, 1, .1f, .1f}};
        case Spreads:
            return {{0, .15f, 2.2f, 2.2f}, {1, 1, .2f, .2f}};
    }
    // Reached only by a value outside the enum.
    return {};
}

void SetEmission(ParticleSystem& system, const Layer& layer, float scale) {
    system.rate = layer.rate;
    // A larger effect has larger puffs, so it needs fewer for the same density: at size 2 the 5
    // puffs a metre of RocketTrail become 2.5. The size must be above zero.
    system.perMetre = layer.perMetre / scale;
    // Only a layer with a count and no rate plays once, such as the 18 fireballs of SmallBlast.
    // Trails and shells have no count, so they loop and stay ready for movement or Emit.
    system.loops = layer.count == 0 || layer.rate > 0;
    // The little extra keeps a delayed burst inside the duration: the soot of LargeBlast bursts at
    // 0.42 s of 0.47 s.
    system.duration = layer.delay + 0.05f;
    if (layer.delay > 0) {
        system.bursts = {{layer.delay, layer.count}};
    } else {
        system.opening = layer.count;
    }
}

void SetMotion(ParticleSystem& system, const Layer& layer, float scale) {
    system.origin = layer.offset * scale;
    system.area = layer.area * scale;
    system.angle = layer.flat ? 90 : layer.angle;
    // A flat layer ignores its own angle and flies between 86 and 90 degrees from z, which is at
    // most 4 degrees above the ground.
    system.innerAngle = layer.flat ? 86 : 0;
    system.speed = {layer.speed.min * scale, layer.speed.max * scale};
    // With equal limits, all particles of the layer drift alike.
    system.driftMin = system.driftMax = layer.drift * scale;
    system.drag = layer.drag;
    system.gravity = layer.gravity * scale;
    system.inWorld = layer.inWorld;
}

void SetLook(ParticleSystem& system, const Layer& layer, float scale) {
    // Goes first, because Dress also decides how particles turn; the settings below then have the
    // last word.
    Dress(system, layer.bit);
    // Flames, bolts and puffs have an upper and a lower end, so they lean by 12 degrees at most.
    // The others start anywhere within three full turns, which favours no angle.
    const bool standsUp = std::ranges::count(std::array{Bit::Tongue, Bit::Bolt, Bit::Steam, Bit::Sand}, layer.bit) > 0;
    system.lifeTime = layer.life;
    system.size = {layer.size.min * scale, layer.size.max * scale};
    system.sizeOverLife = CurveOf(layer.growth);
    system.rotation = standsUp ? Spread(-12, 12) : Spread(0, 1080);
    system.spin = layer.spin;
    if (layer.bit == Bit::Soot) system.largestShare = 0.2f;    // soot is opaque, and would hide the view up close
    if (layer.bit == Bit::Streak) system.largestShare = 0.35f; // else a drop before the camera would be a broad band
    system.color = layer.color;
    // A halo mostly keeps its size, so it has to fade or its light would go out with a jump.
    if (layer.bit == Bit::Halo) system.colorOverLife.alphas = {{0, 1}, {1, 0}};
}

} // namespace

Object& Effects::Add(Object& parent, Effect id, float size) {
    // Looked up before the child is made, so an unknown id leaves the parent unchanged.
    const Recipe& recipe = NeedRow(Recipes, id, "effect");
    Object& effect = parent.MakeChild(recipe.name);
    if (recipe.bearing != Forward) effect.Add<Plumb>().pitch = recipe.bearing == Upright ? -90 : 90;
    for (const Layer& layer : recipe.layers()) {
        // The lambda refers to local variables and must not be kept beyond this call.
        effect.Add<ParticleSystem>([&](ParticleSystem& system) {
            SetEmission(system, layer, size);
            SetMotion(system, layer, size);
            SetLook(system, layer, size);
        });
    }
    return effect;
}

// Takes the layer that ends last, with the longest life it may draw. For LargeBlast that is the
// soot, 0.42 + 1.8 = 2.22 s. In an endless effect a particle born at the very end still lives its
// full life, so the same sum counts from there.
float Effects::Duration(Effect id) {
    float longest = 0;
    for (const Layer& layer : NeedRow(Recipes, id, "effect").layers()) {
        longest = std::max(longest, layer.delay + layer.life.max);
    }
    return longest;
}

std::vector<Effect> Effects::Ids() { return IdsOf(Recipes); }

// The view points to a string literal in the table, so it stays valid.
std::string_view Effects::NameOf(Effect id) { return NeedRow(Recipes, id, "effect").name; }

} // namespace Olvex::Content

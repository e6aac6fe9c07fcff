// What the particles of effects look like.
#pragma once

#include "engine/picture/renderers/ParticleSystem.h"

namespace Olvex::Content {

enum class Bit {
    // Lumps that change their colour as they age.
    Fireball,
    Tongue, // of a fire
    Soot,
    Steam,
    Sand,
    Blood,
    // What faces the camera, or lies along its flight.
    Star,
    Spike,
    Spark,
    Arc,
    Halo, // a soft light in the system's colour
    Shockwave,
    Streak,
    Flurry, // several flakes of snow
    Bolt,
    // What tumbles.
    Clod,
    Chip,
    Splinter,
    Scrap,
    Confetti,
    Casing,
    ShotgunCasing,
};

// Gives the system the bit's shapes, material and way of turning.
void Dress(Engine::ParticleSystem& system, Bit bit);

} // namespace Olvex::Content

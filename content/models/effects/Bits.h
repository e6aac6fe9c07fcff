// The shapes that the particles of effects have.
#pragma once

#include "engine/picture/renderers/ParticleSystem.h"

namespace Olvex::Content {

enum class Bit {
    // Lumps and clouds that change their colour as they age.
    Fireball,
    Tongue, // a flame
    Soot,
    Steam,
    Sand,
    Blood,
    // Flashes, sparks, streaks and rings. They face the camera, or point along their flight or along the object's z.
    Star,
    Spike,
    Spark,
    Arc,
    Halo, // a soft light in the particle system's colour
    Shockwave,
    Streak,
    Flurry, // several flakes of snow
    Bolt,
    // Solid shapes that tumble.
    Clod,
    Chip,
    Splinter,
    Scrap,
    Confetti,
    Casing,
    ShotgunCasing,
};

// Sets the shapes and the material of a particle system, and how its particles turn.
void Dress(Engine::ParticleSystem& system, Bit bit);

} // namespace Olvex::Content

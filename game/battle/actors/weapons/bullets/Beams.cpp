/*
 * Lays out a visible beam once, at the start of the shot, from the range that the bullet has by
 * then. LineBullet places two points in its own space, while ElectricBullet gives its wave an end
 * in the world and also works out whether the beam was stopped on its way. Later frames change
 * nothing here.
 */
#include "game/battle/actors/weapons/bullets/Beams.h"

#include "engine/objects/Object.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/time/Random.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/presentation/effects/beams/WaveBeam.h"
#include "game/battle/actors/Sides.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

// Metres from the muzzle at which a line begins. The player's own would fill his view if it began nearer.
constexpr float PlayerGap = 2.1f;
constexpr float MuzzleGap = 0.1f;

constexpr float SparkGap = 0.2f; // metres between the sparks and what was struck

} // namespace

// ---- A line ----

void LineBullet::GetReferences() {
    StraightLineBullet::GetReferences();
    line_ = Find<LineRenderer>();
}

void LineBullet::StartJourney() {
    // Without speed the object stays at the muzzle, and with it the line, whose points are
    // relative to it.
    speed = 0;
    const Vector3 end = Vector3::Forward * range;
    line_->setPoint(0, Vector3::Forward * (shooter() && IsTaggedPlayer(shooter()->object()) ? PlayerGap : MuzzleGap));
    line_->setPoint(1, end);
    if (particle) Framework::CacheManager::Spawn(particle.get(), place().PointToWorld(end), Quaternion::Identity);
    StraightLineBullet::StartJourney();
}

// ---- A wave ----

void ElectricBullet::GetReferences() {
    StraightLineBullet::GetReferences();
    waveBeam_ = object().FindBelow<Framework::Effects::WaveBeam>(true);
}

void ElectricBullet::StartJourney() {
    StraightLineBullet::StartJourney();
    if (!waveBeam_) return;
    const Vector3 from = place().position();
    // A range clearly shorter than the projectile's means that a hit has cut it. Against a full
    // range of 50, a beam of 30 counts as stopped and one of 49.9 does not. Without a shooter
    // there is nothing to compare, and it counts as not stopped.
    const bool isStopped = shooter() && shooter()->selectedProjectile().range > range + SparkGap;
    if (particle) {
        particle->place().setPosition(from + direction * (range - SparkGap));
        particle->setActive(isStopped);
    }
    waveBeam_->lockEnd = isStopped;
    waveBeam_->SetHitPoint(from + direction * range);

    const Random::ForShow chance;
    waveBeam_->amplitude = amplitude.Random();
    waveBeam_->speed = waveSpeed.Random();
    waveBeam_->place().setLocalEulerAngles({0, 0, static_cast<float>(Random::Range(0, 360))});
}

} // namespace Olvex::Game

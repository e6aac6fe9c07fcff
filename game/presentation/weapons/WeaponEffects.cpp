/*
 * Animates parts of weapons in response to the weapon's events. The handlers only set a target
 * speed, start a routine or emit a particle; the gradual movement happens in FrameStep or in
 * routines that run over several frames. Subscriptions are made in Created, so the weapon must be
 * assigned or be above the object by then.
 */
#include "game/presentation/weapons/WeaponEffects.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/core/values/Lerp.h"
#include "framework/presentation/audio/UserVolume.h"
#include "framework/presentation/modules/Rotator.h"

namespace Olvex::Game {

using namespace Engine;
using namespace Framework;
using namespace Framework::Weapons;

namespace {

constexpr float BeforeCycle = 0.3f; // seconds from the shot to the slide's movement
constexpr float Stroke = 0.1f;      // seconds for each direction, and for the pause between them

} // namespace

// ---- Barrels ----

void MinigunRotator::Created() {
    rotator_ = Find<Modules::Rotator>();
    weapon->fireStarted.Add(this, &MinigunRotator::HandleFireStarted);
    weapon->fireStoped.Add(this, &MinigunRotator::HandleFireStopped);
}

void MinigunRotator::FrameStep() {
    // speed_ runs between 0 and 1 and is scaled only here. The target tells whether the barrels
    // are speeding up or slowing down, which have different smoothing.
    rotator_->speed = maxSpeed * speed_.Update(speed_.target > 0 ? upSmoothing : lowSmoothing);
}

// ---- A slide ----

void ShotgunGolgendAnim::Created() {
    startPosition = target->place().localPosition();
    if (auto* weapon = object().FindAbove<Weapon>()) weapon->shoot.Add(this, &ShotgunGolgendAnim::HandleShoot);
}

void ShotgunGolgendAnim::Enabled() {
    // A cycle may have been cut off halfway. Without clearing the flag, HandleShoot would ignore
    // every later shot, and the slide would stay where it stopped.
    StopRoutines();
    isCycling_ = false;
    target->place().setLocalPosition(startPosition);
}

void ShotgunGolgendAnim::HandleShoot(Weapon&, const WeaponShootEventArgs&) {
    if (!isCycling_) Start(Cycle());
}

// Counted from the shot, the slide moves back from 0.3 to 0.4 seconds, the shell flies out, and
// the slide returns from 0.5 to 0.6, plus what the frames add. Shots during this time start no
// second cycle.
Routine ShotgunGolgendAnim::Cycle() {
    isCycling_ = true;
    co_await Seconds(BeforeCycle);
    if (clip) PlayOneShot(Find<SoundSource>(), clip, SoundCategory::FX);
    co_await Slide(startPosition, endPosition);
    if (particle) particle->Emit(1);
    co_await Seconds(Stroke);
    co_await Slide(endPosition, startPosition);
    isCycling_ = false;
}

// Takes copies of the positions, because a coroutine doesn't extend the life of what its reference
// parameters refer to.
Routine ShotgunGolgendAnim::Slide(Vector3 from, Vector3 to) {
    Lerp3 way;
    way.Begin(from, to, Stroke);
    while (!way.isOver()) {
        target->place().setLocalPosition(way.value());
        co_await NextFrame();
    }
    // The loop ends without showing the last value, so the slide is put exactly at its end.
    target->place().setLocalPosition(to);
}

// ---- Shells and beams ----

void WeaponPookehController::Created() {
    if (!weapon) weapon = object().FindAbove<Weapon>();
    particle_ = Find<ParticleSystem>();
    weapon->shoot.Add(this, &WeaponPookehController::HandleShoot);
}

void WeaponPookehController::HandleShoot(Weapon&, const WeaponShootEventArgs&) { particle_->Emit(1); }

void FixWeaponBeam::FrameStep() {
    // Without a target the beam keeps its last direction.
    if (!weapon->target) return;
    beam->place().setRotation(Quaternion::LookRotation((*weapon->target - beam->place().position()).normalized()));
}

} // namespace Olvex::Game

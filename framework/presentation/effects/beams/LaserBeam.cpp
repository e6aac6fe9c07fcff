/*
 * Casts a ray forwards in each physics step and passes the result to the beams below the object,
 * which draw it. The beams get their end or length before they are shown, so that they don't
 * appear with an old one. The end effect is active only while the beams are on and something is
 * hit.
 */
#include "framework/presentation/effects/beams/LaserBeam.h"

#include "engine/math/Ray.h"
#include "engine/physics/Physics.h"
#include "framework/core/Utility.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/effects/beams/Beam.h"

namespace Olvex::Framework::Effects {

void LaserBeam::Started() {
    for (Beam* beam : object().FindAllBelow<Beam>()) {
        if (&beam->object() == &object()) continue; // hiding this object would also disable the laser
        beam->place().setLocalPosition(Engine::Vector3::Zero);
        beams_.push_back(beam);
    }
    beamEnable_ = false;
    // Called directly because Enabled may have set the flag to false before the beams were
    // collected; SetBeams would then see no change and leave them visible.
    ShowBeams();
}

void LaserBeam::SetBeams(bool enable) {
    if (std::exchange(beamEnable_, enable) != enable) ShowBeams();
}

void LaserBeam::ShowBeams() {
    Utility::Activate(beams_, beamEnable_);
    ShowEffect();
}

void LaserBeam::ShowEffect() {
    if (!endEffect) return;
    if (isHit_) {
        endEffect->place().setPosition(hitPoint_);
        if (rotateEffect) endEffect->place().setForward(hitNormal_);
    }
    endEffect->setActive(beamEnable_ && isHit_);
}

void LaserBeam::PhysicsStep() {
    if (Global::isGamePaused) return;
    Cast();
    for (const Engine::Ref<Beam>& beam : beams_) {
        if (!beam) continue;
        isHit_ ? beam->SetHitPoint(hitPoint_) : beam->FreeHit();
        beam->length = hitDistance_;
    }
    SetBeams(true);
    // SetBeams acts only on a change, but the hit point can move in each step.
    ShowEffect();
}

void LaserBeam::Cast() {
    maxLength = std::max(maxLength, 0.01f);
    std::optional<Engine::RayHit> hit;
    if (collision) {
        const Engine::Ray ray(place().position(), place().forward());
        hit = Engine::Physics::CastRay(ray, maxLength, layerMask, Engine::Triggers::Ignored);
    }
    isHit_ = hit.has_value();
    hitDistance_ = hit ? hit->distance : maxLength;
    if (!hit) return;
    hitPoint_ = hit->point;
    hitNormal_ = hit->normal;
}

} // namespace Olvex::Framework::Effects

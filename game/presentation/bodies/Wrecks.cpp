/*
 * Takes machines from their death to the pool. The base class hooks the death and the return to
 * the pool, and stays disabled in between lives, so the frame steps run only for a wreck. An
 * aircraft falls until a contact or a low height triggers its explosion, and a short watch then
 * sends it back. A vehicle stays where it is and needs only the watch. HandleCached must undo what
 * HandleDie changed, because the same object is used again.
 */
#include "game/presentation/bodies/Wrecks.h"

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/MeshCollider.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::CacheEventArgs;
using Framework::CacheManager;
using Framework::EventManager;

// ---- Wreck ----

void Wreck::Created() {
    DynamicBehaviour::Created();
    setEnabled(false);
}

void Wreck::HookEvents() {
    auto& own = object().Need<EventManager>();
    own.die.Add(this, &Wreck::HandleDie);
    own.cached.Add(this, &Wreck::HandleCached);
}

void Wreck::SpawnExplosion() {
    if (explosion) CacheManager::Spawn(explosion.get(), PositionOf(explosionPosition), explosion->place().rotation());
    exploded();
}

Vector3 Wreck::PositionOf(const Ref<Object>& point) const { return (point ? point->place() : place()).position(); }

// ---- FlyerDestroyBody ----

void FlyerDestroyBody::Created() {
    Wreck::Created();
    deadBoxCollider_ = Find<BoxCollider>();
    if (deadBoxCollider_) deadBoxCollider_->setEnabled(false);
}

void FlyerDestroyBody::HandleDie(EventManager::Sender) {
    SetWrecked(true);
    // A trail that is still held is used again, so there is never more than one for each aircraft.
    if (smock && !smockInstance_) {
        smockInstance_ = CacheManager::Spawn(smock.get(), PositionOf(smockPosition), smock->place().rotation());
    }
    SetSmoking(true);
    BeginFall();
}

void FlyerDestroyBody::HandleCached(EventManager::Sender, const CacheEventArgs&) {
    SetWrecked(false);
    SetSmoking(false);
    speed_.End();
    rotation_.End();
    destroyWatch_.End();
}

void FlyerDestroyBody::SetWrecked(bool wrecked) {
    setEnabled(wrecked);
    isFalling_ = wrecked;
    if (auto* flyer = Find<FlyerLocomotion>()) flyer->setEnabled(!wrecked);
    if (Body* body = physicsBody()) {
        // A kinematic body has no contacts with the scenery, so it is made dynamic. Since it is frozen, it still moves
        // only as this component wants.
        body->setDetection(Detection::Discrete);
        body->setGravity(false);
        body->setKinematic(!wrecked);
        body->setFrozen(wrecked ? Freeze::All : Freeze::Nothing);
    }
    // The mesh colliders are switched off only if a box takes their place. Without one they stay
    // as they are.
    if (!deadBoxCollider_) return;
    deadBoxCollider_->setEnabled(wrecked);
    for (MeshCollider* hull : object().FindAllBelow<MeshCollider>(true)) hull->setEnabled(!wrecked);
}

void FlyerDestroyBody::BeginFall() {
    const Vector3 forward = place().forward();
    // Only the sign of forward.x counts for the sideways speed. An aircraft facing (-0.6, 0, 0.8)
    // gets (-5, -2.5, 0.8) with the default values.
    speed_.Begin({forward.x >= 0 ? sideSpeed : -sideSpeed, groundSpeed, forward.z}, smoothing);
    const float pitch = Random::Range(-rotation.x, rotation.x);
    const float yaw = Random::value() < 0.5f ? rotation.y : -rotation.y;
    rotation_.Begin({pitch, yaw, rotation.z}, smoothing);
}

// The trail must not return to its pool while it is in use.
void FlyerDestroyBody::SetSmoking(bool smoking) {
    if (!smockInstance_) return;
    for (ParticleSystem* smoke : smockInstance_->FindAllBelow<ParticleSystem>()) smoke->emitting = smoking;
    if (auto* lifeTime = smockInstance_->Find<Framework::CacheLifeTime>()) lifeTime->setEnabled(!smoking);
    // Letting go of the instance leaves it to its own life time, and the next death takes a new
    // one. Later calls return at the top.
    if (!smoking) smockInstance_ = nullptr;
}

void FlyerDestroyBody::FrameStep() {
    if (destroyWatch_.isEnabledAndOver()) {
        destroyWatch_.End();
        return DestroySelf();
    }
    const float time = Time::frameTime();
    // The turn is multiplied from the left, so the spin is about the world's axes and not those of
    // the tilting aircraft.
    place().Set(place().position() + speed_.value() * time,
                Quaternion::Euler(rotation_.value() * time) * place().rotation());
    if (smockInstance_) smockInstance_->place().setPosition(PositionOf(smockPosition));
    // This height is measured from 0 and not from the terrain. Higher ground is noticed through
    // ContactBegan.
    if (place().position().y < groundOffset) Explode();
}

void FlyerDestroyBody::ContactBegan(const Contact& contact) {
    if (contact.other && Layers::GroundAndCollision.Has(contact.other->object().layer())) Explode();
}

void FlyerDestroyBody::Explode() {
    // Contacts and the height check can both call this, even repeatedly until the object is
    // pooled. Only the first call of a fall gets past here, and contacts of a living aircraft
    // don't.
    if (!std::exchange(isFalling_, false)) return;
    SpawnExplosion();
    destroyWatch_.Begin(delay);
    SetSmoking(false);
}

// ---- VehicleDestroyBody ----

void VehicleDestroyBody::HandleDie(EventManager::Sender) {
    if (auto* locomotion = Find<VehicleLocomotion>()) locomotion->setEnabled(false);
    setEnabled(true);
    if (!explodeOnDestroy) SpawnExplosion();
    destroyWatch_.Begin(delay);
}

void VehicleDestroyBody::FrameStep() {
    if (!destroyWatch_.isEnabledAndOver()) return;
    destroyWatch_.End();
    if (explodeOnDestroy) SpawnExplosion();
    DestroySelf();
}

void VehicleDestroyBody::HandleCached(EventManager::Sender, const CacheEventArgs&) {
    if (auto* locomotion = Find<VehicleLocomotion>()) locomotion->setEnabled(true);
    // Also stops a delay that is still running if the vehicle was pooled by another route, so it
    // can't end the next life.
    destroyWatch_.End();
    setEnabled(false);
}

} // namespace Olvex::Game

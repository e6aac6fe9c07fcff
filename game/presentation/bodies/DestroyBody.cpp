#include "game/presentation/bodies/DestroyBody.h"

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/Collider.h"
#include "engine/time/Time.h"
#include "framework/core/Utility.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

void Leave(Framework::StaticBehaviour& body, bool toPool) {
    if (toPool) return body.DestroySelf();
    body.object().setActive(false);
}

} // namespace

// ---- ToGroundDestroy ----

void ToGroundDestroy::Enabled() {
    DynamicBehaviour::Enabled();
    toGroundWatch_.Begin(0.5f);
}

void ToGroundDestroy::FrameStep() {
    if (!toGroundWatch_.isOver()) return place().Move({0, Time::frameTime() * speed, 0});
    toGroundWatch_.End();
    setEnabled(false);
    Leave(*this, destroyOnEnd);
}

// ---- DestroyBody ----

void DestroyBody::Created() {
    DynamicBehaviour::Created();
    setEnabled(false);
}

void DestroyBody::HookEvents() { object().Need<Framework::EventManager>().die.Add(this, &DestroyBody::HandleDie); }

void DestroyBody::HandleDie(Framework::EventManager::Sender) {
    setEnabled(true); // must come first: Enabled() would otherwise reset the death just noted
    hasDied_ = true;
    SwitchMovers(false);
    delayWatch_.Begin(delay);
}

void DestroyBody::Enabled() {
    DynamicBehaviour::Enabled();
    if (std::exchange(hasDied_, false)) SwitchMovers(true);
}

// The colliders are restored here and not when the unit returns. At that time the ragdoll decides which of them are
// enabled.
void DestroyBody::Disabled() {
    delayWatch_.End();
    UndoSinking();
}

void DestroyBody::SwitchMovers(bool on) {
    const auto* unit = Find<UnitActor>();
    // A navigation agent would put an airborne unit on the ground at once.
    const bool comesByAir = on && unit && unit->isAirborne();
    if (auto* agent = Find<NavigationAgent>(); agent && !comesByAir) agent->setEnabled(on);
    if (auto* mover = Find<CharacterBody>()) mover->setEnabled(on);
    if (auto* flyer = Find<FlyerLocomotion>()) flyer->setEnabled(on);
}

void DestroyBody::FrameStep() {
    if (!delayWatch_.isEnabledAndOver()) return;
    delayWatch_.End();
    if (moveToGround) return Sink();
    Leave(*this, destroyOnEnd);
}

void DestroyBody::Sink() {
    heldBody_ = Find<Body>();
    if (heldBody_) {
        bodyDetection_ = heldBody_->detection();
        bodyWasKinematic_ = heldBody_->kinematic();
        Framework::Utility::SetKinematic(heldBody_.get(), true);
    }
    for (Collider* collider : object().FindAllBelow<Collider>()) {
        if (!collider->enabled()) continue;
        colliders_.push_back(collider);
        collider->setEnabled(false);
    }

    if (!toGround_) toGround_ = &object().Add<ToGroundDestroy>();
    toGround_->speed = place().position().y > 1 ? -0.3f : -1; // slower on a roof, or the body would be seen below it
    toGround_->destroyOnEnd = destroyOnEnd;
    toGround_->setEnabled(true);
}

void DestroyBody::UndoSinking() {
    if (const Ref<Body> body = std::exchange(heldBody_, nullptr)) {
        body->setKinematic(bodyWasKinematic_);
        body->setDetection(bodyDetection_);
    }
    for (const Ref<Collider>& collider : colliders_) {
        if (collider) collider->setEnabled(true);
    }
    colliders_.clear();
    if (toGround_) toGround_->setEnabled(false);
}

} // namespace Olvex::Game

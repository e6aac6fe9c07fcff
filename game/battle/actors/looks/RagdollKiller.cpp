/*
 * Takes a soldier from his death to a limp body that at last lies still. The death event switches
 * off what moves him, starts two watches and a routine that turns on the ragdoll after a delay.
 * FrameStep reads the watches: one looks for a hanging body and may push it, the other stops the
 * ragdoll. The cached event ends both watches and switches everything on again for the next use.
 */
#include "game/battle/actors/looks/RagdollKiller.h"

#include "engine/animation/Animator.h"
#include "engine/animation/BodyPoser.h"
#include "engine/math/Ray.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Routine.h"
#include "engine/physics/Body.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/Physics.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/commanders/HumanTargets.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::EventManager;

namespace {

constexpr float LeastDelay = 0.05f;
constexpr float FallCheckTime = 1.6f;
constexpr float HangingHeight = 0.75f; // metres; a body whose neck lies higher hangs over something
constexpr float PushSpeed = 20;        // metres a second, given to the chest; the rest of the body follows

} // namespace

void RagdollKiller::GetReferences() {
    StaticBehaviour::GetReferences();
    ragdoller_ = &object().Need<Framework::AnimatorRagdoller>();
}

void RagdollKiller::HookEvents() {
    auto& own = object().Need<EventManager>();
    own.die.Add(this, &RagdollKiller::HandleDie);
    own.cached.Add(this, &RagdollKiller::HandleCached);
}

void RagdollKiller::Enabled() {
    StaticBehaviour::Enabled();
    ragdoller_->setIsRagdolled(false);
}

void RagdollKiller::HandleDie(EventManager::Sender) {
    disableWatch_.Begin(5);
    checkFallWatch_.Begin(FallCheckTime);
    // This comes before the wait in GoLimp, so that neither the agent nor the walker moves the
    // body while its ragdoll is still pending.
    SwitchMovers(false);
    if (object().activeInTree()) Start(GoLimp());
}

// `delay` is read only after the shortest wait, so that later listeners of the death can still set it.
Routine RagdollKiller::GoLimp() {
    co_await Seconds(LeastDelay);
    // A delay of 1 leaves 0.95 s to wait; a delay of 0 gives -0.05, so there is no second wait.
    const float rest = delay - LeastDelay;
    if (rest > 0) co_await Seconds(rest);
    // The component may have been disabled during the waits; then the body must not go limp any
    // more.
    if (enabled()) ragdoller_->setIsRagdolled(true);
}

void RagdollKiller::HandleCached(EventManager::Sender, const Framework::CacheEventArgs&) {
    disableWatch_.End();
    checkFallWatch_.End();
    SwitchMovers(true);
    if (auto* animator = Find<Animator>()) animator->setEnabled(true);
}

void RagdollKiller::SwitchMovers(bool on) {
    auto* walker = Find<WalkerLocomotion>();
    // Matters only when switching on: a walker that manages its agent itself gets it back
    // disabled. At death the agent is switched off in either case.
    const bool keepsAgentOff = on && walker && !walker->autoEnableAgent;
    if (auto* poser = Find<BodyPoser>()) poser->setEnabled(on);
    if (auto* agent = Find<NavigationAgent>(); agent && !keepsAgentOff) agent->setEnabled(on);
    // Kinematic both at death and on return, whatever `on` says.
    Framework::Utility::SetKinematic(physicsBody(), true);
    if (auto* mover = Find<CharacterBody>()) mover->setEnabled(on);
    if (walker) walker->setEnabled(on);
}

void RagdollKiller::FrameStep() {
    if (checkFallWatch_.isEnabledAndOver()) {
        // Ended before the push, because PushIfHanging may begin this watch anew.
        checkFallWatch_.End();
        PushIfHanging();
    }
    if (disableWatch_.isEnabledAndOver()) ragdoller_->Stop();
}

void RagdollKiller::PushIfHanging() {
    const auto* bones = Find<HumanTargets>();
    if (!bones || !bones->neck || !bones->chest) return;
    const Ray down(bones->neck->place().position(), -Vector3::Up);
    // The ray reaches 2 m. A neck 1 m above the ground counts as hanging, one at 0.5 m does not,
    // and with nothing hit within 2 m there is no push either.
    const std::optional<RayHit> below = Physics::CastRay(down, 2, Layers::GroundAndCollision);
    auto* chest = bones->chest->FindAbove<Body>();
    if (!below || below->distance <= HangingHeight || !chest) return;
    chest->AddForce(place().forward() * PushSpeed, ForceMode::VelocityChange);
    // Both watches restart, and the next check at 1.6 s comes before the freeze at 2.5 s. A body
    // that still hangs is thus pushed again, and its freeze is put off once more.
    disableWatch_.Begin(2.5f);
    checkFallWatch_.Begin(FallCheckTime);
}

} // namespace Olvex::Game

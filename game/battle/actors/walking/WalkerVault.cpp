/*
 * Carries a figure over a navigation link. Approach walks it to the start and marks it as
 * vaulting, Start notes where it sets off, Update moves it towards the link's end, and End begins
 * a short rest. isVaulting_ is thus set earlier than watch_, which runs only from Start on.
 */
#include "game/battle/actors/walking/WalkerVault.h"

#include "engine/math/Curve.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/CharacterBody.h"
#include "engine/time/Time.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float AtLinkStart = 0.01f;   // metres
constexpr float RestAfterVault = 0.2f; // seconds in which no other vault begins

} // namespace

void WalkerVault::FindParts(const Component& walker) {
    agent_ = walker.Find<NavigationAgent>();
    characterBody_ = walker.Find<CharacterBody>();
    animatorManager_ = walker.Find<WalkerAnimatorManager>();
}

void WalkerVault::Reset() {
    isVaulting_ = false;
    if (characterBody_) characterBody_->setDetectsCollisions(true);
    watch_.End();
    restWatch_.End();
}

Vector3 WalkerVault::landing() const { return watch_.isEnabled() ? link_.end : agent_->place().position(); }

void WalkerVault::Approach(const LinkCrossing& link) {
    // Stored even during a vault or a rest, since landing and Update read its end.
    link_ = link;
    if (isVaulting_ || !restWatch_.isOver()) return;
    Place& place = agent_->place();
    if (Framework::MathHelper::HorizontalDistance(place.position(), link.start) > AtLinkStart) {
        // The step can't overshoot: at speed 3 and a frame of 0.02 seconds it is at most 0.06
        // metres, so a figure 0.05 away stops exactly at the start and vaults at the next call.
        place.setPosition(Vector3::MoveTowards(place.position(), link.start, agent_->speed * Time::frameTime()));
        return;
    }
    if (link.kind == LinkKind::Manual) animatorManager_->vault->Set();
    isVaulting_ = true;
}

void WalkerVault::Start(float seconds) {
    // BreakOff doesn't undo this, so after a death in mid-vault Reset has to.
    if (characterBody_) characterBody_->setDetectsCollisions(false);
    watch_.Begin(seconds);
    start_ = agent_->place().position();
}

void WalkerVault::Update(const Curve& share) {
    if (watch_.isEnabled()) agent_->place().setPosition(Vector3::Lerp(start_, link_.end, share.at(watch_.percent())));
}

void WalkerVault::End() {
    isVaulting_ = false;
    if (characterBody_) characterBody_->setDetectsCollisions(true);
    watch_.End();
    restWatch_.Begin(RestAfterVault);
    // Withdraws a trigger that the animator hasn't used up, which could start the vault's
    // animation again.
    animatorManager_->vault->Reset();
}

} // namespace Olvex::Game

#include "game/battle/ai/crews/HelicopterRopeSoldier.h"

#include "engine/animation/BodyPoser.h"
#include "engine/math/Ray.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "framework/presentation/effects/motion/SwingRope.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/flyers/DefenderHelicopter.h"
#include "game/battle/ai/soldiers/ShooterLMGSoldierBTree.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::NavigationAgent;
using Engine::Vector3;

namespace {

constexpr float RopeStart = 0.2f, RopeEnd = 0.9f; // shares of its length
constexpr float SlideSpeed = 2, FallSpeed = 9;    // metres a second; SlideSpeed only tells shooters how far to lead
constexpr float DeepestFall = 50;                 // metres
constexpr float AimDelay = 2;                     // seconds after the slide

class HelicopterRopeSoldierBTree : public ShooterLMGSoldierBTree<HelicopterRopeSoldier> {
public:
    std::string_view name() const override { return "HelicopterRopeSoldierBTree"; }
    std::string_view defaultState() const override { return "RopeDown"; }

protected:
    States CreateTree() override {
        States states = ShooterLMGSoldierBTree::CreateTree();
        // clang-format off
        states.push_back(
            State("RopeDown").Of({
                Sequence("RopeDownSequence").Of({
                    Do("Down", &My::Down),
                    GoTo(ChangeCoverState),
                }),
            }));
        // clang-format on
        return states;
    }
};

} // namespace

HelicopterRopeSoldier::Tree HelicopterRopeSoldier::TakeTree() {
    return TreePool<HelicopterRopeSoldierBTree>::Create(*this);
}

HelicopterRopeSoldier::Result HelicopterRopeSoldier::Down() const {
    return isOnRope() || fallingTo_ ? Result::Running : Result::Success;
}

Vector3 HelicopterRopeSoldier::velocity() const {
    return isOnRope() ? Vector3::Down * SlideSpeed : ShooterLMGSoldier::velocity();
}

// ---- On the way down ----

void HelicopterRopeSoldier::FrameStep() {
    if (isFighting()) {
        if (slide_.isEnabled()) isOnRope() ? Slide() : Land();
    } else if (fallingTo_) {
        Fall();
    }
    if (!fallingTo_) ShooterLMGSoldier::FrameStep();
}

// The rope reaches below the ground, so he must stop at the ground's height.
void HelicopterRopeSoldier::Slide() {
    if (!helicopter) return;
    Vector3 point = helicopter->rope->GetPosition(slide_.value());
    point.y = std::max(point.y, GroundBelow({point.x, place().position().y, point.z}));
    place().setPosition(point);
}

// Puts him on the ground, since a rope that is being pulled in would leave him in the air.
void HelicopterRopeSoldier::Land() {
    const Vector3 here = place().position();
    if (helicopter) place().setPosition({here.x, GroundBelow(here), here.z});
    EnableSpecial(false);
    slide_.End();
}

void HelicopterRopeSoldier::Fall() {
    Vector3 here = place().position();
    here.y = std::max(here.y - FallSpeed * Engine::Time::frameTime(), *fallingTo_);
    place().setPosition(here);
    if (here.y == *fallingTo_) fallingTo_.reset();
}

// Searches from the height of his knees, since his feet may already be in the ground.
float HelicopterRopeSoldier::GroundBelow(const Vector3& point) const {
    const Engine::Ray down(point + Vector3::Up * 0.5f, Vector3::Down);
    const auto ground = Engine::Physics::CastRay(down, DeepestFall, Layers::GroundAndCollision);
    return ground ? ground->point.y : 0;
}

void HelicopterRopeSoldier::EnableSpecial(bool hangs) {
    hasLanded_ = !hangs;
    WalkerAnimatorManager& animator = walker().animatorManager();
    animator.specialType->setValue(hangs ? 1 : 0);
    if (hangs) animator.special->Set();
    object().Need<NavigationAgent>().setEnabled(!hangs);
    walker().setEnabled(!hangs);
    if (auto* poser = Find<Engine::BodyPoser>()) poser->setEnabled(!hangs); // the poser has his last life's weights
    if (weapon()) weapon()->object().setActive(!hangs);
}

// ---- A life ----

void HelicopterRopeSoldier::GetReferences() {
    ShooterLMGSoldier::GetReferences();
    object().Need<NavigationAgent>().setEnabled(false);
    walker().autoEnableAgent = false;
}

void HelicopterRopeSoldier::Reboot() {
    ShooterLMGSoldier::Reboot();
    slide_.Begin(RopeStart, RopeEnd, ropeDuration);
    walker().DisableAim(ropeDuration + AimDelay);
    EnableSpecial(true);
    fallingTo_.reset();
    DelayRagdoll(0);
}

// The soldier becomes a ragdoll only on the ground. A falling ragdoll that is also moved by code would pass through it.
void HelicopterRopeSoldier::HandleDie(EventManager::Sender sender) {
    ShooterLMGSoldier::HandleDie(sender);
    if (isOnRope()) {
        fallingTo_ = GroundBelow(place().position());
        DelayRagdoll((place().position().y - *fallingTo_) / FallSpeed);
        walker().animatorManager().dead->Set();
    }
    slide_.End();
}

void HelicopterRopeSoldier::DelayRagdoll(float seconds) const {
    if (auto* killer = Find<RagdollKiller>()) killer->delay = seconds;
}

void HelicopterRopeSoldier::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    ShooterLMGSoldier::HandleCached(sender, args);
    object().Need<NavigationAgent>().setEnabled(false);
    hasLanded_ = false;
    helicopter = nullptr;
}

} // namespace Olvex::Game

#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Engine;

using Framework::HitSource;

namespace {

constexpr float LongestFlight = 10; // seconds
constexpr float InstantFuse = 0.2f; // seconds; a fuse as short as this burns from the launch
constexpr float HighUp = 1.5f;      // metres; a grenade that lands higher lies on a roof or has hit a figure
constexpr float HighUpFuse = 0.3f;  // share of its fuse that such a grenade gets
constexpr float FastestRoll = 0.5f; // metres a second along each axis, once it has landed

constexpr float RiseTime = 0.3f; // seconds before the search for the top of the arc
constexpr float PastTop = 0.1f;
constexpr float ShortOfTarget = 0.3f;
constexpr float SteeredSpeed = 10;

} // namespace

void GrenadeBullet::Enabled() {
    Bullet::Enabled();
    EndSteering();
}

void GrenadeBullet::StartJourney() {
    Bullet::StartJourney();
    RescheduleLifeTime(lifeTime > InstantFuse ? LongestFlight : lifeTime);
    inFlight_ = true;
    GameEvents::RaiseGrenadeSpawned(*this);
    forceTarget ? topWatch_.Begin(RiseTime) : topWatch_.End();
    highest_ = place().position().y;
    EndSteering();
}

bool GrenadeBullet::IsCollisionAccepted(const Contact&) {
    if (std::exchange(inFlight_, false)) Land();
    return false;
}

void GrenadeBullet::Land() {
    RescheduleLifeTime(place().position().y > HighUp ? HighUpFuse * lifeTime : lifeTime);
    GameEvents::RaiseGrenadeGrounded(*this);
    const Vector3 most = Vector3::One * FastestRoll;
    physicsBody()->setVelocity(Vector3::Max(-most, Vector3::Min(physicsBody()->velocity(), most)));
}

void GrenadeBullet::OnDie(Collider* struck) {
    topWatch_.End();
    EndSteering();
    Bullet::OnDie(struck);
}

// ---- Steering ----

void GrenadeBullet::FrameStep() {
    Bullet::FrameStep();
    if (source != HitSource::Player && source != HitSource::Enemy) return;
    if (topWatch_.isEnabledAndOver()) WatchHeight();
    if (!steeredPosition_.isEnabled()) return;
    place().setPosition(steeredPosition_.value());
    if (steeredPosition_.isOver()) EndSteering();
}

void GrenadeBullet::WatchHeight() {
    const float height = place().position().y;
    highest_ = std::max(highest_, height);
    if (!target || highest_ - height <= PastTop) return;
    topWatch_.End();
    BeginSteering();
}

void GrenadeBullet::BeginSteering() {
    Body& body = *physicsBody();
    body.setDetection(Detection::Speculative);
    body.setKinematic(true);
    body.setGravity(false);
    const Vector3 from = place().position();
    const Vector3 to = *target + (from - *target).normalized() * ShortOfTarget;
    steeredPosition_.Begin(from, to, Vector3::Distance(from, to) / SteeredSpeed);
}

void GrenadeBullet::EndSteering() {
    if (!steeredPosition_.isEnabled()) return;
    steeredPosition_.End();
    Body& body = *physicsBody();
    body.setKinematic(false);
    body.setGravity(true);
    body.setDetection(Detection::Continuous);
    body.setVelocity(Vector3::Zero); // else it would go on with the speed of the throw
}

} // namespace Olvex::Game

/*
 * Decides frame by frame where a soldier goes and whom he aims at, and tells the animator through
 * "Pace", "Fire" and its triggers. The animator's clips and states call back Shoot, LoadMagazine,
 * Vault, Land and LeaveField, so timing lies with the clips while health, rounds and enemy are
 * kept here. A life runs in a circle: Enabled resets everything, the last hit in TakeHit starts
 * the fall, LeaveField puts him to rest, and the skirmish activates him again.
 */
#include "tests/content/skirmish/Soldier.h"

#include "engine/animation/Animator.h"
#include "engine/math/Ray.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "tests/content/skirmish/Skirmish.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr int Health = 5; // the number of hits until he falls
constexpr int Magazine = 12;
constexpr float RunSpeed = 4.5f;
constexpr float AimSpeed = 1.2f; // while he walks and aims
constexpr float Spread = 3;      // of his shots, in degrees
constexpr float VaultHeight = 1.1f;
constexpr float RestTime = 2; // seconds

} // namespace

Vector3 Soldier::chest() const { return place().position() + Vector3(0, 1.25f, 0); }

void Soldier::Created() {
    agent_ = &object().Need<NavigationAgent>();
    animator_ = &object().Need<Animator>();
}

void Soldier::Enabled() {
    health_ = Health;
    rounds_ = Magazine;
    enemy_ = nullptr;
    vaulting_ = false;
    // A random first wait of up to a second spreads the searches of soldiers who enter together
    // over several frames.
    nextLook_ = Random::value();
    // The position has to be set before FindGoal is called, which chooses the side of the goal by
    // it. The agent and the collider were switched off by TakeHit.
    place().setPosition(home);
    agent_->setEnabled(true);
    Find<Collider>()->setEnabled(true);
    agent_->setDestination(skirmish->FindGoal(*this));
}

void Soldier::FrameStep() {
    if (!stands()) return;
    if (agent_->link()) {
        // The exchange lets this run once per vault. Vault() measures the whole way from
        // vaultStart_, so the start must not move with him.
        if (!std::exchange(vaulting_, true)) {
            vaultStart_ = place().position();
            animator_->setBoolean("Fire", false);
            animator_->Trigger("Vault");
        }
        return;
    }
    const bool there = Vector3::Distance(place().position(), agent_->destination()) < 0.5f;
    if (there) agent_->setDestination(skirmish->FindGoal(*this));
    LookAround();
    Aim();
}

void Soldier::LookAround() {
    // A fallen enemy is dropped at once, without waiting for the next look.
    if (enemy_ && !enemy_->stands()) enemy_ = nullptr;
    nextLook_ -= Time::frameTime();
    if (nextLook_ > 0) return;
    nextLook_ = Random::Range(0.4f, 0.8f);
    enemy_ = skirmish->FindEnemy(*this);
}

void Soldier::Aim() {
    // With an enemy, TurnTowards turns him; the agent must not turn him along his path at the same
    // time.
    agent_->turns = !enemy_;
    agent_->speed = enemy_ ? AimSpeed : RunSpeed;
    // A share of the running speed, which also sets the speed of the "Run" state: about 0.27 when
    // he walks at 1.2.
    animator_->setNumber("Pace", agent_->desiredVelocity().length() / RunSpeed);
    if (!enemy_) {
        animator_->setBoolean("Fire", false);
        return;
    }
    // TurnTowards stands first so that he keeps turning with the enemy even when the magazine is
    // empty.
    animator_->setBoolean("Fire", TurnTowards(enemy_->place().position()) && rounds_ > 0);
}

// Turns him towards a point; true when he faces it.
bool Soldier::TurnTowards(const Vector3& point) {
    Vector3 way = point - place().position();
    // Without the height he stays upright when the point is above or below him.
    way.y = 0;
    const Quaternion ahead = Quaternion::LookRotation(way);
    place().setRotation(Quaternion::RotateTowards(place().rotation(), ahead, agent_->turnSpeed * Time::frameTime()));
    return Quaternion::Angle(place().rotation(), ahead) < 3;
}

void Soldier::TakeHit() {
    // The order counts: health is only reduced if he stands and isn't vaulting, so hits during a
    // vault cost nothing. The fifth hit brings it to 0, after which stands() is false and he can't
    // fall twice.
    if (!stands() || vaulting_ || --health_ > 0) return; // he can't fall while he vaults over a wall
    agent_->setEnabled(false);
    Find<Collider>()->setEnabled(false);
    TurnToFall();
    animator_->setBoolean("Fire", false);
    animator_->Trigger("Fall");
}

// Turns him so that there is room to fall on his back.
void Soldier::TurnToFall() {
    const Quaternion ahead = place().rotation();
    // Straight back is tried first, then smaller turns before larger ones. If no direction has 2.2
    // free behind him, he keeps the one he has.
    for (const float turn : {0.0f, 60.0f, -60.0f, 120.0f, -120.0f, 180.0f}) {
        const Quaternion facing = ahead * Quaternion::Euler(0, turn, 0);
        const Ray back(place().position() + Vector3(0, 0.4f, 0), facing * Vector3::Back);
        if (Physics::CastRay(back, 2.2f)) continue;
        place().setRotation(facing);
        return;
    }
}

// ---- What the states of his animator call ----

void Soldier::Shoot() {
    // The clip calls this by its own time, so the enemy may be gone or the magazine empty by then.
    if (!stands() || !enemy_ || rounds_ == 0) return;
    const Vector3 muzzle = gun->place().PointToWorld({0, 0, 0.5f});
    const Quaternion aim = Quaternion::LookRotation(enemy_->chest() - muzzle);
    const Quaternion scatter = Quaternion::Euler(Random::Range(-Spread, Spread), Random::Range(-Spread, Spread), 0);
    // Multiplied from the right, the scatter turns around the axes of the aim, up to 3 degrees up
    // or down and to either side.
    skirmish->Shoot(muzzle, aim * scatter);
    if (--rounds_ == 0) animator_->Trigger("Reload");
}

void Soldier::LoadMagazine() { rounds_ = Magazine; }

void Soldier::Vault(float share) {
    if (!agent_->link()) return;
    const Vector3 end = agent_->link()->end;
    if (share < 1) TurnTowards(end);
    Vector3 position = Vector3::Lerp(vaultStart_, end, share);
    // He rises and comes down beside the wall, not through it.
    position.y += VaultHeight * (1 - std::pow(2 * share - 1, 4.0f));
    place().setPosition(position);
}

void Soldier::Land() {
    vaulting_ = false;
    if (!agent_->link()) return;
    // The goal is read before the path is reset, and then set again, so that he goes on to the
    // same goal by a path from where he landed.
    const Vector3 goal = agent_->destination();
    agent_->ResetPath();
    agent_->setDestination(goal);
}

void Soldier::LeaveField() {
    restTime = RestTime;
    object().setActive(false);
}

} // namespace Olvex::Content

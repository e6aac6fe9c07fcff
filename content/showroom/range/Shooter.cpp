/*
 * Builds the player's soldier and runs him frame by frame from the orders in `way`, `aimPoint` and
 * `pullsTrigger`. A frame moves him first, then points the gun, then works its trigger and at last
 * poses the figure, because the pose depends on the speed, target and firing state found before
 * it. Weapon changes go through Draw, which puts the old gun away before the new one takes its
 * place. Watches time the dash, the pause after dropping a gun and the mortar salvo.
 */
#include "content/showroom/range/Shooter.h"

#include "content/arsenal/Stock.h"
#include "content/models/effects/Glows.h"
#include "content/models/figures/WornModel.h"
#include "content/showroom/range/Range.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/BodyPoser.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Routine.h"
#include "engine/physics/Body.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/EventManager.h"
#include "framework/core/app/SoundCategory.h"
#include "framework/core/battle/HealthRegenerator.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/weapons/Mortar.h"
#include "framework/gameplay/weapons/aiming/CurveWeaponAsist.h"
#include "framework/presentation/audio/UserVolume.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Weapons;
using Olvex::Content::Arsenal::Stock;

namespace Olvex::Content::Range {

namespace {

// Metres per second.
constexpr float RunSpeed = 5.5f;
constexpr float FiringSpeed = 2.2f;
constexpr float DashSpeed = 15;
constexpr float Acceleration = 40; // metres per second squared

constexpr float DashSeconds = 0.5f;
constexpr float NearestAim = 2.5f; // metres: his long guns can't point at anything closer

// Damage can wear him down to 1 health but no further, and the regenerator then brings him back
// up.
void AddHealth(Object& object) {
    object.Add<EventManager>();
    auto& health = object.Add<Health>();
    health.setMinHealth(1);
    health.hitParticles = {&Arsenal::TemplateOf(Stock::HitBody)};
    auto& regenerator = object.Add<HealthRegenerator>();
    regenerator.regenerateSpeed = 30;
    regenerator.regenerateDelay = 2;
}

Framework::Effects::CharacterTrail& AddTrail(Object& figure) {
    auto& trail = figure.Add<Framework::Effects::CharacterTrail>();
    trail.pivot = &figure;
    trail.material = GhostMaterial();
    trail.lifeTime = 0.6f;
    trail.distanceRate = 0.9f;
    return trail;
}

} // namespace

Shooter& Shooter::Make(const Vector3& position) {
    Object& object = Object::Make("Shooter");
    object.setTag("Player");
    object.setLayer(Layer::Player);
    object.place().setPosition(position + Vector3::Up * 0.02f);
    object.Add<Body>().setKinematic(true);
    object.Add<SoundSource>();
    AddHealth(object);

    auto& shooter = object.Add<Shooter>();
    shooter.body_ = &object.Add<CharacterBody>();
    shooter.body_->setRadius(0.3f);
    shooter.body_->setHeight(1.8f);
    shooter.body_->setCenter({0, 0.9f, 0});
    shooter.eye_ = &object.MakeChild("Eye");
    shooter.eye_->place().setLocalPosition({0, 1.5f, 0});
    shooter.sight_ = &shooter.eye_->MakeChild("Sight");
    shooter.arc_ = &Arsenal::ThrowArc::Add(object);
    // Aims 30 m ahead at eye height until the controls set a point, so that the first Aim has a
    // direction to work with.
    shooter.aimPoint = position + Vector3(0, 1.5f, 30);

    Object& figure = object.MakeChild("Figure");
    shooter.puppet_ = &Puppet::MakeUnarmed(figure, FigureModel::Of(Game::SoldierNames::Tolvaren));
    WornModel::Of(WornModel::Kind::Helmet, 4).PutOn(Skeleton(figure));
    shooter.trail_ = &AddTrail(figure);
    shooter.equipSlots = {&Skeleton(figure)[Bone::Hold]};
    // gun(), gunCount() and ChangeGun read `groups.front()`, so this group must exist before the
    // first weapon is drawn.
    shooter.groups.emplace_back();
    return shooter;
}

const NameTable* Shooter::names() const {
    static const NameTable table = NameTable(Inventory::names()).Operation("Dash", &Shooter::Dash);
    return &table;
}

void Shooter::PlaySound(std::string_view name) const {
    PlayOneShot(Find<SoundSource>(), Sounds::Of(name), SoundCategory::FX);
}

// Dereferences `firstGun`, so whoever calls Make must set it before this runs. FrameStep,
// ChangeGun and ChangeSlot rely on the gun drawn here and don't check for null.
void Shooter::Started() { Draw(*firstGun); }

void Shooter::FrameStep() {
    Walk();
    Gun& held = *gun();
    Aim(held);
    // A reload lets go of the trigger even while the player holds it. If he still does when the
    // reload ends, firing starts again.
    const bool fires = pullsTrigger && !held.isReloading();
    fires ? held.StartFire() : held.StopFire();
    Pose(held);
}

// ---- Weapons ----

Gun* Shooter::gun() const {
    const Managers::InventoryItem* item = groups.front().equippedItem();
    return item ? item->Find<Gun>() : nullptr;
}

void Shooter::TriggerEntered(Collider& other) {
    Gun* found = other.object().FindAbove<Gun>();
    // A gun that belongs to a group is already carried, so touching it does nothing. The watch
    // matters after DropGun, which leaves the gun right in front of him.
    if (found && !found->item().group() && dropWatch_.isOver()) Draw(*found);
}

void Shooter::ChangeGun(int steps) {
    const Managers::InventoryGroup& carried = groups.front();
    // Wraps at both ends. The second addition of the count keeps the sum from being negative: with
    // 3 guns, index 0 and -1 step, (0 - 1 + 3) % 3 = 2, the last gun.
    const int next = (carried.IndexOf(gun()->item()) + steps % gunCount() + gunCount()) % gunCount();
    Draw(carried.items()[static_cast<size_t>(next)]->object().Need<Gun>());
}

void Shooter::ChangeSlot() {
    Gun& held = *gun();
    const int slots = static_cast<int>(held.projectiles.size());
    // After the last slot comes the first again: with 2 slots, index 1 leads to (1 + 1) % 2 = 0.
    if (slots > 1) return held.ChangeProjectile((held.selectedProjectileIndex() + 1) % slots);
    held.RequestReload();
}

void Shooter::DropGun() {
    if (gunCount() < 2) return;
    Gun& dropped = *gun();
    // Draws the previous gun while the old one is still in the group, so that the hands don't
    // become empty and `dropped` has stopped firing and lost its shoot handler before it leaves.
    ChangeGun(-1);
    dropped.place().Set(eye_->place().PointToWorld({0, -0.2f, 0.6f}), puppet_->place().rotation());
    Drop(dropped.item());
    dropped.object().Need<Body>().setVelocity(puppet_->place().forward() * 3 + Vector3::Up * 2);
    dropWatch_.Begin(0.6f);
}

void Shooter::Draw(Gun& next) {
    // ChangeGun ends here when he carries a single gun. Without this the gun would stop firing,
    // and the sound and `drew` would follow for no change.
    if (gun() == &next) return;
    // Must come before Equip: afterwards gun() returns the new weapon, and the old one would keep
    // its handler.
    Holster();
    Equip(&next.item());
    next.shoot.Add(this, &Shooter::HandleShoot);
    if (auto* assistant = next.Find<CurveWeaponAsist>()) assistant->aimDirection = sight_;
    puppet_->Wield(*next.model, next.object());
    PlaySound("Reload/Switch");
    drew(next);
}

void Shooter::Holster() {
    Gun* held = gun();
    if (!held) return;
    held->StopFire();
    held->ForceStopFire(); // else the rest of a burst would follow when it is drawn again
    held->shoot.Remove(this, &Shooter::HandleShoot);
}

void Shooter::HandleShoot(Weapon& weapon, const WeaponShootEventArgs&) {
    // Throwing weapons get their gesture from MotionWith instead.
    if (!weapon.canThrow) puppet_->Fire();
}

void Shooter::Aim(Gun& gun) {
    const Vector3 eye = eye_->place().position();
    const Vector3 ahead = aimPoint - eye;
    sight_->place().LookAt(aimPoint);
    // A point 1 m from the eye is pushed out to 2.5 m along the same line, so the gun still points
    // the right way.
    gun.target = ahead.length() < NearestAim ? eye + ahead.normalized() * NearestAim : aimPoint;
    // The assistant got `sight_` as its aim direction in Draw, so `sight_` has to be turned before
    // this call.
    if (auto* assistant = gun.Find<CurveWeaponAsist>()) assistant->UpdateTarget();

    const WeaponProjectile& slot = gun.selectedProjectile();
    if (slot.type != ProjectileType::Curve) return arc_->Hide();
    const Vector3 from = gun.spawnPosition();
    Vector3 landing = *gun.target;
    if (MathHelper::HorizontalDistance(from, landing) > slot.range) { // too far: hit the ground at full range
        // With a range of 20 and a point 30 m away, the landing moves to 20 m on the same heading.
        // The gun's target moves with it, so that the shot and the drawn arc agree.
        landing = from + MathHelper::HorizontalDirectionNormalized(from, landing) * slot.range;
        landing.y = 0;
        gun.target = landing;
    }
    arc_->Show(from, landing, slot.curveParams.throwAngle);
}

// ---- The mortar ----

void Shooter::CallMortar(const Vector3& point) {
    if (!salvoWatch_.isOver()) return;
    // Outlasts the salvo, whose shells appear about 0, 0.3 and 0.6 seconds after the start.
    salvoWatch_.Begin(2.5f);
    Start(Salvo(point));
}

// The first shell falls on the point, the others around it.
Routine Shooter::Salvo(Vector3 point) {
    // `point` is a copy, because the routine goes on after CallMortar has returned. Shell 0 gets
    // no offset, the other two lie 2.5 m away in random directions.
    for (int shell = 0; shell < 3; ++shell) {
        const Vector3 aside = Quaternion::Euler(0, Random::Range(0.0f, 360.0f), 0) * Vector3(0, 0, shell ? 2.5f : 0);
        Object& strike = *CacheManager::Spawn(&Arsenal::TemplateOf(Stock::Mortar), point + aside,
                                              Quaternion::Euler(-65, facing_ + 60, 0));
        auto& mortar = strike.Need<Mortar>();
        mortar.source = HitSource::Player;
        mortar.Fire();
        co_await Seconds(0.3);
    }
}

// ---- Moving ----

void Shooter::Dash() {
    // Walk does the moving while this watch runs: 15 m/s for half a second is about 7.5 m on open
    // ground.
    dashWatch_.Begin(DashSeconds);
    PlaySound("Flight/Dash");
}

void Shooter::Walk() {
    const bool dashes = dashWatch_.isEnabledButNotOver();
    if (trail_->isActive() != dashes) trail_->setIsActive(dashes);
    if (dashes) {
        // `way` is read anew in each frame, so a dash can be steered. Its length doesn't matter
        // here, and without a direction he dashes where he aims.
        velocity_ = (way == Vector3::Zero ? place().forward() : way.normalized()) * DashSpeed;
    } else {
        // Clamping stops diagonal input from being faster: (1, 0, 1) has length 1.41 and is cut to
        // 1, while shorter input gives a slower walk. After a dash he slows from 15 to 5.5 m/s in
        // about 0.24 s.
        const Vector3 wanted = Vector3::ClampLength(way, 1) * (pullsTrigger ? FiringSpeed : RunSpeed);
        velocity_ = Vector3::MoveTowards(velocity_, wanted, Acceleration * Time::frameTime());
    }
    body_->SimpleMove(velocity_);
}

Motion Shooter::MotionWith(const Gun& gun) const {
    const float speed = velocity_.length();
    if (gun.canThrow) {
        // Holds the throwing pose through the first 60 percent of the refill, so that the gesture
        // can end after the throw itself.
        const bool throws = gun.isFiring() || (gun.state() == WeaponState::Refill && gun.busyProgress() < 0.6f);
        return throws ? Motion::Aim : speed > 0.3f ? Motion::Run : Motion::Stand;
    }
    // The margin of 0.1 keeps the steady firing speed of 2.2 from counting as a run. Pulling the
    // trigger switches to the walk at once, even while he is still slowing down. A reload has its
    // own motion only when he stands.
    if (speed > 0.3f) return speed > FiringSpeed + 0.1f && !pullsTrigger ? Motion::Run : Motion::Walk;
    return gun.isReloading() ? Motion::StandReload : Motion::Aim;
}

void Shooter::Pose(const Gun& gun) {
    const Motion motion = MotionWith(gun);
    puppet_->Play(motion, 0.15f);

    const float seconds = Time::frameTime();
    const Vector3 ahead = motion == Motion::Run ? velocity_ : aimPoint - place().position();
    // Closes a share of the remaining angle in each frame, about 0.27 at 60 frames per second, so
    // turns start fast and end softly.
    facing_ = Math::LerpAngle(facing_, MathHelper::HorizontalAngle(ahead), 16 * seconds);
    puppet_->place().setEulerAngles({0, facing_, 0});

    const bool aims = !gun.canThrow && (motion == Motion::Aim || motion == Motion::Walk);
    BodyPoser::Aim& aim = puppet_->poser().aim;
    // Aim has set the target earlier in the same frame, so it can be dereferenced here. The weight
    // needs 1/7 s to go from 0 to 1, which blends the body in and out of aiming.
    aim.target.position = *gun.target;
    aim.weight = Math::MoveTowards(aim.weight, aims ? 1 : 0, 7 * seconds);
}

} // namespace Olvex::Content::Range

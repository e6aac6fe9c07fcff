#include "game/hud/controls/TargetPicker.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/input/gestures/TapGestureDetector.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/ai/flyers/ScoreBoxDrone.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/TimedCards.h"

namespace Olvex::Game {

using namespace Framework;
using namespace Framework::IO;
using Engine::Display;
using Engine::Rect;
using Engine::Vector2;
using Engine::Vector3;

namespace {

constexpr float PickRadius = 1;       // metres between the tap's ray and an aim point
constexpr float MissRadius = 2;       // metres; a tap so near a soldier was meant for him
constexpr float PickRange = 50;       // metres, measured horizontally
constexpr float FieldOfFire = 95;     // degrees to either side of the direction that the cover faces
constexpr float AngleInterval = 0.3f; // seconds between two checks of the field of fire

constexpr float FastestEnemy = 10;   // metres a second; faster enemies are not led at all
constexpr float SlowProjectile = 25; // metres a second; up to this speed a projectile counts as slow
constexpr float LongestFlight = 50;  // metres; longer distances are not led further

// The aim point that is nearest to a ray. Of two equally near points the first one stays.
struct Nearest {
    Engine::Ray ray;
    float distance = std::numeric_limits<float>::max();
    Actor* actor = nullptr;
    const Actor::ActorTarget* point = nullptr;

    // Stops at the first point that is further from the ray than `limit`.
    void Try(Actor& candidate, float limit) {
        if (MathHelper::HorizontalSqrDistance(ray.origin, candidate.place().position()) >= PickRange * PickRange)
            return;
        for (const Actor::ActorTarget& each : candidate.targets) {
            const float off = MathHelper::DistanceToLine(ray, each.position());
            if (off > limit) return;
            if (off < distance) *this = {ray, off, &candidate, &each};
        }
    }
};

bool IsMachine(const Actor& actor) {
    const auto* unit = dynamic_cast<const UnitActor*>(&actor);
    return unit && !Intersect(unit->fightMode(), UnitFightMode::Soldier);
}

bool IsAtHull(const Engine::Ray& ray, const Actor& machine) {
    const Vector3 middle = machine.GetTargetPosition(HitBone::Chest);
    const Vector3 nearest = MathHelper::ProjectPointOnLine(middle, ray.origin, ray.direction);
    const auto hulls =
        Engine::Physics::FindInSphere(nearest, PickRadius, Engine::LayerMask::Of(Layer::OppBodyExplosion));
    return std::ranges::any_of(hulls, [&](const auto* hull) { return hull->object().IsBelow(machine.object()); });
}

// The aim points of a machine are all in its middle, while its ends may be metres away. So it can be picked at its
// hull, too, but not by a tap that has just missed a soldier who isn't far behind it.
Nearest MachineAt(const Engine::Ray& ray) {
    Nearest machine{ray};
    for (const Engine::Ref<Actor>& unit : ActorManager::EnemyFriendsAlive()) {
        if (IsMachine(*unit) && IsAtHull(ray, *unit)) machine.Try(*unit, 25);
    }
    if (!machine.actor) return machine;

    const auto distance = [&](const Actor& actor) {
        return MathHelper::HorizontalDistance(ray.origin, actor.place().position());
    };
    const auto isMissed = [&](const Engine::Ref<Actor>& enemy) {
        if (!enemy || IsMachine(*enemy) || distance(*enemy) > distance(*machine.actor) + MissRadius) return false;
        Nearest missed{ray};
        missed.Try(*enemy, MissRadius);
        return missed.actor != nullptr;
    };
    const bool isMeant =
        !isMissed(TargetPicker::selectedEnemy()) && std::ranges::none_of(ActorManager::EnemyFriendsAlive(), isMissed);
    return isMeant ? machine : Nearest{ray};
}

const GameWeapon* WeaponOf(const PlayerController* player) {
    return player && player->inventory() ? player->inventory()->equippedWeapon() : nullptr;
}

bool IsLauncher(const GameWeapon* weapon) {
    if (!weapon || !weapon->entity) return false;
    return weapon->entity->type == WeaponType::GrenadeLauncher || weapon->entity->type == WeaponType::RocketLauncher;
}

bool IsLeg(HitBone bone) { return bone >= HitBone::LeftUpperLeg && bone <= HitBone::RightLowerLeg; }

bool IsOutOfField(const PlayerController* player, const Actor& enemy) {
    const Cover* cover = player && !player->isDead() ? player->walker().currentCover() : nullptr;
    if (!cover) return false;
    const Vector3 way = enemy.place().position() - player->place().position();
    return MathHelper::HorizontalAngle(way, cover->actorDirection()) > FieldOfFire;
}

float SecondsAhead(const Actor& shooter, const Vector3& point, float bulletSpeed) {
    if (bulletSpeed > SlowProjectile) {
        return std::min((point - shooter.GetTargetPosition(HitBone::Chest)).length(), LongestFlight) / bulletSpeed;
    }
    const TargetPicker* picker = TargetPicker::instance();
    const float full = picker ? picker->maxVelocityDistance : TargetPicker::DefaultVelocityDistance;
    const float distance = std::min(MathHelper::HorizontalDistance(shooter.place().position(), point), LongestFlight);
    return std::min(distance / full, 1.0f);
}

Rect OfScreen(const Rect& share) {
    const Vector2 size = Display::area().size();
    return {share.x * size.x, share.y * size.y, share.width * size.x, share.height * size.y};
}

} // namespace

// ---- The pick ----

Vector3 TargetPicker::GetOffset(const Actor& shooter, const Actor& enemy, const Actor::ActorTarget& target,
                                float bulletSpeed) {
    const Vector3 velocity = enemy.velocity();
    if (bulletSpeed <= 0 || velocity.length() > FastestEnemy) return Vector3::Zero;
    return velocity * SecondsAhead(shooter, target.position(), bulletSpeed);
}

Vector3 TargetPicker::target() {
    const PlayerController* player = GameActorManager::player();
    const GameWeapon* weapon = WeaponOf(player);
    const Vector3 point = selectedTarget_.position();
    if (!weapon) return point;
    return point + GetOffset(*player, *selectedEnemy_, selectedTarget_, weapon->selectedProjectile().initialSpeed);
}

void TargetPicker::Select(Actor* enemy, const Actor::ActorTarget& point) {
    selectedEnemy_ = enemy;
    selectedTarget_ = point;
    if (enemy && HeadshotInsurance::isEnabledForPlayer()) Prefer(HitBone::Head);
}

void TargetPicker::Prefer(HitBone bone) { selectedTarget_ = *selectedEnemy_->GetTargetOrAny(bone); }

// ---- Coming and going ----

void TargetPicker::Created() {
    instance_ = this;
    targetUI->object().setActive(false);
    DynamicBehaviour::Created();
}

void TargetPicker::GetReferences() {
    DynamicBehaviour::GetReferences();
    if (const auto* view = Engine::World::Current().Find<TPSPlayerCamera>()) camera_ = view->Find<Engine::Camera>();
}

void TargetPicker::Started() {
    if (GlobalSettings::aiming() != 0) return;
    tapDetector_ = InputManager::Add<TapGestureDetector>();
    (*tapDetector_)->priority = 20;
    (*tapDetector_)->tap.Add(this, &TargetPicker::OnTap);
}

void TargetPicker::Enabled() {
    DynamicBehaviour::Enabled();
    if (*tapDetector_) (*tapDetector_)->setIsEnabled(true);
}

void TargetPicker::Disabled() {
    if (*tapDetector_) (*tapDetector_)->setIsEnabled(false);
}

void TargetPicker::Destroyed() {
    InputManager::Remove(*tapDetector_);
    Select(nullptr, {}); // a pooled unit outlives the scene, and would stay picked in the next one
    DynamicBehaviour::Destroyed();
}

// ---- A tap ----

void TargetPicker::OnTap(GestureDetector&, const TapGestureEventArgs& tap) {
    if (!BattleManager::battleEnable || Global::isGamePaused || !camera_) return;
    const PlayerController* player = GameActorManager::player();
    if (hasTarget() && player && player->walker().input().zoomLevel() > 1) return pick();

    Nearest nearest{camera_->ScreenRay(qualityCamera->ToScreenSpace(tap.positions.front()))};
    for (const Engine::Ref<Actor>& unit : ActorManager::EnemyFriendsAlive()) nearest.Try(*unit, 25);
    for (const Engine::Ref<Actor>& commander : ActorManager::EnemiesAlive()) {
        if (opponentEnable) nearest.Try(*commander, 25);
    }
    for (const Engine::Ref<Actor>& thing : ActorManager::OthersAlive()) {
        if (explosiveEnable && !dynamic_cast<ScoreBoxDrone*>(thing.get())) nearest.Try(*thing, 15);
    }
    if (nearest.distance > PickRadius) nearest = MachineAt(nearest.ray);
    if (nearest.actor) Select(nearest.actor, *nearest.point);
}

// ---- Each frame ----

void TargetPicker::FrameStep() {
    if (Global::isGamePaused) return targetUI->object().setActive(false);
    if (screenSizeChange_.IsChanged()) FitToScreen();
    if (hasTarget()) ReviewPick();
}

// Runs after the camera has turned. Otherwise the marker would lag behind its enemy.
void TargetPicker::LateStep() {
    if (!Global::isGamePaused) ShowMarker();
}

// Without smart cover the area of the cover button is left out, so that a press on it picks nobody.
void TargetPicker::FitToScreen() {
    const Vector2 screen = Display::area().size();
    const float size = std::floor(targetUIScaleFactor * (screen.x + screen.y) / 2);
    targetUI->setSize({0.94f * size, size});

    if (!*tapDetector_) return;
    TapGestureDetector& tap = **tapDetector_;
    tap.FitToScreen();
    const bool smart = GlobalSettings::smartCover();
    tap.boundaryFrame = OfScreen(smart ? Rect{0, 0.1f, 0.92f, 0.9f} : Rect{0.02f, 0.1f, 0.89f, 0.9f});
    if (!smart) tap.excludes = {OfScreen({0.42f, 0, 0.16f, 0.36f})};
}

void TargetPicker::ReviewPick() {
    const PlayerController* player = GameActorManager::player();
    if (!selectedEnemy_->health() || selectedEnemy_->isDead()) return Select(nullptr, {});
    if (checkAngleWatch_.isOver()) {
        checkAngleWatch_.Begin(AngleInterval);
        if (IsOutOfField(player, *selectedEnemy_)) return Select(nullptr, {});
    }
    if (selectedTarget_.bone == HitBone::Head && IsLauncher(WeaponOf(player))) Prefer(HitBone::Chest);
}

void TargetPicker::ShowMarker() {
    const HitBone bone = selectedTarget_.bone;
    head->setEnabled(hasTarget() && bone == HitBone::Head);
    leg->setEnabled(hasTarget() && IsLeg(bone));
    chest->setEnabled(hasTarget() && !head->enabled() && !leg->enabled());

    const Engine::Camera* view = Engine::Camera::Main();
    const Vector3 seen = hasTarget() && view ? view->ToScreen(selectedTarget_.position()) : Vector3::Zero;
    targetUI->object().setActive(seen.z > 0); // hidden while the target is behind the camera
    if (seen.z <= 0) return;
    targetUI->setAnchoredPosition(qualityCamera->ToCameraSpace({seen.x, seen.y}) - Display::area().center());
}

} // namespace Olvex::Game

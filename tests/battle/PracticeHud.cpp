/*
 * Turns the wishes of a script, the view and the keys into the input of the player's commander.
 * FrameStep does the work once a frame in a fixed order: it finds the commander, drops an enemy
 * who is gone, picks another, reads the keys, changes the weapon and works the trigger. The
 * methods for scripts mostly record a wish, in the commander's input or in this object, and the
 * next FrameStep acts on it. Aiming itself is left to the script: without the aim input nothing is
 * fired.
 */
#include "tests/battle/PracticeHud.h"

#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "framework/gameplay/input/InputManager.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/hud/controls/TargetPicker.h"

namespace Olvex::Content {

using namespace Game;
using Engine::Object;
using Engine::Vector3;
using Framework::HitBone;
using Framework::Weapons::WeaponState;

namespace {

constexpr float LockTime = 1; // seconds
constexpr int WeaponClasses = 4;

bool IsSlow(WeaponType type) {
    return type == WeaponType::SniperRifle || type == WeaponType::RocketLauncher || type == WeaponType::GrenadeLauncher;
}

} // namespace

void PracticeArmy::Deploy() {
    const auto affordable = std::ranges::find_if(candidates(), &UnitCandidate::isSelectable);
    // Selection goes by index: if the third candidate is the first affordable one, 2 is passed. If
    // there is none, nothing happens.
    if (affordable != candidates().end()) SelectUnit(static_cast<int>(affordable - candidates().begin()));
}

PracticeHud& PracticeHud::Make() {
    Object& object = Object::Make("Controls");
    object.Add<Framework::IO::InputManager>();
    auto& hud = object.Add<PracticeHud>();
    // The mode is read here, so it must be chosen before the battle's scene is built.
    if (!BattleManager::isDailyMissionOrInvasion()) hud.army_ = &object.Add<PracticeArmy>();
    return hud;
}

GameWeapon* PracticeHud::weapon() const { return commander_->inventory()->equippedWeapon(); }

// Needs an enemy, so check selectedEnemy first. The offset is computed with the speed of the
// selected projectile, or 0 with empty hands.
Vector3 PracticeHud::target() const {
    const HitBone bone = HeadshotInsurance::isEnabledForPlayer() ? HitBone::Head : HitBone::Chest;
    const Actor::ActorTarget& point = *enemy_->GetTargetOrAny(bone);
    const float speed = weapon() ? weapon()->selectedProjectile().initialSpeed : 0;
    return point.position() + TargetPicker::GetOffset(*commander_, *enemy_, point, speed);
}

// ---- What a script asks for ----

void PracticeHud::Pick(Actor& enemy) {
    enemy_ = &enemy;
    isPinned_ = true;
}

// Only states the wish; ChangeWeapon equips the weapon later, and moves on to another class if
// this one has no ammunition.
void PracticeHud::SelectWeapon(WeaponClassType type) { commander_->walker().input().setSelectedWeapon(type); }

void PracticeHud::Reload() {
    // Lowering the aim also makes WorkTrigger release the trigger.
    commander_->walker().input().setIsAim(false);
    commander_->walker().input().setReload(true);
}

void PracticeHud::PlayCard(int slot) {
    WarcardEntity* card = Warcards::instance()->GetDeckSlot(slot);
    if (!card || !cardWatch_.isOver() || !BattleManager::battleEnable || BattleManager::isDailyMissionOrInvasion())
        return;
    // Both sides of the wait are kept here: the watch begins with each card, and no other card is
    // played until it is over.
    cardWatch_.Begin(Warcards::ExecuteInterval);
    card->Play();
}

// ---- Each frame ----

void PracticeHud::FrameStep() {
    // Fetched anew in each frame, because he may not exist yet.
    commander_ = GameActorManager::player();
    if (!commander_) return;
    if (!BattleManager::battleEnable) {
        enemy_ = nullptr;
        // Releases the trigger, which would otherwise stay pressed after the battle has ended.
        return commander_->walker().input().setIsFiring(false);
    }
    if (!enemy_ || enemy_->isDead() || !enemy_->isRegistered()) {
        enemy_ = nullptr;
        isPinned_ = false;
    }
    // While the commander aims, the view follows the enemy, so no other one is picked.
    if (!enemy_ || (!isPinned_ && !commander_->walker().input().isAim())) PickByView();
    ReadKeys();
    ChangeWeapon();
    WorkTrigger();
}

void PracticeHud::ReadKeys() {
    for (int slot = 0; slot < Warcards::VIPCardIndex; ++slot) {
        // Slot 0 is F1 and slot 2 is F3.
        if (Engine::Input::WentDown(Engine::KeyCode(int(Engine::KeyCode::F1) + slot))) PlayCard(slot);
    }
}

void PracticeHud::PickByView() {
    const Engine::Place& view = Engine::Camera::Main()->place();
    enemy_ = nullptr;
    // Whoever is 90 degrees or more off the view is ignored, so enemy_ may stay empty. Of enemies
    // at 40, 12 and 25 degrees, the one at 12 is taken; on a tie the earlier one stays.
    float least = 90; // degrees
    for (AliveActors enemies : {ActorManager::EnemyFriendsAlive(), ActorManager::EnemiesAlive()}) {
        for (const Engine::Ref<Actor>& enemy : enemies) {
            const float angle =
                Vector3::Angle(view.forward(), enemy->GetTargetPosition(HitBone::Chest) - view.position());
            if (angle >= least) continue;
            least = angle;
            enemy_ = enemy;
        }
    }
}

// The weapon is changed only behind a cover, unless the commander is disarmed.
void PracticeHud::ChangeWeapon() {
    WalkerInput& input = commander_->walker().input();
    PlayerInventory& inventory = *commander_->inventory();
    if (Disarmed::isPlayerDisarmed()) {
        SelectWeapon(WeaponClassType::Handgun);
        auto* handgun = inventory.GetWeaponItem(WeaponClassType::Handgun);
        // Compared with the weapon in his hands, so that the handgun isn't equipped again in each
        // frame.
        if (handgun && inventory.GetWeapon(WeaponClassType::Handgun) != weapon()) inventory.Equip(handgun);
        return;
    }
    // Looks for the next class with ammunition. From class 2 it goes to 3, 0, 1 and back to 2, so
    // if all are empty the selection ends where it began.
    for (int tried = 0; tried < WeaponClasses; ++tried) {
        const GameWeapon* selected = inventory.GetWeapon(input.selectedWeapon());
        if (selected && selected->hasAmmo()) break;
        SelectWeapon(WeaponClassType((static_cast<int>(input.selectedWeapon()) + 1) % WeaponClasses));
    }

    const BodyState& body = commander_->walker().bodyState();
    GameWeapon* held = weapon();
    // Tried again in each frame until the body is stable and no longer aims.
    if (inventory.GetWeapon(input.selectedWeapon()) == held || !body.isStable() || body.isAim) return;
    if (held && !held->isReloading() && held->selectedProjectile().clipAmmo() == 0) {
        held->RequestReload(); // it will be loaded when it is taken up again
    }
    inventory.Equip(inventory.GetWeaponItem(input.selectedWeapon()));
}

void PracticeHud::WorkTrigger() {
    WalkerInput& input = commander_->walker().input();
    const GameWeapon* held = weapon();
    if (!held) return;
    const bool isReady = held->state() == WeaponState::Ready && held->selectedProjectile().clipAmmo() > 0;
    // Both the wish to aim and the body's actual pose are needed. A grenade can be thrown without
    // an enemy.
    const bool hasAim = input.isAim() && commander_->walker().bodyState().isAim &&
                        (enemy_ || held->entity->type == WeaponType::Grenade);
    const bool isSlow = IsSlow(held->entity->type);
    // A slow weapon has to lock on again for each shot.
    if (!hasAim || (isSlow && !isReady)) {
        lock_.End();
        return input.setIsFiring(false);
    }
    // The firing input keeps its value here, so a quick weapon goes on firing between shots.
    if (!isReady) return;
    // Begins only once per shot: a rocket launcher that is ready at 10.0 s fires at 11.0 s. The
    // shot makes it unready, which ends the lock above. A quick weapon never begins one.
    if (isSlow && !lock_.isEnabled()) lock_.Begin(LockTime);
    if (lock_.isOver()) input.setIsFiring(true);
}

} // namespace Olvex::Content

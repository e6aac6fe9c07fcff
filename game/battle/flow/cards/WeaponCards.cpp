/*
 * Carries out the cards that change the ammunition, rounds or reloads of the commanders' weapons.
 * A DoTheJob looks up the commander concerned, either on the side that plays the card or on the
 * other one, works on the projectile slots of his weapon and shows a sign on him. Two cards leave
 * something behind when DoTheJob returns. ExplosivePistol keeps the opponent's handgun in a
 * static, which isEnabledForOp clears once the rounds are spent, and ExplosiveTiming waits for the
 * weapon to stop firing and refills it a little later.
 */
#include "game/battle/flow/cards/WeaponCards.h"

#include "engine/math/Round.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/database/EqualSettings.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/WeaponNames.h"

namespace Olvex::Game {

using namespace Framework::Managers;
using namespace Framework::Weapons;

namespace {

// Index into the handgun's projectiles; index 0 keeps its ordinary rounds.
constexpr int ExplosiveSlot = 1;
constexpr int ExplosiveRounds = 3;
constexpr float RefillDelay = 0.3f; // seconds

// Accepts a null commander and one without an inventory, so callers need to test only the result.
GameWeapon* WeaponOf(const Actor* commander, WeaponClassType type) {
    const PlayerInventory* inventory = commander ? commander->Find<PlayerInventory>() : nullptr;
    return inventory ? inventory->GetWeapon(type) : nullptr;
}

} // namespace

WeaponEntity::WeaponInfo GrenadeInfoOf(bool player) {
    const WeaponEntity& grenade = *Weapons::instance()->GetWeapon(static_cast<uint8_t>(WeaponNames::Grenade));
    const float own = GameDatabase::rankFactor(), others = GameDatabase::opponentRankFactor();
    // With equal opponents both sides get the lower of the two factors, so neither gains from
    // rank.
    const float power = EqualOpponent() ? std::min(own, others) : player ? own : others;
    // The factor picks a level as a share of the level count, and exact halves go to the even
    // number: 0.25 of 10 levels is 2.5 and gives level 2, while 0.35 gives about 3.5 and so level
    // 3 or 4.
    return grenade.InfoAt(Engine::Round::HalfToEven<int>(power * static_cast<float>(grenade.upgrade().levelCount())));
}

// ---- Ammunition ----

void AmmoBox::AddAmmo(Actor* actor, int percent) {
    const Inventory* inventory = actor && !actor->isDead() ? actor->Find<Inventory>() : nullptr;
    if (!inventory) return;
    for (const InventoryGroup& group : inventory->groups) {
        for (const Engine::Ref<InventoryItem>& item : group.items()) {
            const WeaponItem* carried = item ? item->Find<WeaponItem>() : nullptr;
            if (!carried || !carried->weapon()) continue;
            for (WeaponProjectile& slot : carried->weapon()->projectiles) {
                // Whole-number arithmetic drops the fraction: 25 percent of 30 initial rounds adds
                // 7, and 25 percent of 3 adds none.
                slot.setAmmo(slot.ammo() + slot.defaultAmmo * percent / 100);
            }
        }
    }
}

void AmmoBox::DoTheJob(bool player, float power) {
    Actor* commander = GameActorManager::CommanderOf(player);
    AddAmmo(commander, percent.Lerp(power));
    ShowSign(commander);
}

void AmmoThief::ThiefSpecialAmmo(Actor* source, Actor* destination, int percent) {
    GameWeapon* from = WeaponOf(source, WeaponClassType::Special);
    GameWeapon* to = WeaponOf(destination, WeaponClassType::Special);
    if (!from || !to) return;
    for (size_t i = 0; i < from->projectiles.size(); ++i) {
        WeaponProjectile& slot = from->projectiles[i];
        // The inner maximum makes up for shares that round down to zero: 20 percent of 4 is 0 and
        // becomes 1. The outer minimum then holds it to what the slot has, so an empty slot yields
        // 0 and its count can't fall below zero.
        const int taken = std::min(slot.ammo(), std::max(slot.defaultAmmo * percent / 100, 1));
        slot.setAmmo(slot.ammo() - taken);
        if (from->projectiles.size() != to->projectiles.size()) continue;
        to->projectiles[i].setAmmo(to->projectiles[i].ammo() + taken);
    }
}

void AmmoThief::DoTheJob(bool player, float power) {
    Actor* thief = GameActorManager::CommanderOf(player);
    ThiefSpecialAmmo(GameActorManager::CommanderOf(!player), thief, percent.Lerp(power));
    ShowSign(thief);
}

void EmptyMag::DoTheJob(bool player, float) {
    Actor* victim = GameActorManager::CommanderOf(!player);
    GameWeapon* primary = WeaponOf(victim, WeaponClassType::Primary);
    if (!primary) return;
    // Only the clip is emptied; the spare rounds stay, so the victim loses a reload rather than
    // ammunition.
    primary->selectedProjectile().setClipAmmo(0);
    ShowSign(victim);
}

// ---- Explosives ----

// The handgun changes its slot only in its next step, so the rounds in the explosive slot are counted as well.
bool ExplosivePistol::isEnabledForOp() {
    // Both conditions are needed: the clip may be empty while the explosive slot is still
    // selected, and slot 0 may be selected while explosive rounds remain.
    const bool isSpent = opWeapon_ && opWeapon_->selectedProjectileIndex() == 0 &&
                         opWeapon_->projectiles.at(ExplosiveSlot).clipAmmo() == 0;
    if (isSpent) opWeapon_ = nullptr;
    return static_cast<bool>(opWeapon_);
}

void ExplosivePistol::DoTheJob(bool player, float) {
    Actor* commander = GameActorManager::CommanderOf(player);
    GameWeapon* handgun = WeaponOf(commander, WeaponClassType::Handgun);
    if (!handgun) return;
    if (!player) opWeapon_ = handgun;
    // Only a handgun with a single slot gets a copy; later uses of the card fill the same second
    // slot again. The push may move the elements, so the reference to the slot is taken after it.
    if (handgun->projectiles.size() == 1) handgun->projectiles.push_back(handgun->selectedProjectile().Clone());

    WeaponProjectile& slot = handgun->projectiles.at(ExplosiveSlot);
    slot.name = "Explosive" + slot.name;
    slot.bulletPrefab = &Engine::Templates::at(bulletPrefab);
    slot.explosionParams = player ? playerParams : opponentParams;
    // The damage is written into the parameters that the card itself holds. Each side has its own,
    // so one side's grenade level doesn't overwrite the other's.
    slot.explosionParams->damage = GrenadeInfoOf(player).damage;
    slot.equipTime = 0;
    slot.infinitClip = slot.infinitAmmo = false;
    slot.clipSize = slot.maxAmmo = slot.defaultAmmo = ExplosiveRounds;
    // All rounds sit in the clip and none are spare, which is why isEnabledForOp can look at the
    // clip alone.
    slot.setAmmo(0);
    slot.setClipAmmo(ExplosiveRounds);
    handgun->ChangeProjectile(ExplosiveSlot);
    ShowSign(commander);
}

void ExplosiveTiming::DoTheJob(bool player, float) {
    HumanControllerBase* commander = GameActorManager::CommanderOf(player);
    if (!commander) return;
    commander->walker().IgnoreNextReload();
    if (GameWeapon* explosive = WeaponOf(commander, WeaponClassType::Explosive)) {
        explosive->fireStoped.Add(this, &ExplosiveTiming::HandleFireStopped);
    }
    ShowSign(commander);
}

void ExplosiveTiming::HandleFireStopped(Weapon& weapon) {
    // Unsubscribes at once, so that one use of the card pays for one refill and not for each later
    // shot.
    weapon.fireStoped.Remove(this, &ExplosiveTiming::HandleFireStopped);
    Start(Refill(&weapon));
}

Engine::Routine ExplosiveTiming::Refill(Engine::Ref<Weapon> weapon) {
    co_await Engine::Seconds(RefillDelay);
    // The weapon may be gone after the wait, hence the test. The round goes into whichever slot is
    // selected at this moment.
    if (weapon) weapon->selectedProjectile().setClipAmmo(1);
}

} // namespace Olvex::Game

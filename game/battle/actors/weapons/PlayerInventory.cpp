/*
 * Fills the first group with the weapons of a commander's record and fits the figure's clips to
 * the one in his hand. Started picks the record and the side, LoadWeapons goes through the
 * classes, and LoadWeapon copies a template, lets Arm set it up and then picks it up. The order of
 * loading matters, because GetWeaponItem uses the number of a class as a position in the group. A
 * change of the equipped item comes back as an event, which exchanges the animator's controller.
 */
#include "game/battle/actors/weapons/PlayerInventory.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/text/NumberText.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/LayerValidator.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Engine;

using Framework::HitSource;
using Framework::Managers::InventoryGroup;
using Framework::Managers::InventoryItem;
using Framework::Weapons::WeaponProjectile;

namespace {

constexpr float RecommitDelay = 0.1f;
constexpr float CoverSpeed = 1.5f;
constexpr float GrenadeCoverSpeed = 1.3f;
constexpr float HandGunnerInterval = 0.5f;

// Returns none without settings or without a slot in them, so callers must allow for that.
Object* SpareSlot() {
    const GlobalSettings* settings = GlobalSettings::myInstance();
    return settings ? settings->wpDisarmSlot.get() : nullptr;
}

// A band of 20 percent makes 10 of a value of 50; a band that isn't enabled makes 0.
float ShareOf(const PowerBand& band, float value) {
    return band.enable() ? value * static_cast<float>(band.percent()) / 100 : 0;
}

// With equal settings, GetInfo already uses the lower level of the two sides.
WeaponEntity::WeaponInfo InfoFor(const WeaponEntity& weapon, HitSource source, const UserInfo* userInfo) {
    // Without a record the weapon gets level 0.
    WeaponEntity::WeaponInfo info = weapon.GetInfo(userInfo ? userInfo->GetWeapon(weapon.weaponId).upgradeLevel() : 0);
    const bool bandsCount = BattleManager::gameMode == GameMode::FriendBattle && !BattleManager::equalSettings;
    if (bandsCount && source == HitSource::Player) {
        // With bands of 20 and 25 percent, a damage of 50 rises to 60, and a reload time of 2
        // falls to 1.5.
        info.damage += ShareOf(SaveGame::profile().damagePW(), info.damage);
        info.reloadTime -= ShareOf(SaveGame::profile().reloadPW(), info.reloadTime);
    }
    return info;
}

} // namespace

void PlayerInventory::Created() {
    WalkerInventory::Created();
    // Added before Started loads the weapons, so a weapon that is equipped while they load is
    // handled too.
    groups.at(0).equippedItemChanged.Add(this, &PlayerInventory::HandleEquippedItemChanged);
}

void PlayerInventory::GetReferences() {
    WalkerInventory::GetReferences();
    animatorManager_ = Find<WalkerAnimatorManager>();
}

InventoryItem* PlayerInventory::GetWeaponItem(WeaponClassType type) const {
    const auto& items = groups.at(0).items();
    const auto index = static_cast<size_t>(type);
    // The smaller of the two sizes is the limit: with one item loaded, index 3 gives none instead
    // of reading past the end.
    return index < std::min(items.size(), std::size(WeaponClassNames)) ? items[index].get() : nullptr;
}

GameWeapon* PlayerInventory::GetWeapon(WeaponClassType type) const { return WeaponOf(GetWeaponItem(type)); }

// ---- Loading ----

void PlayerInventory::Started() {
    // Must come first: the loop below changes the loaded weapons, and overrules what ConfigWeapon
    // set for infinitAmmo.
    LoadOwnWeapons();
    if (!BattleManager::isMultiplayer() || Find<PlayerController>()) return;
    for (const Ref<InventoryItem>& item : groups.front().items()) { // the other device counts his rounds
        if (GameWeapon* weapon = WeaponOf(item.get())) weapon->selectedProjectile().infinitAmmo = true;
    }
}

// A figure without a commander's controller gets the player's own record, as does the player's
// commander. The test for PlayerController has to stay ahead of the one for OpponentController, or
// a player without the latter would load as PlayerFriend.
void PlayerInventory::LoadOwnWeapons() {
    const auto* commander = Find<HumanControllerBase>();
    if (!commander || Find<PlayerController>()) return LoadWeapons(*SaveGame::profile().player(), HitSource::Player);
    if (!Find<OpponentController>()) return LoadWeapons(commander->data(), HitSource::PlayerFriend); // in a mission
    LoadWeapons(commander->data(), CommanderSource(commander->actorType() == ActorType::Player));
}

void PlayerInventory::LoadWeapons(const UserData& userData, HitSource source) {
    InventoryGroup& group = groups.at(0);
    // Set before the first Pickup, so that the mode and the slots are in place for the weapons
    // that don't go into his hand.
    group.disarmMode = Framework::Managers::InventoryItemDisarmMode::AttachToSlot;
    // Slots that the figure brings along take precedence; the spare one only fills an empty list.
    if (group.disarmSlots.empty() && SpareSlot()) group.disarmSlots = {SpareSlot()};

    const UserInfo* info = userData.info.get();
    LoadWeapon(userData.primaryWeapon(), WeaponClassType::Primary, source, info);
    // The flag is read here, during loading, so setting it later removes nothing.
    if (onlyPrimaryWeapon_) return;
    LoadWeapon(userData.specialWeapon(), WeaponClassType::Special, source, info);
    LoadWeapon(userData.explosiveWeapon(), WeaponClassType::Explosive, source, info);
    LoadWeapon(userData.handGunWeapon(), WeaponClassType::Handgun, source, info);
}

void PlayerInventory::LoadWeapon(const WeaponEntity& weapon, HitSource source, const UserInfo* userInfo) {
    // Passes on just the id and the class; the entry is looked up again in the catalogue.
    LoadWeapon(weapon.weaponId, weapon.weaponClass().type, source, userInfo);
}

void PlayerInventory::LoadWeapon(uint8_t weaponId, WeaponClassType classType, HitSource source,
                                 const UserInfo* userInfo) {
    WeaponEntity* entity = Weapons::instance()->GetWeapon(weaponId);
    if (!entity) {
        Log::Warning(NumberText::Format("Can not find weapon id '{0}'", int{weaponId}), this);
        entity = Weapons::instance()->GetDefaultWeapon(classType);
    }
    // The default weapon may be missing too. Then, as without a template, nothing is picked up.
    const Object* model = entity ? Templates::Find(entity->gamePath()) : nullptr;
    if (!model) return;

    auto& item = model->Copy().Need<Framework::Weapons::WeaponItem>();
    // Takes the id from the entry, since it differs from weaponId when the default weapon has
    // stepped in.
    item.itemType = entity->weaponId;
    // Comes before Pickup, because the inventory may ask for a disarm slot or for clips at once,
    // and PlayerInventoryBackPack needs the weapon's entity to find its slot.
    if (auto* weapon = item.Find<GameWeapon>()) Arm(*weapon, *entity, source, userInfo);
    Pickup(&item);
}

void PlayerInventory::Arm(GameWeapon& weapon, WeaponEntity& entity, HitSource source, const UserInfo* userInfo) {
    weapon.entity = &entity;
    weapon.source = source;
    LayerValidator::Validate(weapon);
    // Shots of other commanders don't raise the event for the player's shots.
    if (Find<PlayerController>()) weapon.shoot.Add(this, &PlayerInventory::HandleShoot);
    weapon.selectedProjectile().initialSpeed = entity.bulletSpeed;
    weapon.Apply(InfoFor(entity, source, userInfo), IsOfPlayerSide(source));
    // Comes last, so that a subclass can rely on the entity, and Apply doesn't overwrite what it
    // changes in the slot.
    ConfigWeapon(weapon);
}

void PlayerInventory::HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs& shot) {
    GameEvents::RaisePlayerShot(shot);
}

// ---- The figure's clips ----

const PlayerEntity::AnimationData* PlayerInventory::FindAnimationData(PlayerAnimationType type) {
    // The result points into the list of the PlayerEntity, so it must not outlive a change of that
    // list. A type without an entry gives none.
    const auto& animations = PlayerEntity::instance()->animations;
    const auto found = std::ranges::find(animations, type, &PlayerEntity::AnimationData::type);
    return found == animations.end() ? nullptr : &*found;
}

void PlayerInventory::HandleEquippedItemChanged(InventoryGroup&) {
    // May be none, as with empty hands; then the loop switches off the aids of all the weapons.
    const GameWeapon* weapon = equippedWeapon();
    for (const Ref<InventoryItem>& item : groups.at(0).items()) {
        GameWeapon* other = WeaponOf(item.get());
        if (!other || other == weapon) continue;
        other->EnableLaser(false); // he may have aimed until now
        if (other->curve) other->curve->setActive(false);
    }
    const PlayerEntity::AnimationData* animation = weapon ? FindAnimationData(weapon->animationType) : nullptr;
    // Without an entry for the weapon's type, the figure keeps the clips it has.
    if (!animation || !animatorManager_) return;

    WalkerAnimatorManager& body = *animatorManager_;
    // The controller is exchanged first, so that the values set after it are meant for the new
    // one.
    body.animator().setController(animation->controller);
    body.Recommit(RecommitDelay);
    body.coverSpeed->setValue(animation->type == PlayerAnimationType::Grenade ? GrenadeCoverSpeed : CoverSpeed);
    // The weapon before may have been firing at the moment of the change, so the firing state is
    // ended here.
    body.isFiring->setValue(false);
    body.fastStopFire->Set();
}

// ---- The kinds ----

Object* PlayerInventoryBackPack::GetDisarmSlot(const std::vector<Ref<Object>>& slots, int, const InventoryItem& item) {
    // Ignores the selected slot and goes by class: number 2 hangs in slots[2]. A class beyond the
    // list, or a weapon without an entry, goes to the spare slot.
    const GameWeapon* weapon = WeaponOf(&item);
    if (!weapon || !weapon->entity) return SpareSlot();
    const auto index = static_cast<size_t>(weapon->entity->weaponClass().type);
    return index < slots.size() ? slots[index].get() : SpareSlot();
}

void InvaderInventory::ConfigWeapon(GameWeapon& weapon) {
    const Zub::Service::InvasionData& invasion = LeagueManager::squad()->invasion();
    WeaponProjectile& slot = weapon.selectedProjectile();
    // Also clears the flag on weapons that the invasion doesn't name.
    slot.infinitClip = weapon.entity->weaponId == invasion.weaponType;
    if (!slot.infinitClip) {
        slot.infinitAmmo = false;
        // Takes away the rounds in reserve, so that just those in the clip remain.
        slot.setAmmo(0);
    }
    // Depends on the kind of invasion, not on the weapon, so it slows or speeds up all his weapons
    // alike. At 0.5, firesSingleShots holds for this slot.
    if (invasion.invadeType == Zub::Service::InvadeType::HandGunner) slot.fireInterval = HandGunnerInterval;
}

} // namespace Olvex::Game

/*
 * Turns events about warcards and weapons into progress of assignments. The base class calls
 * Listen with true on activation and with false on deactivation, so the handlers run only in
 * between. The card kinds add 1 for each matching card, while the weapon kind takes over the
 * highest level found.
 */
#include "game/database/goals/assignments/ArsenalAssignments.h"

#include "engine/base/Log.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Weapons.h"

namespace Olvex::Game {

// ---- Warcards ----

void ASS_PlayWarcard::Listen(bool on) { Hook(on, GameEvents::warcardExecuted, &ASS_PlayWarcard::OnWarcardExecuted); }

void ASS_PlayWarcard::OnWarcardExecuted(WarcardEntity& card, bool player) {
    if (player && Counts(card)) Add(1);
}

bool Ass_DeployBuddyCard::Counts(const WarcardEntity& card) const { return card.type == WarcardType::Buddy; }

void ASS_CraftAGoldWarcard::Listen(bool on) {
    Hook(on, GameEvents::warcardCrafted, &ASS_CraftAGoldWarcard::OnWarcardCrafted);
}

void ASS_CraftAGoldWarcard::OnWarcardCrafted(WarcardEntity& card) {
    if (card.type == WarcardType::Gold) Add(1);
}

// ---- Weapons ----

void ASS_UpgradeSpecialWeapon::Recheck() {
    for (const Engine::Ref<WeaponEntity>& weapon : *Weapons::instance()) Consider(*weapon);
}

void ASS_UpgradeSpecialWeapon::Listen(bool on) {
    if (database()) Hook(on, database()->entityUpgraded, &ASS_UpgradeSpecialWeapon::OnEntityUpgraded);
}

void ASS_UpgradeSpecialWeapon::OnEntityUpgraded(int upgradeId) {
    // An upgrade that is ignored here is not lost, since the next Recheck reads the levels of all
    // weapons.
    if (!IsActiveStarter()) return;
    const EntityUpgrade* upgrade = database()->GetUpgradeInChildren(upgradeId);
    if (!upgrade) return Engine::Log::Warning(Engine::NumberText::Format("Invalid upgrade id {0}", upgradeId));
    if (const auto* weapon = upgrade->object().FindAbove<WeaponEntity>()) Consider(*weapon);
}

void ASS_UpgradeSpecialWeapon::Consider(const WeaponEntity& weapon) {
    // With a sniper rifle at level 4 and a shotgun at level 6 the progress is 6, not 10.
    if (weapon.type == WeaponType::SniperRifle || weapon.type == WeaponType::Shotgun) {
        KeepBest(weapon.upgrade().currentLevel());
    }
}

} // namespace Olvex::Game

/*
 * Keeps the weapon buttons in step with the player's weapons. The selection and the reload sign
 * follow events, which can be bound only when the player has a weapon, so a routine waits for
 * that. The ammunition text has no event and compares the numbers in each frame instead. The icon
 * is read once at the start from the equipped weapons, without waiting for the player.
 */
#include "game/hud/weapons/WeaponButtons.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "framework/ui/values/Fills.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/equipment/Weapons.h"
#include "game/hud/controls/MainPlayerInput.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"

namespace Olvex::Game {

using Engine::Color;
using Framework::Format::Convert;
using Framework::Weapons::Weapon;

// ---- SelectedWeaponHud ----

void SelectedWeaponHud::Started() {
    reload->setActive(false);
    GameEvents::disarm.Add(this, &SelectedWeaponHud::OnArmsChanged);
    GameEvents::rearm.Add(this, &SelectedWeaponHud::OnArmsChanged);
    Start(Bind());
}

// Waits frame by frame until the player holds a weapon, then subscribes to the events of the
// weapon that belongs to this button.
Engine::Routine SelectedWeaponHud::Bind() {
    while (!Glance::WeaponOf(GameActorManager::player())) co_await Engine::NextFrame();

    const PlayerController* commander = GameActorManager::player();
    if (auto* controls = MainPlayerInput::instance()) controls->weaponChanged.Add(this, &SelectedWeaponHud::ShowChoice);
    // The player may have no weapon of this class; then the button only reacts to the selection
    // and to disarming.
    if (GameWeapon* weapon = Glance::WeaponOf(commander, type)) {
        weapon->reload.Add(this, &SelectedWeaponHud::OnReload);
        weapon->reloadCompleted.Add(this, &SelectedWeaponHud::OnReloadOver);
        weapon->reloadCancel.Add(this, &SelectedWeaponHud::OnReloadOver);
    }
    // The weapon in hand was chosen before the subscription, so the first choice is passed on by
    // hand.
    ShowChoice(Glance::WeaponOf(commander)->entity->weaponClass().type);
}

void SelectedWeaponHud::ShowChoice(WeaponClassType chosen) {
    constexpr Color Shade(0, 0, 0, 0.39f);
    // Nothing is coloured unless the state changes. As selected_ starts as false, a button that
    // isn't chosen at first keeps the colours of its template, which should therefore look
    // unselected.
    if (selected_ == (chosen == type)) return;
    selected_ = chosen == type;
    text->setColor(selected_ ? Color::Black : Color::White);
    // The outline takes the opposite colour of the text, so that the text stays readable on both
    // backgrounds.
    if (auto* outline = text->Find<Engine::OutlineEffect>()) outline->setColor(selected_ ? Color::White : Color::Black);
    for (const auto& image : images) image->setColor(selected_ ? Colors::SelectedBorder.normal : Shade);
}

void SelectedWeaponHud::OnReload(Weapon& weapon, const Framework::Weapons::WeaponReloadEventArgs&) {
    reload->setActive(true);
    // The gauge gets the full reload time of the current projectile and runs by itself; the sign
    // is hidden by OnReloadOver.
    reloadFill->Fill(weapon.selectedProjectile().reloadTime);
}

// Serves both a completed and a cancelled reload.
void SelectedWeaponHud::OnReloadOver(Weapon&) { reload->setActive(false); }

void SelectedWeaponHud::OnArmsChanged(bool player) {
    // The argument only tells whose arms changed. The new state is read from Disarmed, so one
    // handler serves both events.
    if (player && disabled) disabled->setActive(Disarmed::isPlayerDisarmed());
}

// ---- SelectedWeaponIcon ----

void SelectedWeaponIcon::Started() {
    const WeaponEntity* weapon = Weapons::instance()->GetEquippedWeapon(type);
    if (weapon) object().Need<Engine::Image>().setSprite(weapon->icon.Load());
}

// ---- PlayerWeaponAmmoText ----

void PlayerWeaponAmmoText::Created() {
    text_ = &object().Need<Engine::Label>();
    text_->setText("");
}

void PlayerWeaponAmmoText::Started() { emptySign->setActive(false); }

void PlayerWeaponAmmoText::FrameStep() {
    // Looked up in each frame until it is found, and then kept.
    if (!weapon_) weapon_ = Glance::WeaponOf(GameActorManager::player(), type);
    if (!weapon_) return;
    const auto& slot = weapon_->selectedProjectile();
    // The second number of the text: for explosives it includes what is in the clip.
    const int ammo = type == WeaponClassType::Explosive ? slot.totalAmmo() : slot.ammo();
    // Avoids building the text anew in frames in which neither number has changed.
    if (slot.clipAmmo() == clipAmmo_ && ammo == ammo_) return;
    clipAmmo_ = slot.clipAmmo();
    ammo_ = ammo;
    Write();
}

void PlayerWeaponAmmoText::Write() const {
    const auto& slot = weapon_->selectedProjectile();
    // Counts the total, so an empty clip with ammunition in reserve still shows numbers.
    const bool isEmpty = slot.totalAmmo() < 1;
    emptySign->setActive(isEmpty);
    if (isEmpty) return text_->setText(Texts::Empty());
    // With 5 in the clip this gives "5/∞" if infinitClip is set, whatever the second number is.
    text_->setText(Convert(clipAmmo_) + "/" + (slot.infinitClip ? "∞" : Convert(ammo_)));
}

} // namespace Olvex::Game

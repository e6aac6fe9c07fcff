/*
 * Adds a random amount to a weapon's spread in each step while a shake runs. An event raised
 * through shakeAll reaches Shake, which accepts or ignores it; FrameStep then applies it until the
 * time is over and Stop restores the slot. slot_ and baseSpread_ belong together: they name the
 * raised slot and its spread from before.
 */
#include "framework/gameplay/weapons/effects/WeaponSpreadShake.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

using namespace Engine;

Event<WeaponSpreadShake::Sender, const WeaponSpreadShakeEventArgs&>& WeaponSpreadShake::shakeAll() {
    static Event<Sender, const WeaponSpreadShakeEventArgs&> event;
    return event;
}

void WeaponSpreadShake::Created() {
    setEnabled(false);
    weapon_ = &object().Need<Weapon>();
    DynamicBehaviour::Created();
}

void WeaponSpreadShake::HookEvents() {
    DynamicBehaviour::HookEvents();
    shakeAll().Add(this, &WeaponSpreadShake::HandleShakeAll);
}

void WeaponSpreadShake::Shake(const WeaponSpreadShakeParams& shake, const Vector3& source) {
    if (shakeWatch_.isEnabledButNotOver() && shake.priority < shake_.priority) return;
    float strength = 1;
    if (shake.byDistance) {
        const float distance = Vector3::Distance(place().position(), source);
        // At 15 metres with a range of 20, strength becomes 1 - 0.75 = 0.25. This return also
        // keeps a range of 0 from reaching the division.
        if (distance >= shake.range) return;
        strength -= distance / shake.range;
    }
    // Only the first of overlapping shakes saves the spread; a later one would mistake the raised
    // spread for the base.
    if (!shakeWatch_.isEnabled()) TakeSelectedSlot();
    shake_ = shake;
    shake_.intensity *= strength;
    shakeWatch_.Begin(shake.totalTime(), realTime);
    setEnabled(true);
}

void WeaponSpreadShake::Stop() {
    if (!shakeWatch_.isEnabled()) return;
    shakeWatch_.End();
    RestoreSlot();
    setEnabled(false);
}

void WeaponSpreadShake::FrameStep() {
    if (shakeWatch_.isOver()) return Stop();
    // If the selection changes during a shake, the old slot must get its spread back before the
    // new slot's values replace it.
    if (slot_ != weapon_->selectedProjectileIndex()) {
        RestoreSlot();
        TakeSelectedSlot();
    }
    const float x = Random::Range(0.0f, shake_.intensity.x);
    const float y = Random::Range(0.0f, shake_.intensity.y);
    weapon_->selectedProjectile().spread = baseSpread_ + Vector2(x, y) * weight();
}

float WeaponSpreadShake::weight() const {
    const float time = shakeWatch_.elapsedTime();
    // With fadeIn 1, duration 2 and fadeOut 2, fadingOut is 1 after 4 seconds and the share 0.5. A
    // fadeIn of 0 skips the first branch and its division.
    const float fadingOut = time - (shake_.fadeIn + shake_.duration);
    float share = 1;
    if (time < shake_.fadeIn) {
        share = time / shake_.fadeIn;
    } else if (fadingOut > 0) {
        share = 1 - fadingOut / shake_.fadeOut;
    }
    return shake_.smoothFading ? Math::SmoothStep(0, 1, share) : share;
}

void WeaponSpreadShake::TakeSelectedSlot() {
    slot_ = weapon_->selectedProjectileIndex();
    baseSpread_ = weapon_->selectedProjectile().spread;
}

void WeaponSpreadShake::RestoreSlot() { weapon_->projectiles.at(static_cast<size_t>(slot_)).spread = baseSpread_; }

void WeaponShakeOnEnable::Enabled() {
    StaticBehaviour::Enabled();
    WeaponSpreadShake::RaiseShakeAll(this, shake, place().position());
}

} // namespace Olvex::Framework::Weapons

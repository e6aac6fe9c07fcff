/*
 * Each shot starts the Fading on the same object, and FrameStep turns its alpha into an offset
 * from the saved rest pose. Offsets start from that pose and not from the present one, so repeated
 * kicks don't add up.
 */
#include "framework/gameplay/weapons/effects/WeaponKick.h"

#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void WeaponKick::GetReferences() {
    DynamicBehaviour::GetReferences();
    fading_ = &object().Need<Fading>();
}

void WeaponKick::HookEvents() {
    DynamicBehaviour::HookEvents();
    if (weapon) weapon->shoot.Add(this, &WeaponKick::HandleShoot);
}

void WeaponKick::SaveAsRestPoint() {
    restPosition_ = place().localPosition();
    restAngles_ = place().localEulerAngles();
    restScale_ = place().localScale();
}

void WeaponKick::HandleShoot(Weapon&, const WeaponShootEventArgs&) {
    fading_->Fade();
    kicked_ = true;
}

void WeaponKick::FrameStep() {
    if (fading_ && fading_->isFading()) {
        Pose(fading_->alpha());
    } else if (std::exchange(kicked_, false)) {
        // The last fading frame may have left a small kick, so one more pose puts the object
        // exactly at rest.
        Pose(0);
    }
}

void WeaponKick::Pose(float kick) {
    if (positionEnable) place().setLocalPosition(restPosition_ + place().localRotation() * (deltaPosition * kick));
    if (rotationEnable) place().setLocalEulerAngles(restAngles_ + deltaRotation * kick);
    if (scaleEnable) place().setLocalScale(restScale_ + deltaScale * kick);
}

} // namespace Olvex::Framework::Weapons

/*
 * Finds the weapon and the sound source, then answers the weapon's empty, reload and reloadCancel
 * events. Derived classes choose the reload clip in PlayReloadSound and hand it to
 * PlayReloadSoundClip, which times it for a possible cancellation. GetReferences must run before
 * HookEvents.
 */
#include "framework/gameplay/weapons/sounds/WeaponSoundBase.h"

#include "engine/base/Log.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework::Weapons {

void WeaponSoundBase::ValuesEdited() {
    if (!weapon) weapon = Find<Weapon>();
}

void WeaponSoundBase::GetReferences() {
    StaticBehaviour::GetReferences();
    if (!weapon) weapon = Find<Weapon>();
    // Throwing here lets the other methods and the derived classes use weapon unchecked. A missing
    // source costs only the sound.
    if (!weapon) throw Engine::MissingComponent("Weapon not found");
    audioSource_ = Find<Engine::SoundSource>();
    if (!audioSource_) Engine::Log::Warning("Can not find AudioSource of weapon", this);
}

void WeaponSoundBase::CheckSoundCount(size_t sets) {
    if (sets < weapon->projectiles.size()) {
        Engine::Log::Warning("Not enough sound defined for each projectile of weapon", this);
    }
}

void WeaponSoundBase::HookEvents() {
    StaticBehaviour::HookEvents();
    weapon->empty.Add(this, &WeaponSoundBase::HandleEmpty);
    weapon->reload.Add(this, &WeaponSoundBase::HandleReload);
    weapon->reloadCancel.Add(this, &WeaponSoundBase::HandleReloadCancel);
}

void WeaponSoundBase::HandleReload(Weapon&, const WeaponReloadEventArgs& args) { PlayReloadSound(args.isComplete); }

void WeaponSoundBase::PlaySound(const Clip& clip) {
    if (audioSource_ && clip) PlayOneShot(audioSource_, clip, SoundCategory::FX);
}

void WeaponSoundBase::PlayReloadSoundClip(const Clip& clip) {
    if (!clip) return;
    PlaySound(clip);
    // Once this time is over, CancelReloadSound no longer stops the source, which would cut off
    // its other sounds.
    reloadWatch_.Begin(static_cast<float>(clip->length()));
}

void WeaponSoundBase::CancelReloadSound() {
    if (audioSource_ && reloadWatch_.isEnabledButNotOver()) audioSource_->Stop();
    reloadWatch_.End();
}

} // namespace Olvex::Framework::Weapons

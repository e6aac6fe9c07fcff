/*
 * Picks clips by the weapon's selected slot: a random fire clip for each shoot event, and a reload
 * clip when the base class asks for one.
 */
#include "framework/gameplay/weapons/sounds/WeaponSound.h"

#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void WeaponSound::GetReferences() {
    WeaponSoundBase::GetReferences();
    CheckSoundCount(sounds.size());
}

void WeaponSound::HookEvents() {
    WeaponSoundBase::HookEvents();
    weapon->shoot.Add(this, &WeaponSound::HandleShoot);
}

const WeaponSound::SoundData* WeaponSound::GetSoundData(int index) const {
    // With 2 sets, index 5 gives min(5, 1) = 1, the last set. Emptiness is checked first because
    // size() - 1 would wrap round to a huge number.
    return sounds.empty() ? nullptr : &sounds[std::min(static_cast<size_t>(index), sounds.size() - 1)];
}

void WeaponSound::PlayFireSound() {
    const SoundData* data = GetSoundData(weapon->selectedProjectileIndex());
    const Engine::Random::ForShow chance;
    if (data && !data->fires.empty()) PlaySound(Utility::Random(data->fires));
}

void WeaponSound::PlayReloadSound(bool complete) {
    const SoundData* data = GetSoundData(weapon->selectedProjectileIndex());
    if (data) PlayReloadSoundClip(complete && data->completeReload ? data->completeReload : data->reload);
}

} // namespace Olvex::Framework::Weapons

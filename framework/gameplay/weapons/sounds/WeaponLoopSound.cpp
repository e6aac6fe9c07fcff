/*
 * Plays the start clip when firing begins, switches the source to the loop once that clip's length
 * has passed, and plays the stop clip when firing ends. isFiring_ filters out repeated start and
 * stop events.
 */
#include "framework/gameplay/weapons/sounds/WeaponLoopSound.h"

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework::Weapons {

void WeaponLoopSound::GetReferences() {
    WeaponSoundBase::GetReferences();
    CheckSoundCount(sounds.size());
}

void WeaponLoopSound::HookEvents() {
    WeaponSoundBase::HookEvents();
    weapon->fireStarted.Add(this, &WeaponLoopSound::HandleFireStarted);
    weapon->fireStoped.Add(this, &WeaponLoopSound::HandleFireStopped);
}

const WeaponLoopSound::SoundData& WeaponLoopSound::selected() const {
    // The reference must outlive the call, hence a static object; its clips are empty and play
    // nothing. A negative index turns huge in the cast and ends here too.
    static const SoundData silence;
    const auto index = static_cast<size_t>(weapon->selectedProjectileIndex());
    return index < sounds.size() ? sounds[index] : silence;
}

void WeaponLoopSound::HandleFireStarted(Weapon& sender) {
    if (std::exchange(isFiring_, true)) return;
    const Clip& start = selected().start;
    // Without a start clip the watch lasts 0 seconds, so the loop needn't wait.
    startWatch_.Begin(start ? static_cast<float>(start->length()) : 0, sender.ignoreTimeScale);
    PlaySound(start);
}

void WeaponLoopSound::FrameStep() {
    if (!startWatch_.isEnabledAndOver()) return;
    // Ending the watch makes the switch happen once per burst; otherwise the loop would restart at
    // each step.
    startWatch_.End();
    Engine::SoundSource* source = audioSource();
    if (!source) return;
    source->Stop();
    source->setClip(selected().loop);
    source->setLoop(true);
    source->volume = UserVolume(SoundCategory::FX).value_or(source->volume);
    source->Play();
}

void WeaponLoopSound::HandleFireStopped(Weapon&) {
    if (!std::exchange(isFiring_, false)) return;
    // If firing stops during the start clip, this keeps the loop from starting afterwards.
    startWatch_.End();
    if (Engine::SoundSource* source = audioSource()) {
        source->setLoop(false);
        source->Stop();
        source->setClip(nullptr);
    }
    PlaySound(selected().stop);
}

void WeaponLoopSound::PlayReloadSound(bool complete) {
    const SoundData& data = selected();
    PlayReloadSoundClip(complete && data.completeReload ? data.completeReload : data.reload);
}

} // namespace Olvex::Framework::Weapons

/*
 * Writes the user's volume, times a factor, into the object's sound sources whenever it is
 * enabled.
 */
#include "framework/presentation/audio/SoundVolume.h"

#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework {

void SoundVolume::Enabled() {
    StaticBehaviour::Enabled();
    SetVolume();
}

void SoundVolume::SetVolume() {
    // Without `Global` the volume is 0, so the sources fall silent.
    const float volume = UserVolume(category).value_or(0) * volumeFactor;
    for (Engine::SoundSource* source : object().FindAll<Engine::SoundSource>()) source->volume = volume;
}

} // namespace Olvex::Framework

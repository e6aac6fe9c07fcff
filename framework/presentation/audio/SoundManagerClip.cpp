#include "framework/presentation/audio/SoundManagerClip.h"

#include "framework/presentation/audio/SoundManager.h"

namespace Olvex::Framework {

void SoundManagerClip::Play() { SoundManager::Play(soundIndex); }

void SoundManagerClip::Enabled() {
    if (playOnAwake) Play();
}

} // namespace Olvex::Framework

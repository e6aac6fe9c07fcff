/*
 * Draws random clips and plays them on a component's sound source. DrawClip and NeedSource also
 * serve other sound components; both may return null, so callers have to check the result.
 */
#include "framework/presentation/audio/RandomSound.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Random.h"

namespace Olvex::Framework {

using namespace Engine;

Ref<SoundClip> DrawClip(const SoundClips& clips, Component& drawer) {
    if (clips.empty()) return nullptr;
    const Random::ForShow chance;
    // Relies on Range leaving out its upper limit: with 3 clips, the index must be from 0 to 2.
    const int index = Random::Range(0, static_cast<int>(clips.size()));
    const Ref<SoundClip>& clip = clips[static_cast<size_t>(index)];
    if (!clip) {
        Log::Warning("the sound clip at index " + std::to_string(index) + " is invalid: " + drawer.object().name,
                     &drawer);
    }
    return clip;
}

SoundSource* NeedSource(Component& component) {
    SoundSource* source = component.Find<SoundSource>();
    if (!source) {
        Log::Warning(component.type().name() + " needs a sound source: " + component.object().name, &component);
    }
    return source;
}

void RandomSound::Created() {
    StaticBehaviour::Created();
    audio_ = NeedSource(*this);
}

void RandomSound::Enabled() {
    StaticBehaviour::Enabled();
    // PlaySound is virtual, so a derived class's version is used here as well.
    if (playOnAwake) PlaySound();
}

void RandomSound::PlaySound() {
    // Silent, because NeedSource has already logged the warning in Created.
    if (!audio_) return;
    const Ref<SoundClip> clip = DrawClip(sounds, *this);
    if (!clip) return;
    if (onShot) {
        audio_->PlayOnce(clip);
        return;
    }
    // The source has one clip, so the present sound ends before the new one is set.
    audio_->Stop();
    audio_->setClip(clip);
    audio_->Play();
}

} // namespace Olvex::Framework

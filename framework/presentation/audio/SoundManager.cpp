/*
 * Plays sounds by index, name or clip through the manager that was created last; without one,
 * nothing happens. The first two forms look up a clip and pass it to the third.
 */
#include "framework/presentation/audio/SoundManager.h"

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework {

using namespace Engine;

namespace {
Ref<SoundManager> instance;
}

void SoundManager::Created() {
    instance = this;
    audio_ = Find<SoundSource>();
}

void SoundManager::Play(int index) {
    // An index outside the list is ignored.
    if (!instance || index < 0 || index >= static_cast<int>(instance->clips.size())) return;
    Play(instance->clips[static_cast<size_t>(index)].audio);
}

void SoundManager::Play(std::string_view name) {
    if (!instance) return;
    // Of several clips with the same name the first is played; an unknown name plays nothing.
    for (const Clip& clip : instance->clips) {
        if (clip.name == name) return Play(clip.audio);
    }
}

void SoundManager::Play(const Ref<SoundClip>& clip) {
    if (instance) PlayOneShot(instance->audio_, clip, SoundCategory::FX, instance->volumeScale);
}

} // namespace Olvex::Framework

/*
 * Reads the user's volume from the settings of `Global` and plays clips through it, or directly on
 * the source where there is no `Global`.
 */
#include "framework/presentation/audio/UserVolume.h"

#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"

namespace Olvex::Framework {

std::optional<float> UserVolume(SoundCategory category) {
    Global* global = Global::instance();
    // Lets callers tell missing settings from a volume of 0.
    if (!global) return std::nullopt;
    return global->settings().GetVolume(category);
}

void PlayOneShot(const Engine::Ref<Engine::SoundSource>& source, const Engine::Ref<Engine::SoundClip>& clip,
                 SoundCategory category, float volumeFactor) {
    // `Global` is called even with a null source; only the fallback checks for one.
    if (Global* global = Global::instance()) {
        global->PlayOneShot(source.get(), clip, category, volumeFactor);
    } else if (source) {
        source->PlayOnce(clip, volumeFactor);
    }
}

} // namespace Olvex::Framework

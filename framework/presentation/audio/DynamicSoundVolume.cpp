/*
 * Multiplies the user's volume by `volumeFactor` in each frame step, follows the result at once or
 * gradually, and writes it to the controller or the sources.
 */
#include "framework/presentation/audio/DynamicSoundVolume.h"

#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/presentation/audio/UserVolume.h"

namespace Olvex::Framework {

using namespace Engine;

void DynamicSoundVolume::Created() {
    DynamicBehaviour::Created();
    // Comes before Relink, which already applies this volume to what it finds.
    volume_.Reset(0);
    Relink();
}

void DynamicSoundVolume::Relink() {
    controller_ = Find<AudioController>();
    // Stays empty if there is a controller, so that only the controller is set.
    audios_.clear();
    if (!controller_) {
        for (SoundSource* source : object().FindAll<SoundSource>()) audios_.push_back(source);
    }
    Apply();
}

void DynamicSoundVolume::FrameStep() {
    const std::optional<float> user = UserVolume(category);
    // While paused or without a user volume, the last volume stays.
    if (!user || Global::isGamePaused) return;
    volume_.target = *user * volumeFactor;
    if (fadingEnable) {
        volume_.Update(fading);
    } else {
        volume_.Reset(volume_.target);
    }
    Apply();
}

void DynamicSoundVolume::Apply() {
    if (controller_) controller_->volumeFactor = volume_.current();
    for (const Ref<SoundSource>& source : audios_) {
        if (source) source->volume = volume_.current();
    }
}

} // namespace Olvex::Framework

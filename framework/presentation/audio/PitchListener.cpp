/*
 * Copies the controller's pitch to a stored list of sound sources, once at the start and then
 * whenever it differs from the last one applied.
 */
#include "framework/presentation/audio/PitchListener.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundSource.h"
#include "framework/presentation/audio/PitchController.h"

namespace Olvex::Framework {

using namespace Engine;

void PitchListener::Created() {
    DynamicBehaviour::Created();
    RelinkAudios();
}

void PitchListener::RelinkAudios() {
    audioSources_.clear();
    for (SoundSource* source : object().FindAllBelow<SoundSource>()) audioSources_.push_back(source);
}

void PitchListener::Started() {
    const PitchController* controller = PitchController::instance();
    if (!controller) Log::Warning("There is no instance of PitchController", this);
    // Applied even if it equals `pitch_`, since the sources may have been set to another pitch.
    // Without a controller they get 1.
    Apply(controller ? controller->pitch() : 1);
}

void PitchListener::FrameStep() {
    // Asked for anew each time, so a controller that appears later is followed too.
    const PitchController* controller = PitchController::instance();
    if (controller && controller->pitch() != pitch_) Apply(controller->pitch());
}

void PitchListener::Apply(float pitch) {
    pitch_ = pitch;
    for (const Ref<SoundSource>& source : audioSources_) {
        if (source) source->setPitch(pitch);
    }
}

} // namespace Olvex::Framework

/*
 * On being enabled, measures the way from its object to the main camera and plays one random clip
 * from the range that fits.
 */
#include "framework/presentation/audio/DistanceSound.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"

namespace Olvex::Framework {

using namespace Engine;

void DistanceSound::Created() {
    StaticBehaviour::Created();
    audio_ = NeedSource(*this);
}

void DistanceSound::Enabled() {
    StaticBehaviour::Enabled();
    const Camera* camera = Camera::Main();
    if (!camera || !audio_ || !audio_->playWhenEnabled) return;
    Vector3 way = camera->place().position() - place().position();
    if (horizontal) way.y = 0;
    for (const SoundRange& range : ranges) {
        // Ranges need to be listed from near to far, or a long one hides the shorter ones after
        // it. With 10 and 50, a way of 30 takes the second, and 50 takes none.
        if (way.length() < range.distance) return PlaySound(range);
    }
}

void DistanceSound::PlaySound(const SoundRange& range) {
    const Ref<SoundClip> clip = DrawClip(range.sounds, *this);
    if (clip && audio_) audio_->PlayOnce(clip);
}

} // namespace Olvex::Framework

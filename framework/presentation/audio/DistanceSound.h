// Plays a different sound depending on the distance to the listener.
#pragma once

#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Framework {

// Chooses a sound by the distance to the main camera when it is enabled. Only works if the SoundSource on the same
// object is set to play when enabled.
class DistanceSound : public StaticBehaviour {
public:
    struct SoundRange {
        float distance = 0; // metres; the range is for shorter distances
        SoundClips sounds;
    };

    bool horizontal = true;         // ignore heights
    std::vector<SoundRange> ranges; // the first one that fits is used

    virtual void PlaySound(const SoundRange& range);

    void Created() override;
    void Enabled() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

} // namespace Olvex::Framework

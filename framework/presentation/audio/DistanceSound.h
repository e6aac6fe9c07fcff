// A sound that depends on how far away it is heard.
#pragma once

#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Framework {

// When it is switched on, it plays a sound for its distance from the main camera; only when the source of its object
// is set to play then.
class DistanceSound : public StaticBehaviour {
public:
    struct SoundRange {
        float distance = 0; // metres; nearer than that
        SoundClips sounds;
    };

    bool horizontal = true;         // heights don't count
    std::vector<SoundRange> ranges; // the first one that fits is taken

    virtual void PlaySound(const SoundRange& range);

    void Created() override;
    void Enabled() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

} // namespace Olvex::Framework

// Sounds drawn from a list.
#pragma once

#include <vector>

#include "framework/core/StaticBehaviour.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {

using SoundClips = std::vector<Engine::Ref<Engine::SoundClip>>;

// One of them; none from an empty list, and none with a warning where the list has a gap.
Engine::Ref<Engine::SoundClip> DrawClip(const SoundClips& clips, Engine::Component& drawer);

// The source on the component's object; a warning when there is none.
Engine::SoundSource* NeedSource(Engine::Component& component);

// Plays one of its sounds on the source of its object, at that source's own volume.
class RandomSound : public StaticBehaviour {
public:
    bool playOnAwake = true; // whenever it is switched on
    bool onShot = true;      // over what the source plays, not in its place
    SoundClips sounds;

    virtual void PlaySound();

    void Created() override;
    void Enabled() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

} // namespace Olvex::Framework

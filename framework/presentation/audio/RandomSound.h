// Plays random sounds from a list.
#pragma once

#include <vector>

#include "framework/core/StaticBehaviour.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {

using SoundClips = std::vector<Engine::Ref<Engine::SoundClip>>;

// A random clip. None if the list is empty; if the entry is missing, also logs a warning.
Engine::Ref<Engine::SoundClip> DrawClip(const SoundClips& clips, Engine::Component& drawer);

// The SoundSource on the component's object. Logs a warning if there is none.
Engine::SoundSource* NeedSource(Engine::Component& component);

// Plays a random sound on its object's SoundSource, at the volume of that source.
class RandomSound : public StaticBehaviour {
public:
    bool playOnAwake = true; // play whenever the component is enabled
    bool onShot = true;      // play in addition to the source's present sound; false: replace it
    SoundClips sounds;

    virtual void PlaySound();

    void Created() override;
    void Enabled() override;

private:
    Engine::Ref<Engine::SoundSource> audio_;
};

} // namespace Olvex::Framework

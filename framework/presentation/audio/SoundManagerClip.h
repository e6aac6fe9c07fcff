// Components that play a clip of the SoundManager.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {

// Plays the clip when it is enabled, or when Play is called, for example by a button or an animation.
class SoundManagerClip : public Engine::Component {
public:
    bool playOnAwake = false; // play whenever the component is enabled
    int soundIndex = 0;

    void Play();

    void Enabled() override;
};

// Also plays the clip when its object's button is pressed or its toggle changes.
class ButtonSound : public SoundManagerClip {
public:
    void PlayToggle(bool) { Play(); }

    void Started() override;
};

} // namespace Olvex::Framework

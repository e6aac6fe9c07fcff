// Sounds of the sound manager that belong to an object.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {

// Plays a clip of the sound manager when it is switched on, or when called by a button or an animation.
class SoundManagerClip : public Engine::Component {
public:
    bool playOnAwake = false; // each time
    int soundIndex = 0;

    void Play();

    void Enabled() override;
};

// Plays it when the button of its object is pressed or the toggle changes.
class ButtonSound : public SoundManagerClip {
public:
    void PlayToggle(bool) { Play(); }

    void Started() override;
};

} // namespace Olvex::Framework

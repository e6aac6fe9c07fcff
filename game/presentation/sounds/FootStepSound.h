// The sounds of footsteps.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Game {

// Called by the events of a figure's animation clips. When two clips blend, both send events, so there is at most one
// sound every 0.1 seconds.
class FootStepSound : public Engine::Component {
public:
    Engine::Ref<Engine::SoundSource> audio; // by default the one on the same object
    Framework::SoundClips jumps;
    bool enable = true;

    void FSSound(); // called for each step
    void LandSound();
    void JumpSound();
    void Delay() { lock_.Begin(0.1f); } // blocks the next sound, as if one had just been played

    void Created() override { ValuesEdited(); }
    void ValuesEdited() override;

private:
    bool TakeTurn();

    Framework::TimeWatch lock_;
};

// The sounds of a scene's ground. The instance created last is used. There is no sound while the figures settle at the
// start of a scene.
class FootStepSoundManager : public Engine::Component {
public:
    using Source = Engine::Ref<Engine::SoundSource>;

    Framework::SoundClips steps;
    Framework::SoundClips lands;

    static void FootStep(const Source& source);
    static void Land(const Source& source);
    static void Play(const Source& source, const Framework::SoundClips& clips); // plays one of the clips

    void Created() override { instance_ = this; }

private:
    static bool isReady();

    static inline Engine::Ref<FootStepSoundManager> instance_;
};

} // namespace Olvex::Game

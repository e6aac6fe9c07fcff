// The sounds of feet.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Game {

// The events of a figure's clips call it. Two clips that fade into each other both do, so it sounds at most every 0.1
// s.
class FootStepSound : public Engine::Component {
public:
    Engine::Ref<Engine::SoundSource> audio; // none: that of the same object
    Framework::SoundClips jumps;
    bool enable = true;

    void FSSound(); // a step
    void LandSound();
    void JumpSound();
    void Delay() { lock_.Begin(0.1f); } // as if it had just sounded

    void Created() override { ValuesEdited(); }
    void ValuesEdited() override;

private:
    bool TakeTurn();

    Framework::TimeWatch lock_;
};

// What the ground of a scene sounds like; the latest one counts. Nothing is heard while the scene's figures settle.
class FootStepSoundManager : public Engine::Component {
public:
    using Source = Engine::Ref<Engine::SoundSource>;

    Framework::SoundClips steps;
    Framework::SoundClips lands;

    static void FootStep(const Source& source);
    static void Land(const Source& source);
    static void Play(const Source& source, const Framework::SoundClips& clips); // one of them

    void Created() override { instance_ = this; }

private:
    static bool isReady();

    static inline Engine::Ref<FootStepSoundManager> instance_;
};

} // namespace Olvex::Game

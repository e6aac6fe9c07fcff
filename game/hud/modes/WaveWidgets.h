// The markers and the banner of a mission's waves.
#pragma once

#include "framework/core/battle/AnimatorManager.h"

namespace Engine {
class Image;
class Label;
class SoundClip;
class Sprite;
} // namespace Engine

namespace Olvex::Game {

// The marker of one wave. Its object's image is the background.
class DailyMissionWave : public Engine::Component {
public:
    Engine::Ref<Engine::Sprite> red, blue; // the background before and after the wave has been beaten
    Engine::Ref<Engine::Label> number;
    Engine::Ref<Engine::Image> icon; // shown for a boss

    int index() const { return index_; } // from 0
    void setIndex(int index);
    bool isPassed() const { return isPassed_; }
    void setIsPassed(bool on);

    void Created() override { setIsPassed(isPassed_); }

private:
    int index_ = 0;
    bool isPassed_ = false;
};

// Plays sounds on the sound source of its object. The operations are called by the banner's animation clips.
class WaveAnimationSound : public Engine::Component {
public:
    Engine::Ref<Engine::SoundClip> newWave, completed, timeStep;

    void PlayNewWave() { Play(newWave); }
    void PlayCompleted() { Play(completed); }
    void PlayTimeStep() { Play(timeStep); }
    void Play(const Engine::Ref<Engine::SoundClip>& clip) const;
};

class WaveAnimatorManager : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::TriggerParameter> first, next;

    void Pause();
    void Resume();

protected:
    void CreateParameters() override;
};

} // namespace Olvex::Game

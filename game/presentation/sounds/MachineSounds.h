// What vehicles, turrets and robots are heard by.
#pragma once

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "framework/core/values/Smoothing.h"
#include "framework/presentation/audio/RandomSound.h"

namespace Olvex::Framework {
class Health;
}

namespace Olvex::Game {

class ObjectLocomotion;
class UnitActor;

// An engine on the source of its object: it starts in each life, runs higher while the vehicle moves, and dies with it.
class VehicleSound : public Framework::DynamicBehaviour {
public:
    // Each may be none.
    Engine::Ref<Engine::SoundClip> engineStart;
    Engine::Ref<Engine::SoundClip> engineLoop;
    Engine::Ref<Engine::SoundClip> death;
    Engine::Ref<Engine::SoundClip> deathLoop;
    Framework::MinMax pitch{1, 2.2f}; // standing and moving
    float smoothing = 1;              // of the pitch

    void Enabled() override;
    void FrameStep() override;

protected:
    void GetReferences() override;
    void HookEvents() override;

private:
    Engine::Routine StartEngine();
    void HandleDie(Framework::EventManager::Sender sender);

    Engine::Ref<ObjectLocomotion> locomotion_;
    Engine::Ref<Engine::SoundSource> audio_;
    Engine::Ref<Framework::Health> health_;
    Framework::LerpSmoothing pitch_;
    bool pitchEnable_ = false;
};

// Beeps faster as its unit nears its target, and never slower within a life.
class WheelyAlarmSound : public Engine::Component {
public:
    Engine::Ref<Engine::SoundSource> source;
    Framework::SoundClips clips;     // one is drawn for each life
    Framework::MinMax distance;      // metres over the ground
    Framework::MinMax soundInterval; // seconds at these distances

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    Engine::Ref<UnitActor> actor_;
    Engine::Ref<Engine::SoundClip> clip_;
    Framework::TimeWatch watch_;
    float shortestInterval_ = 0;
};

// Sounds once, a while after it was switched on.
class DelaySound : public Engine::Component {
public:
    float delay = 0.33f; // seconds
    Engine::Ref<Engine::SoundSource> audio;
    Engine::Ref<Engine::SoundClip> clip;

    void Enabled() override;

private:
    Engine::Routine PlayLater();
};

// Sounds by their numbers, at the source's own volume. An unknown number is logged.
class SoundList : public Engine::Component {
public:
    Engine::Ref<Engine::SoundSource> source;
    Framework::SoundClips sounds;

    void Play(int index);
    void PlayLoop(int index);
    void PlayOnShot(int index); // over what the source plays
    void Stop();

private:
    bool Check(int index);
};

} // namespace Olvex::Game

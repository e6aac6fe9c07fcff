// The sounds of vehicles, turrets and robots.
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

// The sound of an engine, played on the source of its object. It starts whenever the unit appears, rises while the
// vehicle moves, and ends with its death.
class VehicleSound : public Framework::DynamicBehaviour {
public:
    // Each may be none.
    Engine::Ref<Engine::SoundClip> engineStart;
    Engine::Ref<Engine::SoundClip> engineLoop;
    Engine::Ref<Engine::SoundClip> death;
    Engine::Ref<Engine::SoundClip> deathLoop;
    Framework::MinMax pitch{1, 2.2f}; // while standing and while moving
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

// Beeps faster as its unit comes nearer to its target. The beeping never becomes slower again before the unit returns
// from its pool.
class WheelyAlarmSound : public Engine::Component {
public:
    Engine::Ref<Engine::SoundSource> source;
    Framework::SoundClips clips;     // one of them is chosen whenever the unit appears
    Framework::MinMax distance;      // metres, measured horizontally
    Framework::MinMax soundInterval; // seconds between two beeps at these distances

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    Engine::Ref<UnitActor> actor_;
    Engine::Ref<Engine::SoundClip> clip_;
    Framework::TimeWatch watch_;
    float shortestInterval_ = 0;
};

// Plays a sound once, a while after its object was activated.
class DelaySound : public Engine::Component {
public:
    float delay = 0.33f; // seconds
    Engine::Ref<Engine::SoundSource> audio;
    Engine::Ref<Engine::SoundClip> clip;

    void Enabled() override;

private:
    Engine::Routine PlayLater();
};

// Plays sounds by their index, at the volume of the source. An invalid index is logged.
class SoundList : public Engine::Component {
public:
    Engine::Ref<Engine::SoundSource> source;
    Framework::SoundClips sounds;

    void Play(int index);
    void PlayLoop(int index);
    void PlayOnShot(int index); // in addition to what the source already plays
    void Stop();

private:
    bool Check(int index);
};

} // namespace Olvex::Game

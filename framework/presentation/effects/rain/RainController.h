// Makes it rain.
#pragma once

#include "engine/math/Color.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Light;
class ParticleSystem;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework {
class Fading;
}

namespace Olvex::Framework::Effects {

class RainLight;
class SpecularController;

// Drops, sound and the shine of wet surfaces come and go together; lightning strikes while it rains. Its object has
// the sound's source and a Fading, whose times say how long the rain takes to come (in) and to go (out). A scene has
// one, which begins dry.
class RainController : public DynamicBehaviour {
public:
    static RainController* instance(); // or none

    Engine::Ref<Engine::Light> sceneLight; // for the lightning, unless that has its own
    Engine::Ref<RainLight> rainLight;
    Engine::Ref<Engine::ParticleSystem> particle; // on an object of its own, which is active only while it rains
    Engine::Ref<SpecularController> specular;     // may be none
    float maxEmission = 300;                      // drops a second
    float rainVolume = 0.5f;
    Engine::Color rainSpecular; // of wet surfaces

    void StartRain();
    void StopRain();
    bool isRaining() const { return isRaining_; } // from the one to the other, whatever is left of the fade

    void Created() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    void BeginChange(bool raining);
    void ShowRain(float share);
    void PutAway();

    Engine::Ref<Engine::SoundSource> rainAudio_;
    Engine::Ref<Fading> fading_; // 1: dry
    TimeWatch fadeWatch_;
    bool isRaining_ = false;
};

} // namespace Olvex::Framework::Effects

// Controls the rain in a scene.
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

// Drops, sound and the shine of wet surfaces appear and fade together, and there is lightning during the rain. Its
// object needs a SoundSource and a Fading. The Fading's fade-in time is how long the rain takes to start, its fade-out
// time how long it takes to stop. There is one in a scene, and it starts without rain.
class RainController : public DynamicBehaviour {
public:
    static RainController* instance(); // or none

    Engine::Ref<Engine::Light> sceneLight; // lit by lightning, unless RainLight has a light of its own
    Engine::Ref<RainLight> rainLight;
    Engine::Ref<Engine::ParticleSystem> particle; // on an object of its own, which is active only during the rain
    Engine::Ref<SpecularController> specular;     // may be none
    float maxEmission = 300;                      // drops a second
    float rainVolume = 0.5f;
    Engine::Color rainSpecular; // the specular colour of wet surfaces

    void StartRain();
    void StopRain();
    bool isRaining() const { return isRaining_; } // changes at StartRain and StopRain, not when the fade is complete

    void Created() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    void BeginChange(bool raining);
    void ShowRain(float share);
    void PutAway();

    Engine::Ref<Engine::SoundSource> rainAudio_;
    Engine::Ref<Fading> fading_; // alpha 1 means no rain
    TimeWatch fadeWatch_;
    bool isRaining_ = false;
};

} // namespace Olvex::Framework::Effects

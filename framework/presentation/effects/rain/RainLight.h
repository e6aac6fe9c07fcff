// Creates lightning and thunder.
#pragma once

#include <optional>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Light;
class Material;
class ParticleSystem;
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework::Effects {

// At random intervals a bolt appears, and the light and the sky flash. A second after the flash the SoundSource on its
// object plays thunder. Disabling it restores the light and the sky.
class RainLight : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Light> sceneLight;
    Engine::Color lightColor;                             // at the peak of a flash
    Engine::Ref<Engine::Material> panoramicSky;           // flashes if the material has "_Exposure"
    std::vector<Engine::Curve> curves;                    // the strength of a flash over time; one is chosen at random
    std::vector<Engine::Ref<Engine::SoundClip>> sounds;   // each thunder is one of them at random
    Engine::Ref<Engine::ParticleSystem> lightingParticle; // each of its particles is a bolt
    float extraIntensity = 3;                             // added to the light's intensity at strength 1
    float extraExposure = 1;
    float interval = 30; // the longest time between two flashes, in seconds; the shortest is 60% of it
    float curveSpeed = 1;

    void Reschedule(); // restarts the waiting time

    void Enabled() override;
    void FrameStep() override;
    void Disabled() override;

protected:
    void GetReferences() override;

private:
    struct Flash {
        size_t curve = 0;
        float time = 0;
        // The values to restore after the flash.
        float intensity = 0;
        Engine::Color color;
        std::optional<float> exposure;
    };

    void Strike();
    void AdvanceFlash();
    void ShowFlash(float strength);
    void EndFlash();
    void Thunder();

    Engine::Ref<Engine::SoundSource> audio_;
    TimeWatch intervalWatch_;
    TimeWatch soundWatch_;
    std::optional<Flash> flash_;
};

} // namespace Olvex::Framework::Effects

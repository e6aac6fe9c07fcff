// Lightning and thunder.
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

// Now and then a bolt appears and the light and the sky flash; a second after the flash it thunders, from the source on
// its object. Switched off, it leaves light and sky as it found them.
class RainLight : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Light> sceneLight;
    Engine::Color lightColor;                             // at the height of a flash
    Engine::Ref<Engine::Material> panoramicSky;           // flashes if its "_Exposure" is set
    std::vector<Engine::Curve> curves;                    // the strength of a flash over its seconds; one is drawn
    std::vector<Engine::Ref<Engine::SoundClip>> sounds;   // the same
    Engine::Ref<Engine::ParticleSystem> lightingParticle; // one particle is a bolt
    float extraIntensity = 3;                             // at a strength of 1
    float extraExposure = 1;
    float interval = 30; // the most seconds between two flashes; the least are 60 % of it
    float curveSpeed = 1;

    void Reschedule(); // waits anew

    void Enabled() override;
    void FrameStep() override;
    void Disabled() override;

protected:
    void GetReferences() override;

private:
    struct Flash {
        size_t curve = 0;
        float time = 0;
        // As they were before it.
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

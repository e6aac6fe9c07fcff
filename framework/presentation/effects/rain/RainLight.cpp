/*
 * Drives lightning with two timers. When intervalWatch_ is over, Strike saves the normal light and
 * sky in flash_, starts soundWatch_ for the thunder and sets the next interval. In the frames
 * after it AdvanceFlash adds the curve's strength to the saved values, not to the present ones,
 * until EndFlash puts them back.
 */
#include "framework/presentation/effects/rain/RainLight.h"

#include "engine/picture/Light.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/Utility.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/SoundCategory.h"

namespace Olvex::Framework::Effects {

namespace {

constexpr float ThunderDelay = 1; // seconds

Engine::MaterialProperty Exposure() {
    static const Engine::MaterialProperty exposure = "_Exposure";
    return exposure;
}

} // namespace

void RainLight::GetReferences() {
    DynamicBehaviour::GetReferences();
    audio_ = Find<Engine::SoundSource>();
}

void RainLight::Enabled() {
    DynamicBehaviour::Enabled();
    Reschedule();
    if (lightingParticle) lightingParticle->emitting = false;
}

void RainLight::Disabled() {
    EndFlash();
    // A thunder still waiting is dropped, or it would sound after the next enabling.
    soundWatch_.End();
    if (audio_) audio_->Stop();
}

void RainLight::Reschedule() {
    const Engine::Random::ForShow chance;
    intervalWatch_.Begin(Engine::Random::Range(0.6f * interval, interval));
}

void RainLight::FrameStep() {
    if (Global::isGamePaused) return;
    const Engine::Random::ForShow chance;
    // Thunder that is due goes first, because Strike restarts the same watch and would swallow it.
    if (soundWatch_.isEnabledAndOver()) Thunder();
    if (intervalWatch_.isEnabledAndOver()) {
        Strike();
    } else if (flash_) {
        AdvanceFlash();
    }
}

void RainLight::Strike() {
    EndFlash(); // otherwise the present brightness would be saved as the normal one
    if (!curves.empty()) {
        Flash& flash = flash_.emplace(Flash{});
        flash.curve = static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(curves.size())));
        if (sceneLight) {
            flash.intensity = sceneLight->intensity;
            flash.color = sceneLight->color;
        }
        if (panoramicSky && panoramicSky->Has(Exposure())) flash.exposure = panoramicSky->number(Exposure());
    }
    // With curveSpeed 1, a curve that ends at 0.4 s puts the thunder 1.4 s after the strike;
    // without curves it follows after 1 s.
    soundWatch_.Begin((flash_ ? curves[flash_->curve].lastTime() : 0) + ThunderDelay);
    Reschedule();
    if (lightingParticle) lightingParticle->Emit(1);
}

void RainLight::AdvanceFlash() {
    flash_->time += Engine::Time::frameTime() * curveSpeed;
    // The list of curves is public and may shrink during a flash, so the index is checked before
    // use.
    if (flash_->curve >= curves.size() || flash_->time >= curves[flash_->curve].lastTime()) return EndFlash();
    ShowFlash(curves[flash_->curve].at(flash_->time));
}

void RainLight::ShowFlash(float strength) {
    if (sceneLight) {
        sceneLight->intensity = flash_->intensity + strength * extraIntensity;
        sceneLight->color = Engine::Color::Lerp(flash_->color, lightColor, strength);
    }
    if (panoramicSky && flash_->exposure) {
        panoramicSky->setNumber(Exposure(), *flash_->exposure + strength * extraExposure);
    }
}

void RainLight::EndFlash() {
    // Strength 0 yields the saved values. This must come before the reset, as ShowFlash reads
    // flash_.
    if (flash_) ShowFlash(0);
    flash_.reset();
}

void RainLight::Thunder() {
    soundWatch_.End();
    if (sounds.empty() || !audio_) return;
    const Engine::Ref<Engine::SoundClip>& clip = Utility::Random(sounds);
    if (Global* global = Global::instance()) return global->PlayOneShot(audio_.get(), clip, SoundCategory::FX);
    audio_->PlayOnce(clip);
}

} // namespace Olvex::Framework::Effects

/*
 * Runs both changes, to rain and back, on one timer. BeginChange starts the Fading and fadeWatch_
 * together; FrameStep then turns the watch's progress into drop rate and specular colour, and the
 * Fading's alpha into volume. When a stop has run its course, PutAway deactivates the particles'
 * object and stops the sound.
 */
#include "framework/presentation/effects/rain/RainController.h"

#include "engine/base/Log.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/SceneSingleton.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/effects/rain/RainLight.h"
#include "framework/presentation/effects/rain/SpecularController.h"

namespace Olvex::Framework::Effects {

namespace {

constexpr float Margin = 0.1f; // seconds added so that the sound's fade has ended before

} // namespace

RainController* RainController::instance() { return SceneSingleton<RainController>::instance(); }

void RainController::GetReferences() {
    DynamicBehaviour::GetReferences();
    rainAudio_ = Find<Engine::SoundSource>();
    fading_ = Find<Fading>();
    if (!fading_) Engine::Log::Warning("The RainController \"" + object().name + "\" has no Fading", this);
}

void RainController::Created() {
    if (!SceneSingleton<RainController>::Claim(*this)) return;
    DynamicBehaviour::Created();
    if (rainLight) {
        if (!rainLight->sceneLight) rainLight->sceneLight = sceneLight;
        rainLight->setEnabled(false);
    }
    if (fading_) fading_->FullyVisible();
    if (rainAudio_) rainAudio_->volume = 0;
    PutAway();
}

void RainController::StartRain() {
    if (isRaining_) return;
    BeginChange(true);
    if (rainAudio_) rainAudio_->Play();
    // The rate is set to 0 before the particles are activated, so that no drops appear at an
    // earlier rate.
    ShowRain(0);
    if (!particle) return;
    particle->emitting = true;
    particle->object().setActive(true);
}

void RainController::StopRain() {
    if (!isRaining_) return;
    BeginChange(false);
    if (specular) specular->setSpecularColor(rainSpecular);
}

void RainController::BeginChange(bool raining) {
    isRaining_ = raining;
    if (rainLight) rainLight->setEnabled(raining);
    // Without a Fading the change still runs, but takes just 0.1 s.
    if (!fading_) return fadeWatch_.Begin(Margin);
    // Alpha runs against the rain, so starting fades to 0. A fadeInTime of 2 makes the watch last
    // 2.1 s.
    raining ? fading_->FadeToZero(false) : fading_->FadeToOne(false);
    fadeWatch_.Begin((raining ? fading_->fadeInTime : fading_->fadeOutTime) + Margin);
}

void RainController::FrameStep() {
    if (rainAudio_ && fading_) {
        Global* global = Global::instance();
        // Also recalculated after the change is complete, so a new volume setting is heard at
        // once. Alpha 0.25, rainVolume 0.5 and a setting of 0.8 give 0.3.
        rainAudio_->volume = (1 - fading_->alpha()) * rainVolume * (global ? global->settings().fxVolume() : 1);
    }
    if (!fadeWatch_.isEnabled()) return;
    // At 0.25 of the time the share is 0.25 when starting and 0.75 when stopping, so 75 or 225 of
    // 300 drops. The check for the end comes later, so that the final share is applied too.
    ShowRain(isRaining_ ? fadeWatch_.percent() : 1 - fadeWatch_.percent());
    if (!fadeWatch_.isOver()) return;
    fadeWatch_.End();
    if (!isRaining_) PutAway();
}

void RainController::ShowRain(float share) {
    if (particle) particle->rate = maxEmission * share;
    if (specular) specular->setSpecularColor(Engine::Color::Lerp(specular->defaultColor, rainSpecular, share));
}

void RainController::PutAway() {
    if (particle) particle->object().setActive(false);
    if (rainAudio_) rainAudio_->Stop();
}

} // namespace Olvex::Framework::Effects

/*
 * Blurs the camera's image around a point in the scene for some time. Blur derives the starting
 * values from the point's nearness and enables the component. FrameStep then smooths them into
 * parameters_, lets them fall once blurWatch_ is over, and disables the component when
 * disableWatch_ ends the fade. ImageMaterial hands out the material with the present parameters,
 * or null if there is nothing to show.
 */
#include "framework/presentation/effects/RadialBlur.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Assets.h"
#include "framework/core/SceneSingleton.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"

namespace Olvex::Framework::Effects {

using namespace Engine;

namespace {

constexpr float FadeSeconds = 2;        // seconds until the blur has faded completely
constexpr float SmallestReach = 0.005f; // a shorter blur moves nothing by more than a pixel

bool IsWanted() {
    Global* global = Global::instance();
    // Without `Global` there are no settings, and the blur counts as wanted.
    return !global || global->settings().radialBlur();
}

} // namespace

RadialBlurCameraEffect* RadialBlurCameraEffect::instance() {
    return SceneSingleton<RadialBlurCameraEffect>::instance();
}

void RadialBlurCameraEffect::Created() { SceneSingleton<RadialBlurCameraEffect>::Claim(*this); }

void RadialBlurCameraEffect::Started() {
    supported_ = blurShader && blurShader->supported();
    // No frame steps are needed until Blur enables the component.
    setEnabled(false);
}

void RadialBlurCameraEffect::Destroyed() { Assets::Unload(*material_); }

void RadialBlurCameraEffect::Blur(const Vector3& position, float seconds) {
    const Camera* camera = Camera::Main();
    if (!supported_ || !IsWanted() || !camera) return;
    if (!relativeTo) relativeTo = &object();
    // With a range of 20, a point 5 away gives 1 - 5 / 20 = 0.75.
    const float nearness = 1 - Vector3::Distance(relativeTo->place().position(), position) / range;
    // Written this way round to reject NaN too, which a distance and range of 0 give.
    if (!(nearness > 0)) return;

    smoothingParameters_ = {.smoothType = SmoothType::Damp, .smoothTime = smoothing};
    distanceSmoothing_.Reset(nearness * uvDistance);
    strengthSmoothing_.Reset(nearness * strength);
    const Vector3 centre = camera->ToViewport(position);
    // A point outside the image blurs from the nearest edge: 1.3 becomes 1.
    parameters_ = {distanceSmoothing_.current(), strengthSmoothing_.current(), Math::Clamp01(centre.x),
                   Math::Clamp01(centre.y)};
    blurWatch_.Begin(seconds);
    disableWatch_.End(); // may still run for the previous blur
    setEnabled(true);
}

void RadialBlurCameraEffect::FrameStep() {
    if (blurWatch_.isEnabledAndOver()) {
        // The fade begins only now, and its watch starts with it.
        distanceSmoothing_.target = strengthSmoothing_.target = 0;
        disableWatch_.Begin(FadeSeconds);
        blurWatch_.End();
    }
    parameters_.x = distanceSmoothing_.Update(smoothingParameters_);
    parameters_.y = strengthSmoothing_.Update(smoothingParameters_);
    if (!disableWatch_.isEnabledAndOver()) return;
    // Removes whatever the smoothing has left over.
    parameters_.x = parameters_.y = 0;
    disableWatch_.End();
    setEnabled(false);
}

const Ref<Material>& RadialBlurCameraEffect::material() {
    // Created on first use and kept until Destroyed; stays null without a shader.
    if (!*material_ && blurShader) material_ = Assets::Create<Material>(blurShader);
    return *material_;
}

Ref<Material> RadialBlurCameraEffect::ImageMaterial() {
    // The test for support comes first, so that no material is created here for an unsupported
    // shader.
    if (!supported_ || !material() || parameters_.x < SmallestReach) return nullptr;
    static const MaterialProperty property = "_Parameters";
    material()->setVector(property, parameters_);
    return material();
}

void RadialBlur::Enabled() {
    if (RadialBlurCameraEffect* effect = RadialBlurCameraEffect::instance()) effect->Blur(place().position(), time);
}

} // namespace Olvex::Framework::Effects

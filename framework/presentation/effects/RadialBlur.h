// Blurs the picture for a moment when something explodes nearby.
#pragma once

#include "engine/base/Transient.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Component.h"
#include "engine/picture/ImageEffect.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework::Effects {

// Belongs on the camera; there is one in a scene. Enabled only while there is blur. The user's settings can turn it
// off.
class RadialBlurCameraEffect : public Engine::Component, public Engine::ImageEffect {
public:
    static RadialBlurCameraEffect* instance(); // or none

    Engine::Ref<Engine::Object> relativeTo; // distances are measured from here; none: from the camera

    // Needs a parameter "_Parameters" with four values: the reach of the blur as a part of the screen, its strength,
    // and its centre as parts of the screen's width and height.
    Engine::Ref<Engine::Shader> blurShader;
    float smoothing = 0.1f;  // roughly the seconds until it has faded
    float uvDistance = 0.6f; // this and `strength` are for an explosion at distance 0; both fall with distance
    float strength = 2;
    float range = 30; // metres

    void Blur(const Engine::Vector3& position, float seconds); // for so many seconds, then it fades
    const Engine::Vector4& parameters() const { return parameters_; }
    const Engine::Ref<Engine::Material>& material(); // created from the shader on first use

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

    Engine::Ref<Engine::Material> ImageMaterial() override;

private:
    Engine::Vector4 parameters_;
    bool supported_ = false;
    Engine::Transient<Engine::Ref<Engine::Material>> material_;
    SmoothingParameters smoothingParameters_;
    Smoothing distanceSmoothing_;
    Smoothing strengthSmoothing_;
    TimeWatch blurWatch_;
    TimeWatch disableWatch_;
};

// Belongs on an explosion: blurs the picture whenever its object is activated.
class RadialBlur : public Engine::Component {
public:
    float time = 0.5f; // seconds

    void Enabled() override;
};

} // namespace Olvex::Framework::Effects

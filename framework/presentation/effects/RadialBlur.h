// A nearby blast blurs the picture around itself for a moment.
#pragma once

#include "engine/base/Transient.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Component.h"
#include "engine/picture/ImageEffect.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Smoothing.h"

namespace Olvex::Framework::Effects {

// On the camera; a scene has one. It runs only while something is blurred, and the user can do without it.
class RadialBlurCameraEffect : public Engine::Component, public Engine::ImageEffect {
public:
    static RadialBlurCameraEffect* instance(); // or none

    Engine::Ref<Engine::Object> relativeTo; // distances are measured from here; none: from the camera

    // Reads "_Parameters": how far the blur reaches, as a share of the screen; its strength; and its centre, as shares
    // of the screen's width and height.
    Engine::Ref<Engine::Shader> blurShader;
    float smoothing = 0.1f;  // about the seconds in which it fades
    float uvDistance = 0.6f; // these two are for a blast right here, and less for those further away
    float strength = 2;
    float range = 30; // metres

    void Blur(const Engine::Vector3& position, float seconds); // and then it fades
    const Engine::Vector4& parameters() const { return parameters_; }
    const Engine::Ref<Engine::Material>& material(); // made from the shader when first asked for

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

// On what blows up: blurs the picture whenever its object appears.
class RadialBlur : public Engine::Component {
public:
    float time = 0.5f; // seconds

    void Enabled() override;
};

} // namespace Olvex::Framework::Effects

// Draws the scene with as many pixels as the user's screen quality asks for.
#pragma once

#include "engine/math/Vector2.h"
#include "engine/picture/materials/PixelFormat.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Engine {
class Renderer;
class RenderTarget;
} // namespace Engine

namespace Olvex::Framework::Modules {

// The scene's camera draws into a smaller picture, which the camera on this object shows on a plane that fills its
// view. Without render targets the screen itself gets fewer pixels. A scene has one.
class ScreenQualityCamera : public DynamicBehaviour {
public:
    static ScreenQualityCamera* instance(); // or none

    Engine::Ref<Engine::Renderer> plane; // a square of size 1 below this object, which only its camera sees
    float planeDistance = 0.5f;
    float qualityStep = 0.1f;                // the setting is cut down to a multiple of it; 0.1 to 0.5
    Engine::Ref<Engine::Camera> sceneCamera; // none: the main one
    bool autoApply = true;                   // a change takes effect as soon as no finger is on the screen
    bool ignoreBestQuality = true;           // at the best quality the scene is drawn straight onto the screen

    void Apply() { apply_ = true; } // a change takes effect in the next frame, whatever the fingers do

    bool supportsRenderTarget() const { return supportsRenderTarget_; }
    void setSupportsRenderTarget(bool supports);

    // Pixels of the scene's picture.
    int width() const { return width_; }
    int height() const { return height_; }
    Engine::Vector2 ToScreenSpace(const Engine::Vector2& point) const; // from the screen into the scene's picture
    Engine::Vector2 ToCameraSpace(const Engine::Vector2& point) const; // and back

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void HookEvents() override;
    void UnhookEvents() override;

private:
    float WantedQuality();
    float aspect() const;
    void FitPlane();
    void Rebuild(float quality);
    void ChooseSize(float quality);
    void DrawIntoTarget();
    void ReleaseTarget();
    void RestoreScreen();

    Engine::Ref<Engine::Camera> myCamera_;
    Engine::Ref<Engine::Camera> lastSceneCamera_;
    Engine::Ref<Engine::RenderTarget> target_;
    Engine::PixelFormat format_ = Engine::PixelFormat::Rgb565;
    bool supportsRenderTarget_ = true;

    ScreenSizeChange screenSize_;
    int defaultScreenWidth_ = 0;
    int defaultScreenHeight_ = 0;
    bool screenLowered_ = false;

    float quality_ = 1; // as last applied
    int width_ = 0;
    int height_ = 0;
    bool rebuild_ = true; // one is pending
    bool apply_ = true;   // and doesn't wait for the fingers
};

} // namespace Olvex::Framework::Modules

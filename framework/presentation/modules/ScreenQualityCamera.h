// Draws the scene with the resolution that the user's settings ask for.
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

// The scene's camera draws into a smaller texture. The camera on this object then shows that texture on a plane that
// fills its view. Without support for render targets, the screen's own resolution is reduced. There is one in a scene.
class ScreenQualityCamera : public DynamicBehaviour {
public:
    static ScreenQualityCamera* instance(); // or none

    Engine::Ref<Engine::Renderer> plane; // a square of size 1 below this object; only visible to this object's camera
    float planeDistance = 0.5f;
    float qualityStep = 0.1f;                // the setting is rounded down to a multiple of this, 0.1 to 0.5
    Engine::Ref<Engine::Camera> sceneCamera; // none: the main camera
    bool autoApply = true;                   // apply changes automatically while no finger touches the screen
    bool ignoreBestQuality = true;           // at the best quality, draw the scene directly to the screen

    void Apply() { apply_ = true; } // applies changes in the next frame, even during a touch

    bool supportsRenderTarget() const { return supportsRenderTarget_; }
    void setSupportsRenderTarget(bool supports);

    // The size of the texture in pixels.
    int width() const { return width_; }
    int height() const { return height_; }
    Engine::Vector2 ToScreenSpace(const Engine::Vector2& point) const; // from the screen to the texture
    Engine::Vector2 ToCameraSpace(const Engine::Vector2& point) const; // from the texture to the screen

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void HookEvents() override;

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

    float quality_ = 1; // the last one that was applied
    int width_ = 0;
    int height_ = 0;
    bool rebuild_ = true; // a change waits to be applied
    bool apply_ = true;   // apply it even during a touch
};

} // namespace Olvex::Framework::Modules

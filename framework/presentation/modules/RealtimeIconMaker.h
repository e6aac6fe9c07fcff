// Draws icons of models while the game runs.
#pragma once

#include <deque>
#include <memory>

#include "engine/base/Transient.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {
struct ByteColor;
class RenderTarget;
class Texture;
} // namespace Engine

namespace Olvex::Framework::Modules {

class FramePerSecond;

// Defines from where the camera looks at a model.
class RealtimeIconTarget : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root;   // the model's root; free for the application
    Engine::Ref<Engine::Object> target; // the point to look at; none: the camera stays where it is
    float fieldOfView = 60;             // degrees
    float distance = 1;
    Engine::Vector3 rotation; // degrees, relative to its own object's rotation
    Engine::Vector3 offset;   // of the camera, in its own space
    bool orthographic = false;
    float orthographicSize = 1;

    static void LookAt(const Engine::Place& root, Engine::Place& camera, const Engine::Vector3& target,
                       const Engine::Vector3& rotation, const Engine::Vector3& offset, float distance);
    void LookAtMe(Engine::Place& camera) const;
};

// The interface of components that request an icon. The first three are called in this order, at least a frame apart.
class RealtimeIconHandler {
public:
    virtual RealtimeIconTarget* CreateObject(const Engine::Vector3& position) = 0; // none: cancels the request
    virtual void SetPose() = 0;
    virtual void SetIcon(const Engine::Ref<Engine::Texture>& texture) = 0; // the handler then owns the texture
    virtual void DestroyObject() = 0;                                      // called after each CreateObject
    virtual bool accurateTransparency() const = 0; // draw the model twice, so that glass becomes translucent
    virtual void NoIcon() {} // called instead of SetIcon if there was no model or an operation threw

protected:
    ~RealtimeIconHandler() = default;
};

// Needs a Camera and a FramePerSecond on its object. If a handler is destroyed or throws, other requests aren't
// affected.
class RealtimeIconMaker : public Engine::Component {
public:
    int defaultSize = 256; // pixels
    int maxThread = 0;     // icons in progress at once, processed on other threads; 0: one, on the main thread
    int frameRate = 20;    // if the game's frame rate is lower, there are pauses between icons
    Engine::Color backColor{0, 75 / 255.0f, 1}; // becomes transparent in icons that are drawn once
    Engine::Ref<Engine::Object> lighting;       // replaces the scene's lights; may be none

    void Add(RealtimeIconHandler& handler) { Add(defaultSize, handler); }
    void Add(int size, RealtimeIconHandler& handler) { Add(size, size, handler); }
    void Add(int width, int height, RealtimeIconHandler& handler);
    void Remove(const RealtimeIconHandler& handler); // removes only its first request

    void Created() override;
    void FrameStep() override;
    void Disabled() override;
    void Destroyed() override;

private:
    struct IconParameters;
    using Request = std::shared_ptr<IconParameters>;

    void Deliver();
    bool hasRoom() const;
    void BeginNext();
    Engine::Routine Render(Request request);
    Engine::Routine Photograph(Request request);
    std::vector<Engine::ByteColor> Capture(const IconParameters& request, const RealtimeIconTarget& target,
                                           const Engine::Color& background);
    void MakeSurfaces(int width, int height);
    void UnloadSurfaces();
    void EndRendering();

    Engine::Ref<Engine::Camera> camera_;
    Engine::Ref<FramePerSecond> fps_;
    Engine::Ref<Engine::RenderTarget> renderTexture_; // both are kept as long as the size doesn't change
    Engine::Ref<Engine::Texture> texture_;
    Engine::Transient<std::deque<Request>> icons_;
    Engine::Transient<Request> rendering_; // the request whose model is in front of the camera
    int frameDelay_ = 0;
};

} // namespace Olvex::Framework::Modules

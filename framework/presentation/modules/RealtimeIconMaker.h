// Photographs models into icons while the game runs.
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

// How the camera looks at a model.
class RealtimeIconTarget : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root;   // of the model, for whoever sets it up
    Engine::Ref<Engine::Object> target; // what is looked at; none leaves the camera where it is
    float fieldOfView = 60;             // degrees
    float distance = 1;
    Engine::Vector3 rotation; // degrees, on top of that of its own object
    Engine::Vector3 offset;   // of the camera, along its own axes
    bool orthographic = false;
    float orthographicSize = 1;

    static void LookAt(const Engine::Place& root, Engine::Place& camera, const Engine::Vector3& target,
                       const Engine::Vector3& rotation, const Engine::Vector3& offset, float distance);
    void LookAtMe(Engine::Place& camera) const;
};

// A component that wants an icon. The maker calls the first three, each a frame or more after the one before.
class RealtimeIconHandler {
public:
    virtual RealtimeIconTarget* CreateObject(const Engine::Vector3& position) = 0; // none: no icon follows
    virtual void SetPose() = 0;
    virtual void SetIcon(const Engine::Ref<Engine::Texture>& texture) = 0; // it is the handler's from now on
    virtual void DestroyObject() = 0;                                      // after each CreateObject
    virtual bool accurateTransparency() const = 0; // two photographs, so that glass is half transparent
    virtual void NoIcon() {} // in place of SetIcon: there was nothing to photograph, or one of the others threw

protected:
    ~RealtimeIconHandler() = default;
};

// Its object has a Camera and a FramePerSecond. A handler that is gone or throws ends only its own request.
class RealtimeIconMaker : public Engine::Component {
public:
    int defaultSize = 256; // pixels
    int maxThread = 0;     // so many icons may be under way, their colours on other threads; 0: one, on this thread
    int frameRate = 20;    // below it the maker pauses between two icons
    Engine::Color backColor{0, 75 / 255.0f, 1}; // what has it in a single photograph becomes transparent
    Engine::Ref<Engine::Object> lighting;       // takes the place of the scene's lights; may be none

    void Add(RealtimeIconHandler& handler) { Add(defaultSize, handler); }
    void Add(int size, RealtimeIconHandler& handler) { Add(size, size, handler); }
    void Add(int width, int height, RealtimeIconHandler& handler);
    void Remove(const RealtimeIconHandler& handler); // its first request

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
    Engine::Ref<Engine::RenderTarget> renderTexture_; // both are kept while the size stays
    Engine::Ref<Engine::Texture> texture_;
    Engine::Transient<std::deque<Request>> icons_;
    Engine::Transient<Request> rendering_; // whose model stands before the camera
    int frameDelay_ = 0;
};

} // namespace Olvex::Framework::Modules

// Draws each frame, and finds out which renderers the cameras see.
#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/math/Box.h"
#include "engine/objects/LayerMask.h"

namespace Engine {

class Camera;
class Component;
class Frustum;
class Material;
class Place;
class Renderer;

// Each camera finds the renderers in its view and draws them. Then the objects whose visibility has changed are told.
// Without a painter nothing is drawn, but all the rest happens.
class DrawingStage {
public:
    static DrawingStage& Current();

    const std::vector<Camera*>& cameras() const { return cameras_; }
    void Add(Camera& camera);
    void Remove(Camera& camera);
    void Add(Renderer& renderer);
    void Remove(Renderer& renderer);
    void TouchBounds(Renderer& renderer);

    void Draw(Camera& camera); // one camera's picture
    void FindShadowCasters(const Frustum& within, LayerMask layers, std::vector<const Renderer*>& still,
                           std::vector<const Renderer*>& moving) const;

private:
    // A running renderer, with cached values that every camera needs.
    struct Entry {
        Renderer* renderer = nullptr;
        const Place* place = nullptr;
        uint32_t placeVersion = 0; // the transform's version when the bounds were measured; 0: not measured
        uint32_t shapeVersion = 0;
        Box bounds;
        bool flows = false;  // the bounds are measured for each camera
        bool exists = false; // there is something to draw
        bool seen = false;   // by any camera of this frame
        bool told = false;   // the visibility that the object was last told
    };

    DrawingStage() = default;
    static void Run();
    void RunFrame();
    void MeasureBounds();
    void Look(const Camera& camera);
    void TellObjects();
    static void Tell(Renderer& renderer, bool seen);

    std::vector<Camera*> cameras_; // the running ones
    std::vector<Entry> entries_;
    std::vector<Ref<Renderer>> left_; // disabled ones whose objects were last told that they are visible
    uint32_t meshChanges_ = 0;

    // Scratch lists, kept from frame to frame so that their memory is used again.
    std::vector<Camera*> order_;
    std::vector<const Renderer*> seen_;
    std::vector<const Material*> effects_;
    std::vector<Ref<Renderer>> changed_;
};

} // namespace Engine

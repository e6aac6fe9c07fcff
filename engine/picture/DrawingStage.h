// The drawing of a frame.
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

// Each camera looks at the scene and draws; then the renderers' objects are told whether they are seen. With or without
// a painter.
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
    // A renderer that runs, with what the cameras ask of it every frame.
    struct Entry {
        Renderer* renderer = nullptr;
        const Place* place = nullptr;
        uint32_t placeVersion = 0; // when the bounds were measured; 0: not yet
        uint32_t shapeVersion = 0;
        Box bounds;
        bool flows = false;  // measured each time
        bool exists = false; // there is something to see
        bool seen = false;   // by any camera of this frame
        bool told = false;   // what the object believes
    };

    DrawingStage() = default;
    static void Run();
    void RunFrame();
    void MeasureBounds();
    void Look(const Camera& camera);
    void TellObjects();
    static void Tell(Renderer& renderer, bool seen);

    std::vector<Camera*> cameras_; // that run
    std::vector<Entry> entries_;
    std::vector<Ref<Renderer>> left_; // switched off while their objects believe them seen
    uint32_t meshChanges_ = 0;

    // Kept from frame to frame for their memory.
    std::vector<Camera*> order_;
    std::vector<const Renderer*> seen_;
    std::vector<const Material*> effects_;
    std::vector<Ref<Renderer>> changed_;
};

} // namespace Engine

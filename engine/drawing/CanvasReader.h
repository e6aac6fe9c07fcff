// Reads the pictures of canvases into what is drawn.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/drawing/DrawList.h"
#include "engine/picture/materials/Material.h"

namespace Engine {

class Camera;
class Canvas;

class CanvasReader {
public:
    // They make the pictures that are then read, with all that has to be painted for them.
    static void PrepareThrough(const Camera& camera);
    static void PrepareOverlays();

    void ReadThrough(const Camera& camera, DrawList& into); // those that stand in the scene, or before this camera
    void ReadOverlays(DrawList& into);                      // those that lie over everything, and the developer screen

private:
    // The parts of a picture in another order that looks the same: those that are drawn alike stand together.
    struct Sorted {
        Ref<Canvas> canvas;
        uint32_t version = 0; // of the picture
        std::vector<size_t> order;
        std::vector<Rect> bounds;
    };

    void Read(Canvas& canvas, float distance, DrawList& into);
    void Add(const CanvasPicture& picture, const CanvasPicture::Part& part, DrawList::Item item, const Matrix4& toWorld,
             DrawList& into) const;
    static void Sort(const CanvasPicture& picture, Sorted& into);

    Shader shader_;
    Material material_{&shader_}; // of parts without one
    std::unordered_map<int, Sorted> sorted_;
};

} // namespace Engine

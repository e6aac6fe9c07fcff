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
    // A part of a picture among the others.
    struct Place {
        Rect bounds;
        std::optional<Rect> clip; // only where it cuts something off
        size_t like = 0;          // the first part that is drawn alike
        size_t under = 0;         // so many parts that it covers have no place in the order yet
        size_t changes = 0;       // so often those that cover each other up from here are drawn differently
        bool sorted = false;
    };
    // The parts in another order that looks the same: those that are drawn alike stand together.
    struct Sorted {
        Ref<Canvas> canvas;
        uint32_t version = 0; // of the picture
        std::vector<size_t> order;
        std::vector<Place> places;
    };

    void Read(Canvas& canvas, float distance, DrawList& into);
    void Add(const CanvasPicture& picture, const CanvasPicture::Part& part, DrawList::Item item, const Matrix4& toWorld,
             DrawList& into) const;
    static void Compare(const CanvasPicture& picture, std::vector<Place>& into);
    static void Sort(std::vector<Place>& places, std::vector<size_t>& into);

    Shader shader_;
    Material material_{&shader_}; // of parts without one
    std::unordered_map<int, Sorted> sorted_;
};

} // namespace Engine

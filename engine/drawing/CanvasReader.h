// Turns the pictures of canvases into entries of a DrawList, in an order that needs few draw calls.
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
    // Update the pictures of the canvases that are read afterwards. To be called before anything else is set up for
    // drawing: a new icon on a canvas may be a photograph of a model, which the same painter draws first.
    static void PrepareThrough(const Camera& camera);
    static void PrepareOverlays();

    void ReadThrough(const Camera& camera, DrawList& into); // canvases that stand in the scene or before this camera
    void ReadOverlays(DrawList& into);                      // overlay canvases, and the developer screen

private:
    // One part of a canvas's picture, with what sorting needs to know about it.
    struct Place {
        Rect bounds;
        std::optional<Rect> clip; // none where it cuts nothing off
        size_t like = 0;          // the first part with the same texture, material and clip
        size_t under = 0;         // how many parts below this one are not in the order yet
        size_t changes = 0;       // the most changes of texture, material or clip in any stack of parts above this one
        bool sorted = false;
    };
    // The parts in another order that looks the same but has parts with the same texture, material and clip together.
    struct Sorted {
        Ref<Canvas> canvas;
        uint32_t version = 0; // of the picture that was sorted
        std::vector<size_t> order;
        std::vector<Place> places;
    };

    void Read(Canvas& canvas, float distance, DrawList& into);
    void Add(const CanvasPicture& picture, const CanvasPicture::Part& part, DrawList::Item item, const Matrix4& toWorld,
             DrawList& into) const;
    static void Compare(const CanvasPicture& picture, std::vector<Place>& into);
    static void Sort(std::vector<Place>& places, std::vector<size_t>& into);

    Shader shader_;
    Material material_{&shader_}; // for parts without a material
    std::unordered_map<int, Sorted> sorted_;
};

} // namespace Engine

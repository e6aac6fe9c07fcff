// What a canvas looks like, as plain values for a painter.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/math/ByteColor.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector3.h"

namespace Engine {

class Material;
class Texture;

// Places are in the canvas's own units, around the middle of its rectangle; the place of its object takes them to the
// world.
struct CanvasPicture {
    struct Vertex {
        Vector3 position;
        Vector2 uv;
        ByteColor color;
    };
    // Quads that are drawn in one go. Their corners: lower left, upper left, upper right, lower right; two may fall
    // together.
    struct Part {
        Ref<Texture> texture;     // none: plain colours
        Ref<Material> material;   // none: the common one of canvases
        std::optional<Rect> clip; // nothing is seen outside it
        size_t begin = 0;         // vertices
        size_t end = 0;
    };

    std::vector<Vertex> vertices;
    std::vector<Part> parts; // from back to front
    uint32_t version = 0;    // changes with the picture
};

} // namespace Engine

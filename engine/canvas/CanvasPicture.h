// What a canvas looks like, as plain data for a painter.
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

// Positions are in the canvas's own units, with 0 at the middle of its rectangle. The transform of its object takes
// them to the world.
struct CanvasPicture {
    struct Vertex {
        Vector3 position;
        Vector2 uv;
        ByteColor color;
    };
    // Quads that are drawn with one call. The corners of each are lower left, upper left, upper right, lower right; two
    // of them may be the same point.
    struct Part {
        Ref<Texture> texture;     // none: plain colours
        Ref<Material> material;   // none: the common one of canvases
        std::optional<Rect> clip; // nothing outside it is drawn
        size_t begin = 0;         // its vertices: from here up to, but not including, `end`
        size_t end = 0;
    };

    std::vector<Vertex> vertices;
    std::vector<Part> parts; // from back to front
    uint32_t version = 0;    // changes with the picture
};

} // namespace Engine

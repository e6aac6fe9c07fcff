// A mesh with simplified versions of itself, to be drawn where nobody sees the difference.
#pragma once

#include <memory>
#include <optional>

#include "engine/picture/Mesh.h"

namespace Engine {

class DetailedMesh : public Mesh {
public:
    // A level of detail. It doesn't follow changes to the mesh's vertices: after a change all forms must be made again.
    struct Form {
        float error; // how far its surface may lie from that of the full mesh, in metres
        std::shared_ptr<const Mesh> mesh;
    };
    std::vector<Form> lighterForms; // the finest first
    std::optional<Form> outline;    // a still simpler form that only casts the shadow

    // Index 0 is the mesh itself, 1 the first of the lighter forms.
    const Mesh& form(size_t index) const { return index == 0 ? *this : *lighterForms[index - 1].mesh; }
};

} // namespace Engine

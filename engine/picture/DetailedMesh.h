// A mesh with simplified versions of itself, to be drawn where nobody sees the difference.
#pragma once

#include <memory>
#include <optional>

#include "engine/picture/Mesh.h"

namespace Engine {

class DetailedMesh : public Mesh {
public:
    // The finest first. They don't follow changes to the vertices: whoever changes those has to make the forms anew.
    struct Form {
        float error; // how far its surface may lie from that of the full mesh, in metres
        std::shared_ptr<const Mesh> mesh;
    };
    std::vector<Form> lighterForms;
    std::optional<Form> outline; // a still simpler form that only casts the shadow

    // Index 0 is the mesh itself, 1 the first of the lighter forms.
    const Mesh& form(size_t index) const { return index == 0 ? *this : *lighterForms[index - 1].mesh; }
};

} // namespace Engine

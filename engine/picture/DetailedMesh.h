// A mesh that is also there in fewer triangles, for where nobody sees the difference.
#pragma once

#include <memory>
#include <optional>

#include "engine/picture/Mesh.h"

namespace Engine {

class DetailedMesh : public Mesh {
public:
    // The finest first. Whoever changes the vertices makes them anew.
    struct Form {
        float error; // metres by which it may differ
        std::shared_ptr<const Mesh> mesh;
    };
    std::vector<Form> lighterForms;
    std::optional<Form> outline; // for its shadow, which has no colours

    // 0: the mesh itself.
    const Mesh& form(size_t index) const { return index == 0 ? *this : *lighterForms[index - 1].mesh; }
};

} // namespace Engine

// Shows a mesh at its object's place.
#pragma once

#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

namespace Engine {

class MeshRenderer : public Renderer {
public:
    const Ref<Mesh>& mesh() const { return mesh_; } // shared: a change shows on all renderers with this mesh
    void setMesh(const Ref<Mesh>& mesh);

    std::optional<Box> bounds() const override;

private:
    uint32_t shapeVersion() const override;

    Ref<Mesh> mesh_;
};

} // namespace Engine

/*
 * Places a mesh's bounds in the world and reports when they may have changed.
 */
#include "engine/picture/renderers/MeshRenderer.h"

#include "engine/objects/Object.h"

namespace Engine {

void MeshRenderer::setMesh(const Ref<Mesh>& mesh) {
    mesh_ = mesh;
    // The new mesh may have the old one's version number, so `shapeVersion` alone could miss the
    // swap.
    TouchBounds();
}

std::optional<Box> MeshRenderer::bounds() const {
    if (!mesh_ || mesh_->vertices().empty()) return std::nullopt;
    return mesh_->bounds().Transformed(place().toWorld());
}

uint32_t MeshRenderer::shapeVersion() const { return mesh_ ? mesh_->boundsVersion() : 0; }

} // namespace Engine

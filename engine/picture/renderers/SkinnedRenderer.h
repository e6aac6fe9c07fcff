// Shows a mesh that is moved by bones.
#pragma once

#include "engine/picture/renderers/MeshRenderer.h"

namespace Engine {

class SkinnedRenderer : public MeshRenderer {
public:
    std::vector<Ref<Object>> bones; // one for each rest pose of the mesh; the bounds move with the first one

    // Writes the mesh in its present pose, without bones. At this object's position and rotation it looks the same.
    void Bake(Mesh& into) const;

    // The matrix from mesh space to world space for each bone. For a missing bone it is that of this object.
    void MeasureBones(std::vector<Matrix4>& into) const;

    std::optional<Box> bounds() const override;

private:
    bool flows() const override { return true; }
    Matrix4 BoneToWorld(size_t bone) const;
};

} // namespace Engine

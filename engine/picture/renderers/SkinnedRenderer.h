// Shows a mesh that bones carry.
#pragma once

#include "engine/picture/renderers/MeshRenderer.h"

namespace Engine {

class SkinnedRenderer : public MeshRenderer {
public:
    std::vector<Ref<Object>> bones; // one for each rest pose of the mesh; the first one carries the bounds

    // The mesh as the bones hold it now, without them: at this object's position and rotation it looks the same.
    void Bake(Mesh& into) const;

    // From the mesh to the world by way of each bone. One that is gone holds the mesh at the object's place.
    void MeasureBones(std::vector<Matrix4>& into) const;

    std::optional<Box> bounds() const override;

private:
    bool flows() const override { return true; }
    Matrix4 BoneToWorld(size_t bone) const;
};

} // namespace Engine

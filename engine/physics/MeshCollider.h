// A collider in the shape of a mesh.
#pragma once

#include "engine/physics/Collider.h"

namespace Engine {

class Mesh;

// The triangles of a mesh; rays hit only their front. As a trigger or as part of a body, the collider has the shape of
// the mesh's convex hull instead, but rays still hit the triangles.
class MeshCollider : public Collider {
public:
    const Ref<Mesh>& mesh() const { return mesh_; }
    void setMesh(const Ref<Mesh>& mesh); // call it again when the mesh has changed

    Box bounds() const override;

private:
    Vector3 shapeCenter() const override { return Vector3::Zero; }
    std::shared_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool wrapped) const override;

    Ref<Mesh> mesh_;
};

} // namespace Engine

#pragma once

#include "engine/physics/Collider.h"

namespace Engine {

class Mesh;

// The triangles of a mesh, met from their front only. As a trigger, and to what a body of its own bumps into, it is as
// if wrapped tightly: hollows are filled.
class MeshCollider : public Collider {
public:
    const Ref<Mesh>& mesh() const { return mesh_; }
    void setMesh(const Ref<Mesh>& mesh); // again when it has changed

    Box bounds() const override;

private:
    Vector3 shapeCenter() const override { return Vector3::Zero; }
    std::shared_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool wrapped) const override;

    Ref<Mesh> mesh_;
};

} // namespace Engine

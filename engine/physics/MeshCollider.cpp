/*
 * Gives a mesh to the physics as a surface or, wrapped, as its hull. Without a mesh the bounds
 * shrink to a point and the shape is an empty one.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/physics/Shapes.h"
#include "engine/picture/Mesh.h"

namespace Engine {

void MeshCollider::setMesh(const Ref<Mesh>& mesh) {
    mesh_ = mesh;
    Reshape();
}

Box MeshCollider::bounds() const {
    return mesh_ ? mesh_->bounds().Transformed(place().toWorld()) : Box(place().position(), Vector3::Zero);
}

std::shared_ptr<btCollisionShape> MeshCollider::MakeShape(const Vector3& scale, bool wrapped) const {
    return Shapes::Surface(mesh_.get(), scale, wrapped);
}

} // namespace Engine

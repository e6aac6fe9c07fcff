/*
 * Checks and copies the lists that make up a mesh. The vertices lead: the other setters check
 * against their number, and when it changes, Clear empties whatever rested on the old one. Each
 * change raises version_, and one of the bounds also takes a number from a counter that all meshes
 * share.
 */
#include "engine/picture/Mesh.h"

namespace Engine {

void Mesh::setVertices(std::span<const Vector3> vertices) {
    const bool isNew = vertices.size() != vertices_.size();
    // Must come before the copy, since Clear empties vertices_ too.
    if (isNew) Clear();
    vertices_.assign(vertices.begin(), vertices.end());
    if (isNew) MeasureBounds();
    ++version_;
}

template <class Value>
void Mesh::Set(std::vector<Value>& into, std::span<const Value> values) {
    // An empty list passes and removes the values. The check comes first, so a refused list leaves
    // the old one in place.
    if (!values.empty() && values.size() != vertices_.size()) {
        throw ArgumentError(std::to_string(values.size()) + " values for a mesh of " +
                            std::to_string(vertices_.size()) + " vertices");
    }
    into.assign(values.begin(), values.end());
    ++version_;
}

// The header only declares Set, yet its inline setters call it from other files, so these versions
// must be made here. The one for Carriers is used by setSkin alone.
template void Mesh::Set(std::vector<Vector3>&, std::span<const Vector3>);
template void Mesh::Set(std::vector<Vector4>&, std::span<const Vector4>);
template void Mesh::Set(std::vector<ByteColor>&, std::span<const ByteColor>);
template void Mesh::Set(std::vector<Vector2>&, std::span<const Vector2>);

size_t Mesh::CheckedChannel(int channel) {
    if (channel < 0 || channel >= ChannelCount) throw IndexError("a mesh has 8 channels of texture coordinates");
    return static_cast<size_t>(channel);
}

const std::vector<uint32_t>& Mesh::triangles(size_t part) const {
    if (part >= parts_.size()) {
        // The result is a reference, so the empty list has to outlive the call.
        static const std::vector<uint32_t> none;
        return none;
    }
    return parts_[part];
}

void Mesh::setTriangles(std::span<const uint32_t> triangles, size_t part) {
    if (triangles.size() % 3 != 0) throw ArgumentError("a triangle has three vertices");
    for (const uint32_t index : triangles) {
        if (index >= vertices_.size()) throw OutOfRange("a triangle names a vertex that the mesh doesn't have");
    }
    // Parts in between are added empty: setting part 2 of a mesh without parts also makes parts 0
    // and 1.
    if (part >= parts_.size()) parts_.resize(part + 1);
    parts_[part].assign(triangles.begin(), triangles.end());
    ++version_;
}

void Mesh::setSkin(std::span<const Carriers> carriers, std::span<const Matrix4> restPoses) {
    // All four bones are checked, even those with a weight of 0, so one carrier already needs at
    // least one rest pose.
    for (const Carriers& each : carriers) {
        for (const uint16_t bone : each.bones) {
            if (bone >= restPoses.size()) throw OutOfRange("a vertex is carried by a bone that the mesh doesn't have");
        }
    }
    Set(carriers_, carriers);
    restPoses_.assign(restPoses.begin(), restPoses.end());
}

void Mesh::setBounds(const Box& bounds) {
    bounds_ = bounds;
    ++version_;
    boundsVersion_ = ++boundsChanges_;
}

void Mesh::MeasureBounds() {
    if (vertices_.empty()) return setBounds({});
    Vector3 min = vertices_.front();
    Vector3 max = min;
    for (const Vector3& vertex : vertices_) {
        min = Vector3::Min(min, vertex);
        max = Vector3::Max(max, vertex);
    }
    setBounds(Box::FromCorners(min, max));
}

void Mesh::MeasureNormals() {
    normals_.assign(vertices_.size(), Vector3::Zero);
    for (const std::vector<uint32_t>& part : parts_) {
        // setTriangles lets in only whole triangles of existing vertices, so no index is checked
        // here.
        for (size_t i = 0; i < part.size(); i += 3) {
            const Vector3& corner = vertices_[part[i]];
            const Vector3 across = Vector3::Cross(vertices_[part[i + 1]] - corner,
                                                  vertices_[part[i + 2]] - corner); // larger triangles count more
            for (size_t j = 0; j < 3; ++j) normals_[part[i + j]] += across;
        }
    }
    for (Vector3& normal : normals_) normal.Normalize();
    ++version_;
}

void Mesh::Clear() {
    vertices_.clear();
    normals_.clear();
    tangents_.clear();
    colors_.clear();
    for (std::vector<Vector2>& channel : uvs_) channel.clear();
    parts_.clear();
    carriers_.clear();
    restPoses_.clear();
    // Also raises version_ for the lists emptied above.
    setBounds({});
}

} // namespace Engine

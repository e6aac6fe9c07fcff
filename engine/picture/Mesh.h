// A surface of triangles.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Box.h"
#include "engine/math/ByteColor.h"
#include "engine/math/Matrix4.h"
#include "engine/storage/Asset.h"

namespace Engine {

// Vertices come first: everything else has as many entries, or none. A new number of vertices begins a new mesh and
// drops the rest. Setting the same number again keeps the memory. Triangles are seen from where they run clockwise.
class Mesh : public Asset {
public:
    Mesh() = default;
    Mesh(const Mesh&) = default;
    ~Mesh() override { ++boundsChanges_; }

    static constexpr int ChannelCount = 8; // of texture coordinates

    // The bones that carry a vertex, with weights that add up to 1.
    struct Carriers {
        uint16_t bones[4] = {};
        float weights[4] = {1, 0, 0, 0};
    };

    const std::vector<Vector3>& vertices() const { return vertices_; }
    const std::vector<Vector3>& normals() const { return normals_; }
    const std::vector<Vector4>& tangents() const { return tangents_; } // w: 1 or -1, the side of the third axis
    const std::vector<ByteColor>& colors() const { return colors_; }
    const std::vector<Vector2>& uvs(int channel = 0) const { return uvs_[CheckedChannel(channel)]; }
    void setVertices(std::span<const Vector3> vertices);
    void setNormals(std::span<const Vector3> normals) { Set(normals_, normals); }
    void setTangents(std::span<const Vector4> tangents) { Set(tangents_, tangents); }
    void setColors(std::span<const ByteColor> colors) { Set(colors_, colors); }
    void setUvs(std::span<const Vector2> uvs, int channel = 0) { Set(uvs_[CheckedChannel(channel)], uvs); }

    // Three indices a triangle, in parts that each have a material of their own.
    size_t partCount() const { return parts_.size(); }
    const std::vector<uint32_t>& triangles(size_t part = 0) const;
    void setTriangles(std::span<const uint32_t> triangles, size_t part = 0); // makes the parts up to it

    // Skin: where the bones stood when the mesh was made, as matrices from the mesh to the bone.
    const std::vector<Carriers>& carriers() const { return carriers_; }
    const std::vector<Matrix4>& restPoses() const { return restPoses_; }
    void setSkin(std::span<const Carriers> carriers, std::span<const Matrix4> restPoses);

    const Box& bounds() const { return bounds_; } // follows the vertices when they are set for the first time
    void setBounds(const Box& bounds);
    void MeasureBounds();
    void MeasureNormals(); // smooth where triangles share a vertex
    void Clear();

    uint32_t version() const { return version_; } // changes with anything in it
    uint32_t boundsVersion() const { return boundsVersion_; }
    static uint32_t boundsChanges() { return boundsChanges_; } // of all meshes

private:
    static size_t CheckedChannel(int channel);
    template <class Value>
    void Set(std::vector<Value>& into, std::span<const Value> values);

    std::vector<Vector3> vertices_;
    std::vector<Vector3> normals_;
    std::vector<Vector4> tangents_;
    std::vector<ByteColor> colors_;
    std::vector<Vector2> uvs_[ChannelCount];
    std::vector<std::vector<uint32_t>> parts_;
    std::vector<Carriers> carriers_;
    std::vector<Matrix4> restPoses_;
    Box bounds_;
    uint32_t version_ = 0;
    uint32_t boundsVersion_ = 0;

    static inline uint32_t boundsChanges_ = 0;
};

} // namespace Engine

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

// Set the vertices first: all other lists have as many entries, or none. A different number of vertices clears the
// other lists, the same number keeps them. Triangles are visible from the side where their corners run clockwise.
class Mesh : public Asset {
public:
    Mesh() = default;
    Mesh(const Mesh&) = default;
    ~Mesh() override { ++boundsChanges_; }

    static constexpr int ChannelCount = 8; // of texture coordinates

    // The bones that move a vertex, with weights that add up to 1.
    struct Carriers {
        uint16_t bones[4] = {};
        float weights[4] = {1, 0, 0, 0};
    };

    const std::vector<Vector3>& vertices() const { return vertices_; }
    const std::vector<Vector3>& normals() const { return normals_; }
    const std::vector<Vector4>& tangents() const { return tangents_; } // w: 1 or -1, the sign of the bitangent
    const std::vector<ByteColor>& colors() const { return colors_; }
    const std::vector<Vector2>& uvs(int channel = 0) const { return uvs_[CheckedChannel(channel)]; }
    void setVertices(std::span<const Vector3> vertices);
    void setNormals(std::span<const Vector3> normals) { Set(normals_, normals); }
    void setTangents(std::span<const Vector4> tangents) { Set(tangents_, tangents); }
    void setColors(std::span<const ByteColor> colors) { Set(colors_, colors); }
    void setUvs(std::span<const Vector2> uvs, int channel = 0) { Set(uvs_[CheckedChannel(channel)], uvs); }

    // Three vertex indices for each triangle. Each part has a material of its own.
    size_t partCount() const { return parts_.size(); }
    const std::vector<uint32_t>& triangles(size_t part = 0) const;
    void setTriangles(std::span<const uint32_t> triangles, size_t part = 0); // adds missing parts up to this one

    // Skin. A rest pose is the matrix from mesh space to the space of a bone as it stood when the mesh was made.
    const std::vector<Carriers>& carriers() const { return carriers_; }
    const std::vector<Matrix4>& restPoses() const { return restPoses_; }
    void setSkin(std::span<const Carriers> carriers, std::span<const Matrix4> restPoses);

    const Box& bounds() const { return bounds_; } // measured when the number of vertices changes, else by MeasureBounds
    void setBounds(const Box& bounds);
    void MeasureBounds();
    void MeasureNormals(); // smooth where triangles share a vertex
    void Clear();

    uint32_t version() const { return version_; } // changes whenever the mesh does
    uint32_t boundsVersion() const { return boundsVersion_; }
    static uint32_t boundsChanges() { return boundsChanges_; } // how often the bounds of any mesh have changed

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

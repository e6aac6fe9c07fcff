/*
 * Poses a mesh by its bones. BoneToWorld yields the matrix of one bone, on which the bounds,
 * MeasureBones and Bake build. Bake blends the bones' results for each vertex and writes them into
 * a plain mesh.
 */
#include "engine/picture/renderers/SkinnedRenderer.h"

#include "engine/objects/Object.h"

namespace Engine {

Matrix4 SkinnedRenderer::BoneToWorld(size_t bone) const {
    const bool held = bone < bones.size() && bones[bone];
    // The rest pose acts first, taking a vertex from mesh space into the bone's, and the bone then
    // places it in the world.
    return held ? bones[bone]->place().toWorld() * mesh()->restPoses()[bone] : place().toWorld();
}

std::optional<Box> SkinnedRenderer::bounds() const {
    if (!mesh() || mesh()->vertices().empty()) return std::nullopt;
    return mesh()->bounds().Transformed(mesh()->restPoses().empty() ? place().toWorld() : BoneToWorld(0));
}

void SkinnedRenderer::MeasureBones(std::vector<Matrix4>& into) const {
    into.resize(mesh() ? mesh()->restPoses().size() : 0);
    for (size_t bone = 0; bone < into.size(); ++bone) into[bone] = BoneToWorld(bone);
}

void SkinnedRenderer::Bake(Mesh& into) const {
    if (!mesh()) return into.Clear();
    const Mesh& from = *mesh();
    // Leaves out this object's scale, which therefore stays in the baked vertices.
    const Matrix4 fromWorld = Matrix4::Placement(place().position(), place().rotation(), Vector3::One).AffineInverse();
    // The buffers are shared by all renderers, so two calls must not overlap.
    static std::vector<Matrix4> bones; // static, to use their memory again: effects bake often
    static std::vector<Vector3> vertices;
    static std::vector<Vector3> normals;
    MeasureBones(bones);
    for (Matrix4& bone : bones) bone = fromWorld * bone;
    const Matrix4 whole = fromWorld * place().toWorld(); // for a mesh without a skin

    vertices = from.vertices();
    normals = from.normals();
    const bool skinned = !from.carriers().empty();
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Mesh::Carriers carriers = skinned ? from.carriers()[i] : Mesh::Carriers();
        Vector3 vertex;
        Vector3 normal;
        for (size_t k = 0; k < 4; ++k) {
            // The bone index of a carrier without weight is not looked up.
            if (carriers.weights[k] == 0) continue;
            const Matrix4& bone = skinned ? bones[carriers.bones[k]] : whole;
            // Weights of 0.75 and 0.25 on points at x 0 and x 4 put the vertex at x 1.
            vertex += bone.TransformPoint(vertices[i]) * carriers.weights[k];
            if (!normals.empty()) normal += bone.TransformDirection(normals[i]) * carriers.weights[k];
        }
        vertices[i] = vertex;
        // The blend of several directions is shorter than 1 where they differ.
        if (!normals.empty()) normals[i] = normal.normalized();
    }
    into.setVertices(vertices);
    into.setNormals(normals);
    into.setColors(from.colors());
    for (int channel = 0; channel < Mesh::ChannelCount; ++channel) into.setUvs(from.uvs(channel), channel);
    for (size_t part = 0; part < from.partCount(); ++part) into.setTriangles(from.triangles(part), part);
    into.MeasureBounds();
}

} // namespace Engine

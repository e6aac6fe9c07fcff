/*
 * Keeps copies of meshes in the device's memory and makes them ready for drawing. Begin creates
 * the objects for a mesh at first use, uploads it again when its version has changed, and leaves
 * its vertex array bound for the caller. Its result tells which indices belong to the part.
 * ForgetUnloaded frees the objects of meshes that are gone. These calls need the OpenGL context to
 * be current.
 */
#include "engine/drawing/GlMeshes.h"

#include <GLES3/gl3.h>

namespace Engine {

namespace {

// A vertex in the device's memory. All meshes have the same layout there: a software renderer compiles a shader again
// for each layout, which would take a tenth of a second in the middle of a fight.
struct Corner {
    Vector3 position;
    Vector3 normal;
    Vector2 uv;
    ByteColor color;
    // Must stay last, because meshes without bones end their vertices before it.
    Mesh::Carriers carriers; // only for skinned meshes
};

} // namespace

GlMeshes::Part GlMeshes::Begin(const Mesh& mesh, size_t part) {
    Held& held = held_[mesh.id()];
    if (!held.shape) {
        held.asset = &mesh;
        // Differs from the current version, so the upload below happens.
        held.version = mesh.version() - 1;
        glGenVertexArrays(1, &held.shape);
        glGenBuffers(1, &held.vertices);
        glGenBuffers(1, &held.indices);
        glBindVertexArray(held.shape);
        // The vertex array remembers this binding, so it is made only once. The one for
        // GL_ARRAY_BUFFER isn't remembered and is repeated before each upload.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, held.indices);
    }
    glBindVertexArray(held.shape);
    if (held.version != mesh.version()) {
        held.version = mesh.version();
        glBindBuffer(GL_ARRAY_BUFFER, held.vertices);
        Upload(mesh);
    }
    // Counts in indices, not bytes. With parts of 6, 12 and 3 indices, part 2 begins at 18 and has
    // 3.
    size_t first = 0;
    for (size_t i = 0; i < part; ++i) first += mesh.triangles(i).size();
    return {first, mesh.triangles(part).size()};
}

// Values that the mesh lacks are switched off, so that all its vertices get the constant ones that GlPainter has set.
void GlMeshes::Upload(const Mesh& from) {
    const bool skinned = !from.carriers().empty();
    const size_t stride = skinned ? sizeof(Corner) : offsetof(Corner, carriers);
    std::vector<std::byte> corners(from.vertices().size() * stride);
    // Spreads one list over the interleaved vertices. No list may be longer than that of the
    // positions, which sets the buffer's size; an empty one leaves zeros.
    const auto add = [&](const auto& values, size_t offset) {
        for (size_t i = 0; i < values.size(); ++i) {
            std::memcpy(&corners[i * stride + offset], &values[i], sizeof(values[i]));
        }
    };
    add(from.vertices(), offsetof(Corner, position));
    add(from.normals(), offsetof(Corner, normal));
    add(from.uvs(), offsetof(Corner, uv));
    add(from.colors(), offsetof(Corner, color));
    add(from.carriers(), offsetof(Corner, carriers));
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size()), corners.data(), GL_STATIC_DRAW);

    const auto give = [&](GLuint input, bool exists, GLint count, GLenum type, size_t offset) {
        exists ? glEnableVertexAttribArray(input) : glDisableVertexAttribArray(input);
        const auto* at = reinterpret_cast<const void*>(offset);
        const auto step = static_cast<GLsizei>(stride);
        // Bone numbers must reach the shader as integers; the other call would turn them into
        // floats.
        if (type == GL_UNSIGNED_SHORT) return glVertexAttribIPointer(input, count, type, step, at);
        // Bytes are scaled to the range from 0 to 1, so a colour's 255 arrives as 1.
        glVertexAttribPointer(input, count, type, type == GL_UNSIGNED_BYTE, step, at);
    };
    constexpr size_t Bones = offsetof(Corner, carriers) + offsetof(Mesh::Carriers, bones);
    constexpr size_t Weights = offsetof(Corner, carriers) + offsetof(Mesh::Carriers, weights);
    // The first arguments are input locations, which the shaders must use in the same way.
    give(0, true, 3, GL_FLOAT, offsetof(Corner, position));
    give(1, !from.normals().empty(), 3, GL_FLOAT, offsetof(Corner, normal));
    give(2, !from.uvs().empty(), 2, GL_FLOAT, offsetof(Corner, uv));
    give(3, !from.colors().empty(), 4, GL_UNSIGNED_BYTE, offsetof(Corner, color));
    give(4, skinned, 4, GL_UNSIGNED_SHORT, Bones);
    give(5, skinned, 4, GL_FLOAT, Weights);

    // Joins the parts in their order, which Begin relies on when it adds up their sizes.
    std::vector<uint32_t> triangles;
    for (size_t part = 0; part < from.partCount(); ++part) {
        triangles.insert(triangles.end(), from.triangles(part).begin(), from.triangles(part).end());
    }
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size() * sizeof(uint32_t)),
                 triangles.data(), GL_STATIC_DRAW);
}

void GlMeshes::ForgetUnloaded() {
    std::erase_if(held_, [](const auto& each) {
        const Held& held = each.second;
        // The reference becomes empty once the mesh is unloaded. The device's objects don't go
        // with it, so they are deleted before the entry is.
        if (held.asset) return false;
        glDeleteVertexArrays(1, &held.shape);
        glDeleteBuffers(1, &held.vertices);
        glDeleteBuffers(1, &held.indices);
        return true;
    });
}

} // namespace Engine

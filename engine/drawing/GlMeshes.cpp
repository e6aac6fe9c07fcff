#include "engine/drawing/GlMeshes.h"

#include <GLES3/gl3.h>

namespace Engine {

namespace {

template <class Value>
size_t SizeOf(const std::vector<Value>& values) {
    return values.size() * sizeof(Value);
}

template <class Value>
void Give(GLenum buffer, size_t& at, const std::vector<Value>& values) {
    glBufferSubData(buffer, static_cast<GLintptr>(at), static_cast<GLsizeiptr>(SizeOf(values)), values.data());
    at += SizeOf(values);
}

} // namespace

GlMeshes::Part GlMeshes::Begin(const Mesh& mesh, size_t part) {
    Held& held = held_[mesh.id()];
    if (!held.shape) {
        held.asset = &mesh;
        held.version = mesh.version() - 1;
        glGenVertexArrays(1, &held.shape);
        glGenBuffers(1, &held.vertices);
        glGenBuffers(1, &held.indices);
        glBindVertexArray(held.shape);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, held.indices);
    }
    glBindVertexArray(held.shape);
    if (held.version != mesh.version()) {
        held.version = mesh.version();
        glBindBuffer(GL_ARRAY_BUFFER, held.vertices);
        Upload(mesh);
    }
    size_t first = 0;
    for (size_t i = 0; i < part; ++i) first += mesh.triangles(i).size();
    return {first, mesh.triangles(part).size()};
}

// One kind of value after the other. What the mesh doesn't have is the same for all its vertices.
void GlMeshes::Upload(const Mesh& from) {
    size_t size = SizeOf(from.vertices()) + SizeOf(from.normals()) + SizeOf(from.uvs()) + SizeOf(from.colors()) +
                  SizeOf(from.carriers());
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(size), nullptr, GL_STATIC_DRAW);
    size_t at = 0;
    const auto add = [&at](GLuint input, const auto& values, GLint count, GLenum type, bool scaled) {
        if (values.empty()) return glDisableVertexAttribArray(input);
        glEnableVertexAttribArray(input);
        glVertexAttribPointer(input, count, type, scaled, sizeof(values[0]), reinterpret_cast<const void*>(at));
        Give(GL_ARRAY_BUFFER, at, values);
    };
    add(0, from.vertices(), 3, GL_FLOAT, false);
    add(1, from.normals(), 3, GL_FLOAT, false);
    add(2, from.uvs(), 2, GL_FLOAT, false);
    add(3, from.colors(), 4, GL_UNSIGNED_BYTE, true);
    if (from.carriers().empty()) {
        glDisableVertexAttribArray(4);
        glDisableVertexAttribArray(5);
    } else {
        using Carriers = Mesh::Carriers;
        const size_t weights = at + offsetof(Carriers, weights);
        glEnableVertexAttribArray(4);
        glEnableVertexAttribArray(5);
        glVertexAttribIPointer(4, 4, GL_UNSIGNED_SHORT, sizeof(Carriers), reinterpret_cast<const void*>(at));
        glVertexAttribPointer(5, 4, GL_FLOAT, false, sizeof(Carriers), reinterpret_cast<const void*>(weights));
        Give(GL_ARRAY_BUFFER, at, from.carriers());
    }

    size = 0;
    for (size_t part = 0; part < from.partCount(); ++part) size += SizeOf(from.triangles(part));
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(size), nullptr, GL_STATIC_DRAW);
    at = 0;
    for (size_t part = 0; part < from.partCount(); ++part) Give(GL_ELEMENT_ARRAY_BUFFER, at, from.triangles(part));
}

void GlMeshes::ForgetUnloaded() {
    std::erase_if(held_, [](const auto& each) {
        const Held& held = each.second;
        if (held.asset) return false;
        glDeleteVertexArrays(1, &held.shape);
        glDeleteBuffers(1, &held.vertices);
        glDeleteBuffers(1, &held.indices);
        return true;
    });
}

} // namespace Engine

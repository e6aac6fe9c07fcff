// Collects what is drawn for one picture, and sorts and joins it so that few draw calls and state changes are needed.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/canvas/CanvasPicture.h"
#include "engine/math/Matrix4.h"

namespace Engine {

class Material;
class Mesh;
class Texture;

class DrawList {
public:
    using Vertex = CanvasPicture::Vertex; // four make a quad, in the same order as on a canvas

    enum class Kind : uint8_t {
        Sky,     // behind everything
        Surface, // with the light and fog of the scene
        Shadow,  // only its depth
        Canvas,  // transparent, without light and fog
        Image    // a whole picture, without light and fog
    };
    struct Item {
        Kind kind = Kind::Surface;
        const Material* material = nullptr;
        const Texture* texture = nullptr; // instead of the material's main one
        std::optional<Rect> clip = {};    // in the item's own units; nothing outside it is drawn

        bool nearLights = false; // whether lights other than the first may reach it

        // Transparent items are drawn by `order`, then from far to near, then in the order in which they were added.
        int order = 0;
        float distance = 0;
    };

    void Clear();
    void Add(const Item& item, const Mesh& mesh, size_t part, std::span<const Matrix4> bones); // matrices to the world
    void Add(const Item& item, std::span<const Vertex> quads, const Matrix4& toWorld);
    void Arrange();

    // Successive items that look the same, drawn with one call.
    struct Run {
        Item item;
        bool seeThrough = false;
        size_t firstPlace = 0; // index of its first matrix in places()

        // Either copies of one part of a mesh, each with one matrix for each bone...
        const Mesh* mesh = nullptr;
        size_t part = 0;
        size_t boneCount = 1;
        size_t copies = 1;
        bool mirrored = false; // the matrix mirrors it, so its triangles run the other way round

        // ... or quads.
        size_t firstVertex = 0;
        size_t vertexCount = 0;
    };
    const std::vector<Run>& runs() const { return runs_; }
    const std::vector<Matrix4>& places() const { return places_; }
    const std::vector<Vertex>& vertices() const { return vertices_; }

private:
    Run& Add(const Item& item, std::span<const Matrix4> places);
    bool ComesBefore(size_t a, size_t b) const;
    bool Joins(const Run& added, const Run& last) const;

    // In the order in which they were added.
    std::vector<Run> added_;
    std::vector<Matrix4> addedPlaces_;
    std::vector<Vertex> addedVertices_;

    std::vector<size_t> order_;
    std::vector<Run> runs_;
    std::vector<Matrix4> places_;
    std::vector<Vertex> vertices_;
};

} // namespace Engine

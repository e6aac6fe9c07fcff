/*
 * Collects the points and triangles of simple shapes in lists that Build copies into a mesh.
 * Points are laid down row by row with AddPoint, and JoinRows fills the space between the last two
 * rows. Round shapes are described as rings for AddRings, flat ones as rows of a grid. All shapes
 * end up in the same part of the mesh.
 */
#include "engine/picture/MeshBuilder.h"

namespace Engine {

// Adds one entry to each of the four lists, which keeps them as long as one another, as the
// setters in Build demand. The normal is turned but not moved, since it is a direction.
void MeshBuilder::AddPoint(const Vector3& point, const Vector3& normal, const Vector2& uv) {
    vertices_.push_back(position + rotation * point);
    normals_.push_back(rotation * normal);
    uvs_.push_back(uv);
    colors_.push_back(ByteColor(color));
}

// Both rows must have columns + 1 points and be the last ones added. With one column and points 0
// to 3, row is 2 and lower is 0, which gives the triangles 0, 2, 3 and 0, 3, 1.
void MeshBuilder::JoinRows(int columns) {
    const auto row = static_cast<uint32_t>(columns + 1);
    const auto lower = static_cast<uint32_t>(vertices_.size()) - row * 2;
    for (uint32_t left = lower; left + 1 < lower + row; ++left) {
        triangles_.insert(triangles_.end(), {left, left + row, left + row + 1, left, left + row + 1, left + 1});
    }
}

void MeshBuilder::AddBox(const Vector3& size) {
    struct Face {
        Vector3 normal, up;
    };
    constexpr Face faces[] = {{Vector3::Back, Vector3::Up},    {Vector3::Forward, Vector3::Up},
                              {Vector3::Left, Vector3::Up},    {Vector3::Right, Vector3::Up},
                              {Vector3::Up, Vector3::Forward}, {Vector3::Down, Vector3::Back}};
    // Every face has four points of its own, 24 in all, because the normals differ where faces
    // meet.
    for (const auto& [normal, up] : faces) {
        const Vector3 right = Vector3::Cross(normal, up);
        for (const float v : {0.0f, 1.0f}) {
            for (const float u : {0.0f, 1.0f}) {
                AddPoint(Vector3::Scale(normal + right * (2 * u - 1) + up * (2 * v - 1), size * 0.5f), normal, {u, v});
            }
        }
        JoinRows(1);
    }
}

void MeshBuilder::AddRings(std::span<const Ring> rings, int sides) {
    const float lowest = rings.front().height;
    // Rings that all lie at one height would otherwise divide by zero below.
    const float height = std::max(rings.back().height - lowest, Math::ShortestLength);
    for (const Ring& ring : rings) {
        // The last point lies on the first but has u = 1 instead of 0, so that the texture closes;
        // 16 sides take 17 points.
        for (int side = 0; side <= sides; ++side) {
            const float u = static_cast<float>(side) / static_cast<float>(sides);
            // The minus makes the points run from left to right as seen from outside, the order
            // that JoinRows expects.
            const float angle = -2 * Math::Pi * u;
            const Vector3 outwards(std::sin(angle), 0, std::cos(angle));
            AddPoint(outwards * ring.radius + Vector3::Up * ring.height,
                     outwards * ring.normal.x + Vector3::Up * ring.normal.y, {u, (ring.height - lowest) / height});
        }
        if (&ring == &rings.front()) continue;
        const Ring& below = *(&ring - 1);
        // Two rings in the same place, but with different normals, make a sharp edge. There is no
        // surface between them to fill.
        const bool isEdge = below.radius == ring.radius && below.height == ring.height;
        if (!isEdge) JoinRows(sides);
    }
}

// A capsule as high as it is wide has no straight part.
void MeshBuilder::AddSphere(float radius, int sides) { AddCapsule(radius, 2 * radius, sides); }

void MeshBuilder::AddCylinder(float radius, float height, int sides) {
    const float top = height * 0.5f;
    AddRings(std::array<Ring, 6>{Ring{0, -top, {0, -1}}, Ring{radius, -top, {0, -1}}, Ring{radius, -top, {1, 0}},
                                 Ring{radius, top, {1, 0}}, Ring{radius, top, {0, 1}}, Ring{0, top, {0, 1}}},
             std::max(sides, 3));
}

void MeshBuilder::AddCapsule(float radius, float height, int sides) {
    // At least 4, so that steps is at least 1 and can be divided by.
    sides = std::max(sides, 4);
    const int steps = sides / 4; // from the equator to a pole
    const float straight = std::max(height * 0.5f - radius, 0.0f);
    std::vector<Ring> rings;
    for (const float side : {-1.0f, 1.0f}) {
        for (int step = 0; step <= steps; ++step) {
            // The lower half runs from pole to equator and the upper one back to a pole, so the
            // rings come from the bottom up. For 16 sides it counts 4, 3, 2, 1, 0 and then 0, 1,
            // 2, 3, 4.
            const int fromEquator = side < 0 ? steps - step : step;
            const float angle = Math::Pi * 0.5f * static_cast<float>(fromEquator) / static_cast<float>(steps);
            const Vector2 normal(std::cos(angle), side * std::sin(angle));
            rings.push_back({radius * normal.x, radius * normal.y + side * straight, normal});
        }
    }
    AddRings(rings, sides);
}

void MeshBuilder::AddQuad(const Vector2& size) {
    for (const float v : {0.0f, 1.0f}) {
        for (const float u : {0.0f, 1.0f}) {
            AddPoint({(u - 0.5f) * size.x, (v - 0.5f) * size.y, 0}, Vector3::Back, {u, v});
        }
    }
    JoinRows(1);
}

void MeshBuilder::AddPlane(const Vector2& size) {
    constexpr float flat[] = {0, 0, 0, 0};
    AddTerrain(size, 2, flat);
}

void MeshBuilder::AddTerrain(const Vector2& size, int columns, std::span<const float> heights) {
    // Fewer than two columns give no rows, which the next check refuses. So it does with 7 heights
    // in 3 columns: 2 rows hold only 6.
    const int rows = columns > 1 ? static_cast<int>(heights.size()) / columns : 0;
    if (rows < 2 || static_cast<size_t>(rows * columns) != heights.size()) {
        throw ArgumentError("a terrain needs at least two full rows of two heights");
    }
    const auto at = [&](int column, int row) {
        const float u = static_cast<float>(column) / static_cast<float>(columns - 1);
        const float v = static_cast<float>(row) / static_cast<float>(rows - 1);
        return Vector3((u - 0.5f) * size.x, heights[static_cast<size_t>(row * columns + column)], (v - 0.5f) * size.y);
    };
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // The slope is taken between the neighbours on both sides, or at a border between the
            // point and its one neighbour. The differing lengths don't matter, as the normal is
            // normalized.
            const Vector3 alongX = at(std::min(column + 1, columns - 1), row) - at(std::max(column - 1, 0), row);
            const Vector3 alongZ = at(column, std::min(row + 1, rows - 1)) - at(column, std::max(row - 1, 0));
            AddPoint(at(column, row), Vector3::Cross(alongZ, alongX).normalized(),
                     {static_cast<float>(column) / static_cast<float>(columns - 1),
                      static_cast<float>(row) / static_cast<float>(rows - 1)});
        }
        if (row > 0) JoinRows(columns - 1);
    }
}

void MeshBuilder::Build(Mesh& into) const {
    // Goes first, since the other setters compare with the number of vertices.
    into.setVertices(vertices_);
    into.setNormals(normals_);
    into.setUvs(uvs_);
    into.setColors(colors_);
    into.setTriangles(triangles_);
    // setVertices measures only when the number of vertices changes, so a rebuilt shape with as
    // many points as before needs this.
    into.MeasureBounds();
}

} // namespace Engine

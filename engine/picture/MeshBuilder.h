// Builds meshes out of simple shapes.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/picture/Mesh.h"

namespace Engine {

// Each shape is added at the current position and rotation and in the current colour. Shapes stand upright, with their
// centre at the position.
class MeshBuilder {
public:
    Vector3 position;
    Quaternion rotation;
    Color color = Color::White;

    void AddBox(const Vector3& size);
    void AddSphere(float radius, int sides = 16);
    void AddCylinder(float radius, float height, int sides = 16);
    void AddCapsule(float radius, float height, int sides = 16); // the height includes the round ends
    void AddQuad(const Vector2& size);                           // facing -z
    void AddPlane(const Vector2& size);                          // facing up

    // A surface that faces up. The heights lie in rows along x, one row after the other along z.
    void AddTerrain(const Vector2& size, int columns, std::span<const float> heights);

    void Build(Mesh& into) const;

private:
    // A circle of points about the y axis.
    struct Ring {
        float radius;
        float height;
        Vector2 normal; // x: outwards, y: up
    };

    void AddRings(std::span<const Ring> rings, int sides); // from the bottom up
    void AddPoint(const Vector3& point, const Vector3& normal, const Vector2& uv);
    // Joins the last two rows of points with triangles. Seen from their visible side, the row that was added first lies
    // below, and the first point of a row is on the left.
    void JoinRows(int columns);

    std::vector<Vector3> vertices_;
    std::vector<Vector3> normals_;
    std::vector<Vector2> uvs_;
    std::vector<ByteColor> colors_;
    std::vector<uint32_t> triangles_;
};

} // namespace Engine

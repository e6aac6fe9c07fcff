// Measures how a model looks: its triangles, its bounds, and its silhouette from the side.
#pragma once

#include <set>

#include "engine/objects/Object.h"
#include "engine/picture/renderers/SkinnedRenderer.h"

namespace Olvex::Content {

// Measures the look of a model by going through the triangles of its enabled renderers in world
// space. The constructor hands each triangle to Cover, which counts it, widens the bounds and
// marks the squares it touches when seen along the x axis. Difference then compares two sets of
// squares, which is meaningful only if both were made with the same square size.
struct Outline {
    // The silhouette is stored as squares of this size.
    Outline(const Engine::Object& model, float square) {
        for (const Engine::MeshRenderer* renderer : model.FindAllBelow<Engine::MeshRenderer>()) {
            if (!renderer->enabled()) continue;
            Engine::Mesh posed;
            const auto* skinned = dynamic_cast<const Engine::SkinnedRenderer*>(renderer);
            // A skinned mesh is baked first, so that it is measured in its present pose.
            if (skinned) skinned->Bake(posed);
            const Engine::Mesh& mesh = skinned ? posed : *renderer->mesh();
            for (size_t part = 0; part < mesh.partCount(); ++part) {
                const auto corner = [&](size_t i) {
                    return renderer->place().PointToWorld(mesh.vertices()[mesh.triangles(part)[i]]);
                };
                for (size_t i = 0; i < mesh.triangles(part).size(); i += 3) {
                    Cover(corner(i), corner(i + 1), corner(i + 2), square);
                }
            }
        }
    }

    // The share of the area that only one of the two silhouettes covers.
    float Difference(const Outline& other) const {
        const auto both =
            std::ranges::count_if(squares, [&](const auto& each) { return other.squares.contains(each); });
        // The squares in either silhouette are counted once: with 100 and 80 squares of which 60
        // are shared, 120 are covered and the result is 0.5. At least one silhouette must have
        // squares, or zero is divided by zero.
        return 1 - static_cast<float>(both) / static_cast<float>(squares.size() + other.squares.size() - both);
    }

    int triangles = 0;
    Engine::Box bounds;
    std::set<std::pair<long, long>> squares;

private:
    void Cover(const Engine::Vector3& a, const Engine::Vector3& b, const Engine::Vector3& c, float square) {
        // The first corner starts the bounds, or they would also contain the default box.
        if (triangles++ == 0) bounds = {a, {}};
        for (const Engine::Vector3& corner : {a, b, c}) bounds.Encapsulate(corner);
        // The points lie less than a square apart along both edges: a length of 0.35 with squares
        // of 0.1 gives four steps. The added 1 also prevents a division by zero for tiny
        // triangles.
        const int steps = 1 + static_cast<int>(std::max((b - a).length(), (c - a).length()) / square);
        for (int i = 0; i <= steps; ++i) {
            // The sum of i and j stays within the steps, which keeps the points inside the
            // triangle.
            for (int j = 0; i + j <= steps; ++j) {
                const Engine::Vector3 point = a + ((b - a) * i + (c - a) * j) / steps;
                squares.emplace(std::lround(point.z / square), std::lround(point.y / square));
            }
        }
    }
};

} // namespace Olvex::Content

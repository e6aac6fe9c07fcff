// One square of a search grid, divided into cells that hold objects.
#pragma once

#include <vector>

#include "engine/base/Ref.h"

namespace Engine {
class Object;
struct Vector3;
} // namespace Engine

namespace Olvex::Framework {

// All four edges belong to the square: points on the far edges are in the last cells.
class Grid2D {
public:
    using Quad = std::vector<Engine::Ref<Engine::Object>>;

    Grid2D(int dimension, float x, float z, float quadSize);

    float x() const { return x_; }
    float z() const { return z_; }
    float length() const { return static_cast<float>(dimension_) * quadSize_; }
    bool Contains(const Engine::Vector3& position) const;

    // These use the cell at the object's position. False if that is outside the grid, or if there was nothing to
    // remove.
    bool Add(Engine::Object& object);
    bool Remove(Engine::Object& object);

    void RemoveFromAllCells(const Engine::Object& object); // slow

    // Adds the cells with objects that a circle may touch to `quads`, until the list has `max` entries.
    void GetQuads(const Engine::Vector3& position, float radius, size_t max, std::vector<const Quad*>& quads) const;

private:
    Quad* GetQuad(const Engine::Vector3& position);

    int dimension_;
    float x_;
    float z_;
    float quadSize_;
    std::vector<Quad> quads_; // row by row along x; within a row along z
};

} // namespace Olvex::Framework

// One square of a search grid, divided into cells.
#pragma once

#include <vector>

#include "engine/base/Ref.h"

namespace Engine {
class Object;
struct Vector3;
} // namespace Engine

namespace Olvex::Framework {

// Its edges belong to it: a point on the far ones lies in the last cells.
class Grid2D {
public:
    using Quad = std::vector<Engine::Ref<Engine::Object>>;

    Grid2D(int dimension, float x, float z, float quadSize);

    float x() const { return x_; }
    float z() const { return z_; }
    float length() const { return static_cast<float>(dimension_) * quadSize_; }
    bool Contains(const Engine::Vector3& position) const;

    // In the cell where the object stands; false when that is outside, or the object was not there.
    bool Add(Engine::Object& object);
    bool Remove(Engine::Object& object);

    // Adds the cells that a circle may touch, until there are `max`.
    void GetQuads(const Engine::Vector3& position, float radius, size_t max, std::vector<const Quad*>& quads) const;

private:
    Quad* GetQuad(const Engine::Vector3& position);

    int dimension_;
    float x_;
    float z_;
    float quadSize_;
    std::vector<Quad> quads_; // by row along x, then column along z
};

} // namespace Olvex::Framework

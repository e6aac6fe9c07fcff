/*
 * Sorts objects into the square cells of a flat grid by their x and z, so that a search near a
 * point looks at a few cells only. Add and Remove find the cell through GetQuad from the object's
 * present position; the grid doesn't follow objects that move. GetQuads hands out pointers into
 * quads_, so they last no longer than the grid.
 */
#include "framework/core/values/Grid2D.h"

#include <algorithm>

#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Framework {

using Engine::Object;
using Engine::Vector3;
namespace Round = Engine::Round;

Grid2D::Grid2D(int dimension, float x, float z, float quadSize)
    : dimension_(dimension),
      x_(x),
      z_(z),
      quadSize_(quadSize),
      quads_(static_cast<size_t>(dimension) * static_cast<size_t>(dimension)) {}

bool Grid2D::Contains(const Vector3& position) const {
    return position.x >= x_ && position.x <= x_ + length() && position.z >= z_ && position.z <= z_ + length();
}

bool Grid2D::Add(Object& object) {
    Quad* quad = GetQuad(object.place().position());
    if (!quad) return false;
    if (!ArrayUtil::Contains(*quad, &object)) quad->emplace_back(&object);
    return true;
}

bool Grid2D::Remove(Object& object) {
    // An object that has changed cells since Add isn't found here. Remove it before it moves, or
    // use RemoveFromAllCells.
    Quad* quad = GetQuad(object.place().position());
    return quad && std::erase(*quad, &object) > 0;
}

void Grid2D::RemoveFromAllCells(const Object& object) {
    for (Quad& quad : quads_) std::erase(quad, &object);
}

void Grid2D::GetQuads(const Vector3& position, float radius, size_t max, std::vector<const Quad*>& quads) const {
    // The extra cell is needed because the position may lie near its cell's edge: radius 15 with
    // cells of 10 gives 1 + 1 = 2. A negative radius gives 0 or less.
    const int64_t reach = int64_t{Round::Down(radius / quadSize_)} + 1;
    if (reach <= 0) return;
    const int64_t row = Round::Down((position.x - x_) / quadSize_);
    const int64_t column = Round::Down((position.z - z_) / quadSize_);
    const int64_t last = dimension_ - 1;
    for (int64_t i = std::max<int64_t>(row - reach, 0); i <= std::min(row + reach, last); ++i) {
        for (int64_t j = std::max<int64_t>(column - reach, 0); j <= std::min(column + reach, last); ++j) {
            const Quad& quad = quads_[static_cast<size_t>(i * dimension_ + j)];
            if (!quad.empty() && quads.size() < max) quads.push_back(&quad);
        }
    }
}

Grid2D::Quad* Grid2D::GetQuad(const Vector3& position) {
    if (!Contains(position)) return nullptr;
    // On the far edge the division gives dimension_ itself, such as 40 / 10 = 4 in a grid of 4
    // cells, so it is lowered to 3.
    const int row = std::min(Round::Down((position.x - x_) / quadSize_), dimension_ - 1);
    const int column = std::min(Round::Down((position.z - z_) / quadSize_), dimension_ - 1);
    return &quads_[static_cast<size_t>(row * dimension_ + column)];
}

} // namespace Olvex::Framework

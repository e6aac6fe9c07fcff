/*
 * Sorts objects into square grids of cells by their position on the ground, so that a search
 * visits only cells near the point. Add creates a grid when none covers the position. Cells aren't
 * updated when an object moves, so UpdateObject has to be called then. OverlapCircle first
 * collects cells from the grids and then measures the distance to each object in them.
 */
#include "framework/core/values/SearchGrid2D.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Object.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework {

using Engine::Object;
using Engine::Vector3;

void SearchGrid2D::Add(Object& object) {
    const Vector3 position = object.place().position();
    Grid2D* grid = FindGrid(position);
    if (!grid) {
        // The centres of the grids lie at whole multiples of their length.
        const float length = static_cast<float>(gridDimension_) * quadSize_;
        // Finds the lower edge of the grid around a coordinate. With a length of 10, 17 gives
        // floor(22 / 10) * 10 - 5 = 15, a grid from 15 to 25.
        const auto origin = [&](float at) { return std::floor((at + length / 2) / length) * length - length / 2; };
        // Growing the list can move the grids, so pointers from FindGrid mustn't be kept across
        // this.
        grid = &grids_.emplace_back(gridDimension_, origin(position.x), origin(position.z), quadSize_);
    }
    grid->Add(object);
}

bool SearchGrid2D::Remove(Object& object) {
    Grid2D* grid = FindGrid(object.place().position());
    return grid && grid->Remove(object);
}

void SearchGrid2D::UpdateObject(Object& object) {
    if (!Remove(object)) { // the object has left the cell that lists it
        // The old position isn't known here, so each grid is searched. This is much slower than
        // the removal above.
        for (Grid2D& grid : grids_) grid.RemoveFromAllCells(object);
    }
    Add(object);
}

std::vector<SearchGridResult> SearchGrid2D::OverlapCircle(const Vector3& position, float radius,
                                                          std::optional<std::string_view> tag) const {
    std::vector<const Grid2D::Quad*> quads;
    for (const Grid2D& grid : grids_) grid.GetQuads(position, radius, MaxQuads, quads);
    std::vector<SearchGridResult> results;
    for (const Grid2D::Quad* quad : quads) {
        for (const Engine::Ref<Object>& object : *quad) {
            // Skips references that no longer lead to an object. Without a tag, all objects are
            // accepted.
            if (!object || (tag && object->tag() != *tag)) continue;
            const float distance = MathHelper::HorizontalDistance(position, object->place().position());
            // A cell can reach beyond the circle, so each object is checked; one exactly at the
            // radius counts.
            if (distance <= radius) results.push_back({{distance}, object});
        }
    }
    return results;
}

Grid2D* SearchGrid2D::FindGrid(const Vector3& position) {
    const auto found =
        std::find_if(grids_.begin(), grids_.end(), [&](const Grid2D& grid) { return grid.Contains(position); });
    return found == grids_.end() ? nullptr : &*found;
}

} // namespace Olvex::Framework

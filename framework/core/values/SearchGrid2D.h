// Finds the objects near a point on the ground without looking at all of them.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/core/values/Grid2D.h"
#include "framework/core/values/IDistance.h"

namespace Olvex::Framework {

struct SearchGridResult : IDistance { // the distance is measured on the ground
    Engine::Ref<Engine::Object> sceneObject;
};

// Grids are created where objects are added. An object is listed in the cell where it was when it was added.
class SearchGrid2D {
public:
    SearchGrid2D(int gridDimension, float quadSize) : gridDimension_(gridDimension), quadSize_(quadSize) {}

    int gridDimension() const { return gridDimension_; }        // cells along each side of a grid
    float quadSize() const { return quadSize_; }                // the length of a cell's side
    const std::vector<Grid2D>& grids() const { return grids_; } // in the order of their creation

    void Add(Engine::Object& object);
    bool Remove(Engine::Object& object);       // false if it isn't listed in the cell where it is now
    void UpdateObject(Engine::Object& object); // after it has moved
    void Clear() { grids_.clear(); }

    // The results aren't sorted. Searches no more than MaxQuads cells.
    std::vector<SearchGridResult> OverlapCircle(const Engine::Vector3& position, float radius,
                                                std::optional<std::string_view> tag = {}) const;
    static constexpr size_t MaxQuads = 60;

private:
    Grid2D* FindGrid(const Engine::Vector3& position); // the first one that contains the position, or none

    int gridDimension_;
    float quadSize_;
    std::vector<Grid2D> grids_;
};

} // namespace Olvex::Framework

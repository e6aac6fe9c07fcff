// Finds the objects near a point on the ground without looking at all of them.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/core/values/Grid2D.h"
#include "framework/core/values/IDistance.h"

namespace Olvex::Framework {

struct SearchGridResult : IDistance { // on the ground, from the point of the search
    Engine::Ref<Engine::Object> sceneObject;
};

// Grids are made where objects are added. An object stays where it was added: who moves it has to update it.
class SearchGrid2D {
public:
    SearchGrid2D(int gridDimension, float quadSize) : gridDimension_(gridDimension), quadSize_(quadSize) {}

    int gridDimension() const { return gridDimension_; }        // cells along each side of a grid
    float quadSize() const { return quadSize_; }                // side of a cell
    const std::vector<Grid2D>& grids() const { return grids_; } // in the order in which they were made

    void Add(Engine::Object& object);
    bool Remove(Engine::Object& object); // false when it is not listed where it stands now
    void UpdateObject(Engine::Object& object);
    void Clear() { grids_.clear(); }

    // In no order. Looks at no more than MaxQuads cells.
    std::vector<SearchGridResult> OverlapCircle(const Engine::Vector3& position, float radius,
                                                std::optional<std::string_view> tag = {}) const;
    static constexpr size_t MaxQuads = 60;

private:
    Grid2D* FindGrid(const Engine::Vector3& position); // the first one that holds it, or none

    int gridDimension_;
    float quadSize_;
    std::vector<Grid2D> grids_;
};

} // namespace Olvex::Framework

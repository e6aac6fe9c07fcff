// How a map is described: one row, in a file of its own in maps/.
#pragma once

#include <functional>

#include "content/models/scenery/Ground.h"
#include "content/models/scenery/Horizon.h"
#include "content/models/scenery/Scenery.h"

namespace Olvex::Content {

struct Prop {
    std::string_view name;
    Vector3 size; // of what is solid
    std::function<void(Model&)> shapes;
    float spin = 0; // degrees a second
};

// The sizes of the props that every map has.
namespace Sizes {
constexpr Vector3 LowCover{2.1f, 1.1f, 0.6f};
constexpr Vector3 LongCover{3.6f, 1.1f, 0.6f};
constexpr Vector3 HighCover{2.1f, 2.2f, 0.6f};
constexpr Vector3 Terrace{3, 1.4f, 3};
constexpr Vector3 Ramp{2.4f, 1.4f, 3.6f};
constexpr Vector3 Barrel{0.64f, 0.92f, 0.64f};
constexpr Vector3 Crate{1, 1, 1};
} // namespace Sizes

// A prop's shapes, from a function that takes more than the model.
template <class Shapes, class... Values>
std::function<void(Model&)> With(Shapes shapes, Values... values) {
    return [=](Model& model) { shapes(model, values...); };
}

struct Map {
    Daylight daylight;
    Ground ground;
    Horizon horizon;
    std::vector<Prop> props;
    std::vector<PlacedProp> singles;
    std::vector<PlacedProp> pairs; // each stands once more in the other half, turned about the origin
};

Map VillageMap();
Map PortMap();
Map RoadMap();
Map BrokenCityMap();
Map SnowFieldMap();
Map FactoryMap();

} // namespace Olvex::Content

// The data that describe a map. Each map has its own file in maps/.
#pragma once

#include <functional>

#include "content/models/scenery/Ground.h"
#include "content/models/scenery/Horizon.h"
#include "content/models/scenery/Scenery.h"

namespace Olvex::Content {

struct Prop {
    std::string_view name;
    Vector3 size; // of its solid part
    std::function<void(Model&)> shapes;
    float spin = 0; // turns about y, in degrees a second
};

// The sizes of the props that all maps have.
namespace Sizes {
constexpr Vector3 LowCover{2.1f, 1.1f, 0.6f};
constexpr Vector3 LongCover{3.6f, 1.1f, 0.6f};
constexpr Vector3 HighCover{2.1f, 2.2f, 0.6f};
constexpr Vector3 Terrace{3, 1.4f, 3};
constexpr Vector3 Ramp{2.4f, 1.4f, 3.6f};
constexpr Vector3 Barrel{0.64f, 0.92f, 0.64f};
constexpr Vector3 Crate{1, 1, 1};
} // namespace Sizes

// Makes a Prop's `shapes` from a function with further parameters.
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
    std::vector<PlacedProp> pairs; // each of them also stands in the other half, turned by 180 degrees about the origin
};

Map VillageMap();
Map PortMap();
Map RoadMap();
Map BrokenCityMap();
Map SnowFieldMap();
Map FactoryMap();

} // namespace Olvex::Content

// Settings for a brush that paints objects onto the ground. The game reads none of them.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/LayerMask.h"
#include "engine/storage/Asset.h"

namespace Olvex::Framework::Modules {

enum class BrushShape { Circle, Rectangle };
enum class BrushMode { Random, Uniform };
enum class ImplantObjectRotation { SurfaceNormal, Custom, Random, FaceToward };

struct ImplantObject {
    static constexpr Engine::Vector3 FullTurn{360, 360, 360};

    Engine::Ref<Engine::Object> prefab;
    float minScalePercent = 0;
    float maxScalePercent = 0;
    float weight = 0; // how often it is drawn, beside the others
    ImplantObjectRotation rotation = ImplantObjectRotation::SurfaceNormal;
    Engine::Vector3 minRandomRotation; // degrees
    Engine::Vector3 maxRandomRotation = FullTurn;
    Engine::Vector3 customRotation;
    Engine::Vector3 faceTowardPosition;
    bool randomYaw = false;
    bool overrideProperties = false; // else it takes those of the default object
};

class ImplantAsset : public Engine::Asset {
public:
    std::vector<ImplantObject> objects;
    ImplantObject defaultObject{.minScalePercent = 0.8f, .maxScalePercent = 1, .weight = 1};
};

class Implant : public Engine::Component {
public:
    Engine::Ref<ImplantAsset> implantAsset;
    Engine::Ref<Engine::Object> root; // of what is painted
    Engine::LayerMask layerMask{1};   // that is painted on
    float minRadius = 0;
    float maxRadius = 1;
    int density = 1;
    float rectWidth = 1;
    float rectHeight = 1;
    float rotation = 0;
    BrushShape shape = BrushShape::Rectangle;
    BrushMode mode = BrushMode::Random;
    float offsetY = 0;
    float uniformFactor = 1;
    std::vector<Engine::Vector3> points; // where the next stroke sets its objects
    int pointCount = 0;

    float deltaRadius() const { return maxRadius - minRadius; }
};

} // namespace Olvex::Framework::Modules

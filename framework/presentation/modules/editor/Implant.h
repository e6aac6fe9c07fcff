// Settings for a brush that places objects on the ground. Not used in the game.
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
    float weight = 0; // its probability, relative to the others' weights
    ImplantObjectRotation rotation = ImplantObjectRotation::SurfaceNormal;
    Engine::Vector3 minRandomRotation; // degrees
    Engine::Vector3 maxRandomRotation = FullTurn;
    Engine::Vector3 customRotation;
    Engine::Vector3 faceTowardPosition;
    bool randomYaw = false;
    bool overrideProperties = false; // false: uses the values of the default object
};

class ImplantAsset : public Engine::Asset {
public:
    std::vector<ImplantObject> objects;
    ImplantObject defaultObject{.minScalePercent = 0.8f, .maxScalePercent = 1, .weight = 1};
};

class Implant : public Engine::Component {
public:
    Engine::Ref<ImplantAsset> implantAsset;
    Engine::Ref<Engine::Object> root; // the parent of the placed objects
    Engine::LayerMask layerMask{1};   // the layers on which objects are placed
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
    std::vector<Engine::Vector3> points; // the positions for the next stroke
    int pointCount = 0;

    float deltaRadius() const { return maxRadius - minRadius; }
};

} // namespace Olvex::Framework::Modules

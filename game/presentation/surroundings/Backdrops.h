// Components that make backdrops look three-dimensional or alive.
#pragma once

#include "engine/objects/Component.h"
#include "engine/picture/materials/MaterialProperty.h"

namespace Engine {
class Material;
class Renderer;
} // namespace Engine

namespace Olvex::Game {

// Rotates the picture of a sky when its object turns.
class SkyRotator : public Engine::Component {
public:
    float speed = -0.1f; // degrees for each degree that the object turns
    Engine::Ref<Engine::Material> material;
    std::string parameter = "_Rotation";

    void Started() override;
    void FrameStep() override;

private:
    Engine::MaterialProperty id_;
    float preRotation_ = 0; // the object's rotation about the y axis in the last frame
    float rotation_ = 0;    // the sky's rotation
};

// Turns flat scenery, such as a distant tree, to face the main camera.
class BillboardTree : public Engine::Component {
public:
    bool vertical = false; // stays upright

    void LateStep() override;
};

// Gives a material the direction of the light.
class ShaderLightDir : public Engine::Component {
public:
    Engine::Ref<Engine::Object> light; // shines along its z axis
    Engine::Ref<Engine::Renderer> renderer;
    std::string parameter = "_LightDir";

    void FrameStep() override;

private:
    Engine::MaterialProperty paramId_; // set in the first frame
};

} // namespace Olvex::Game

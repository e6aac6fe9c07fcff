// Tricks that make a flat or a still backdrop look alive.
#pragma once

#include "engine/objects/Component.h"
#include "engine/picture/materials/MaterialProperty.h"

namespace Engine {
class Material;
class Renderer;
} // namespace Engine

namespace Olvex::Game {

// Turns the picture of a sky against the turning of its object.
class SkyRotator : public Engine::Component {
public:
    float speed = -0.1f; // degrees for each one that the object turns
    Engine::Ref<Engine::Material> material;
    std::string parameter = "_Rotation";

    void Started() override;
    void FrameStep() override;

private:
    Engine::MaterialProperty id_;
    float preRotation_ = 0; // the object's heading in the last frame
    float rotation_ = 0;    // the sky's
};

// Turns flat scenery, such as a distant tree, towards the main camera.
class BillboardTree : public Engine::Component {
public:
    bool vertical = false; // it stays upright

    void LateStep() override;
};

// Tells a material where the light comes from.
class ShaderLightDir : public Engine::Component {
public:
    Engine::Ref<Engine::Object> light; // shines along its z axis
    Engine::Ref<Engine::Renderer> renderer;
    std::string parameter = "_LightDir";

    void FrameStep() override;

private:
    Engine::MaterialProperty paramId_; // once it is known
};

} // namespace Olvex::Game

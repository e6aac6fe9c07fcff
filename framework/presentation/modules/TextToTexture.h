// Makes a texture of a text.
#pragma once

#include <string>

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Camera;
class Texture;
} // namespace Engine

namespace Olvex::Framework::Modules {

// The camera on its object photographs what is in front of it, on black. The text goes to the label below the object,
// if there is one, on a canvas that stands in the world.
class TextToTexture : public DynamicBehaviour {
public:
    int width = 512; // pixels; read at its first frame
    int height = 512;
    bool generateNormalMap = false;
    float normalMapStrength = 2; // 0 to 10

    void Render(const std::string& text); // from its first frame on
    void CreateNormalMap(float strength); // of what was rendered last: bright is high

    const Engine::Ref<Engine::Texture>& diffuse() const { return diffuse_; }
    const Engine::Ref<Engine::Texture>& normalMap() const { return normalMap_; } // none before it is created

    void Started() override;
    void Destroyed() override;

private:
    Engine::Ref<Engine::Camera> camera_;
    Engine::Ref<Engine::Texture> diffuse_;
    Engine::Ref<Engine::Texture> normalMap_;
};

} // namespace Olvex::Framework::Modules

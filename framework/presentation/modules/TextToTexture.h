// Draws a text into a texture.
#pragma once

#include <string>

#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Camera;
class Texture;
} // namespace Engine

namespace Olvex::Framework::Modules {

// The camera on its object draws what is in front of it on a black background. If there is a label below the object, on
// a canvas in world space, the text is written there first.
class TextToTexture : public DynamicBehaviour {
public:
    int width = 512; // pixels; read at the start
    int height = 512;
    bool generateNormalMap = false;
    float normalMapStrength = 2; // 0 to 10

    void Render(const std::string& text); // has no effect before the start
    void CreateNormalMap(float strength); // from the texture's brightness: brighter pixels are higher

    const Engine::Ref<Engine::Texture>& diffuse() const { return diffuse_; }
    const Engine::Ref<Engine::Texture>& normalMap() const { return normalMap_; } // none until it is created

    void Started() override;
    void Destroyed() override;

private:
    Engine::Ref<Engine::Camera> camera_;
    Engine::Ref<Engine::Texture> diffuse_;
    Engine::Ref<Engine::Texture> normalMap_;
};

} // namespace Olvex::Framework::Modules

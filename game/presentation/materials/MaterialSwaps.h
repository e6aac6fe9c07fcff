// Components that replace the material of the renderer on their object.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Material;
class Renderer;
} // namespace Engine

namespace Olvex::Game {

// Sets a material that reacts to light, for battles in which muzzle flashes light the scene. Does nothing elsewhere.
class LightingMaterialManager : public Engine::Component {
public:
    Engine::Ref<Engine::Material> lightSupportMat;
    int index = 0; // of the renderer's material slot

    void Started() override;

private:
    Engine::Routine SwapInBattle();
};

// Puts the cloak's material into all slots of the renderer.
class CloakRenderer : public Engine::Component {
public:
    Engine::Ref<Engine::Material> cloakMaterial;

    // Call it only for a change: a second `true` would store the cloak as the original material.
    void Clock(bool cloaked);

    void Created() override;

private:
    Engine::Ref<Engine::Renderer> renderer_;
    std::vector<Engine::Ref<Engine::Material>> origMaterials_;
};

} // namespace Olvex::Game

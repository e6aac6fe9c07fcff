// Components that give the renderer of their object another material.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Material;
class Renderer;
} // namespace Engine

namespace Olvex::Game {

// For battles in which muzzle flashes light the scene. Elsewhere it waits for good.
class LightingMaterialManager : public Engine::Component {
public:
    Engine::Ref<Engine::Material> lightSupportMat;
    int index = 0; // of the slot, where there are several

    void Started() override;

private:
    Engine::Routine SwapInBattle();
};

// The cloak goes into all slots.
class CloakRenderer : public Engine::Component {
public:
    Engine::Ref<Engine::Material> cloakMaterial;

    void Clock(bool cloaked); // only when that changes: a second true takes the cloak for the own look

    void Created() override;

private:
    Engine::Ref<Engine::Renderer> renderer_;
    std::vector<Engine::Ref<Engine::Material>> origMaterials_;
};

} // namespace Olvex::Game

// Replaces the material of its object's renderer in certain languages.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "framework/text/Language.h"

namespace Engine {
class Material;
class Renderer;
} // namespace Engine

namespace Olvex::Framework {

class LocalizedMaterial : public Engine::Component {
public:
    struct MaterialData {
        Language language{};
        Engine::Ref<Engine::Material> material;
    };
    std::vector<MaterialData> materials; // in other languages the renderer keeps its original material

    void UpdateMaterial();
    static void UpdateAll();

    void Enabled() override;

private:
    Engine::Ref<Engine::Renderer> renderer_;
    Engine::Ref<Engine::Material> defaultMaterial_;
};

} // namespace Olvex::Framework

// Scrolls the textures of a material.
#pragma once

#include <string>
#include <vector>

#include "engine/picture/materials/Material.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Modules {

class UVShift : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Material> material;          // none: that of its object's renderer
    std::vector<std::string> parameters{"_MainTex"}; // the textures; read when it is switched on
    Engine::Vector2 speed;                           // textures a second

    void Enabled() override;
    void FrameStep() override;

private:
    Engine::Vector2 offset_;
    std::vector<Engine::MaterialProperty> properties_;
};

} // namespace Olvex::Framework::Modules

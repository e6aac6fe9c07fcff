// Scrolls the textures of a material continuously.
#pragma once

#include <string>
#include <vector>

#include "engine/picture/materials/Material.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Modules {

class UVShift : public DynamicBehaviour {
public:
    Engine::Ref<Engine::Material> material;          // none: the one of its object's renderer
    std::vector<std::string> parameters{"_MainTex"}; // the texture parameters; read when it is enabled
    Engine::Vector2 speed;                           // in texture sizes a second

    void Enabled() override;
    void FrameStep() override;

private:
    Engine::Vector2 offset_;
    std::vector<Engine::MaterialProperty> properties_;
};

} // namespace Olvex::Framework::Modules

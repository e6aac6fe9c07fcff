// Gives the colour of an animation to a material.
#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/picture/materials/MaterialProperty.h"

namespace Engine {
class Material;
}

namespace Olvex::Framework {

class ColorAnimationBase;

// Animation and renderer stand on the same object. The renderer gets a material of its own.
class ShaderColorAnimation : public Engine::Component {
public:
    int materialIndex = 0;
    Engine::MaterialProperty property = Engine::MaterialProperty::MainColor;

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<ColorAnimationBase> animation_;
    Engine::Ref<Engine::Material> material_;
    Engine::Color preColor_; // as last applied
};

} // namespace Olvex::Framework

// Applies the colour of an animation to a material.
#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "engine/picture/materials/MaterialProperty.h"

namespace Engine {
class Material;
}

namespace Olvex::Framework {

class ColorAnimationBase;

// Needs a colour animation and a renderer on the same object. The renderer gets its own copy of the material.
class ShaderColorAnimation : public Engine::Component {
public:
    int materialIndex = 0;
    Engine::MaterialProperty property = Engine::MaterialProperty::MainColor;

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<ColorAnimationBase> animation_;
    Engine::Ref<Engine::Material> material_;
    Engine::Color preColor_; // the colour that was last applied
};

} // namespace Olvex::Framework

#include "framework/core/sequences/ShaderColorAnimation.h"

#include "engine/picture/renderers/Renderer.h"
#include "framework/ui/ColorAnimationBase.h"

namespace Olvex::Framework {

void ShaderColorAnimation::Created() {
    animation_ = Find<ColorAnimationBase>();
    if (auto* renderer = Find<Engine::Renderer>()) {
        material_ = &renderer->OwnMaterial(static_cast<size_t>(materialIndex));
    }
}

void ShaderColorAnimation::FrameStep() {
    if (!animation_ || !material_) return;
    const Engine::Color color = animation_->currentColor();
    if (color == preColor_) return;
    preColor_ = color;
    material_->setColor(property, color);
}

} // namespace Olvex::Framework

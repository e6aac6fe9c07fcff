/*
 * Applies the value of an animation to the alpha of a line or a material. SetTarget looks up the
 * renderer, at first on the component's own object, and EvaluateValue then writes to it.
 */
#include "game/presentation/materials/AlphaAnimations.h"

#include "engine/objects/Object.h"
#include "engine/picture/renderers/LineRenderer.h"

namespace Olvex::Game {

using namespace Engine;

void LineAlphaAnimation::SetTarget(Object& target) { renderer_ = target.Find<LineRenderer>(); }

void LineAlphaAnimation::EvaluateValue(float value) {
    if (renderer_) renderer_->startColor.a = renderer_->endColor.a = value;
}

void MaterialAlphaAnimation::Created() {
    SetTarget(object());
    // The name is read once here, so later changes to parameter have no effect.
    property_ = parameter;
}

void MaterialAlphaAnimation::SetTarget(Object& target) { renderer_ = target.Find<Renderer>(); }

void MaterialAlphaAnimation::EvaluateValue(float value) {
    if (!renderer_ || !renderer_->material()) return;
    Material& material = renderer_->OwnMaterial();
    material.setColor(property_, material.color(property_).withAlpha(value));
}

} // namespace Olvex::Game

/*
 * Pushes a component's own colour, sprite or layout to the elements in its list in one pass;
 * nothing here watches for later changes, so Validate must run again after them.
 */
#include "framework/ui/colors/BatchModifiers.h"

namespace Olvex::Framework {

void BatchColorModifier::Validate() {
    for (const auto& graphic : graphics) {
        if (graphic) graphic->setColor(color);
    }
}

void BatchSpriteModifier::Validate() {
    for (const auto& image : images) {
        if (image) image->setSprite(sprite);
    }
}

void BatchTransformModifier::Validate() {
    const auto* own = Find<Engine::CanvasRect>();
    // Without a CanvasRect of its own there is no layout to copy, so even position, rotation and
    // scale stay as they are.
    if (!own) return;
    for (const auto& rect : transforms) {
        if (!rect) continue;
        rect->setPivot(own->pivot());
        rect->Set(own->anchorMin(), own->anchorMax(), own->offsetMin(), own->offsetMax());
        if (position) rect->place().setLocalPosition(place().localPosition());
        if (rotation) rect->place().setLocalRotation(place().localRotation());
        if (scale) rect->place().setLocalScale(place().localScale());
    }
}

} // namespace Olvex::Framework

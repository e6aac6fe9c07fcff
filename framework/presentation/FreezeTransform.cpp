/*
 * Remembers the object's local placement when enabled and writes it back at chosen points of each
 * frame. `late` selects one of the two steps, and `postRender` adds a further restore independent
 * of it.
 */
#include "framework/presentation/FreezeTransform.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework::Modules {

void FreezeTransform::Enabled() {
    // Taken anew at each enabling, so to move the object for good, disable this first.
    position_ = place().localPosition();
    rotation_ = place().localRotation();
    scale_ = place().localScale();
}

void FreezeTransform::RestoreTransform() {
    place().setLocalScale(scale_);
    place().setLocalPosition(position_);
    place().setLocalRotation(rotation_);
}

void FreezeTransform::FrameStep() {
    if (!late) RestoreTransform();
}

void FreezeTransform::LateStep() {
    if (late) RestoreTransform();
}

void FreezeTransform::AfterDrawing(Engine::Camera&) {
    if (postRender) RestoreTransform();
}

} // namespace Olvex::Framework::Modules

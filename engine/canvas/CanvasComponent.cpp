/*
 * Gives canvas components their rectangle and passes on their notes of changes, but only while
 * they run.
 */
#include "engine/canvas/CanvasComponent.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/layout/LayoutPass.h"
#include "engine/objects/Object.h"

namespace Engine {

// rect() dereferences the rectangle without a check.
void CanvasComponent::Attached() {
    if (!Find<CanvasRect>()) object().Add<CanvasRect>();
}

void CanvasComponent::NoteChange() const {
    if (running()) Canvas::NoteChangeIn(rect());
}

void CanvasComponent::NoteWishes() const {
    if (running()) LayoutPass::NoteWishes(rect());
}

} // namespace Engine

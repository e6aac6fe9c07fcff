/*
 * The setters compare before they store, so that only a real change reaches LayoutPass, and only
 * while the element runs on an object with a CanvasRect.
 */
#include "engine/canvas/LayoutElement.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/LayoutPass.h"

namespace Engine {

void LayoutElement::setIgnoresLayout(bool on) {
    if (ignoresLayout_ == on) return;
    ignoresLayout_ = on;
    NoteWishes();
}

void LayoutElement::Write(float& field, float value) {
    if (field == value) return;
    field = value;
    NoteWishes();
}

void LayoutElement::NoteWishes() {
    if (CanvasRect* rect = running() ? CanvasRect::Of(object()) : nullptr) LayoutPass::NoteWishes(*rect);
}

} // namespace Engine

/*
 * Holds the wishes set by hand and notes a new layout when one changes.
 */
#include "engine/canvas/layout/LayoutElement.h"

namespace Engine {

void LayoutElement::setIgnoresLayout(bool on) {
    if (Replace(ignoresLayout_, on)) NoteWishes();
}

void LayoutElement::Write(float& field, float value) {
    if (Replace(field, value)) NoteWishes();
}

} // namespace Engine

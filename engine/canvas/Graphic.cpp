/*
 * Stores the colour, tint and material of a graphic, and calls NoteChange only when Replace
 * reports a difference.
 */
#include "engine/canvas/Graphic.h"

#include "engine/picture/materials/Material.h"

namespace Engine {

void Graphic::setColor(const Color& color) {
    if (Replace(color_, color)) NoteChange();
}

void Graphic::setTint(const Color& tint) {
    if (Replace(tint_, tint)) NoteChange();
}

void Graphic::setMaterial(const Ref<Material>& material) {
    if (Replace(material_, material)) NoteChange();
}

} // namespace Engine

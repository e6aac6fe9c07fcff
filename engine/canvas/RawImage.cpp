/*
 * Draws the chosen part of the texture as one quad over the object's rectangle; the setters note a
 * change if Replace reports one.
 */
#include "engine/canvas/RawImage.h"

#include "engine/canvas/CanvasPen.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

void RawImage::setTexture(const Ref<Texture>& texture) {
    if (Replace(texture_, texture)) NoteChange();
}

void RawImage::setPart(const Rect& part) {
    if (Replace(part_, part)) NoteChange();
}

void RawImage::Draw(CanvasPen& pen) const { pen.AddQuad(texture_, rect().rect(), part_, color()); }

} // namespace Engine

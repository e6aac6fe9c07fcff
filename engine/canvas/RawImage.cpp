#include "engine/canvas/RawImage.h"

namespace Engine {

void RawImage::setTexture(const Ref<Texture>& texture) {
    if (texture_ == texture) return;
    texture_ = texture;
    NoteChange();
}

void RawImage::setPart(const Rect& part) {
    part_ = part;
    NoteChange();
}

} // namespace Engine

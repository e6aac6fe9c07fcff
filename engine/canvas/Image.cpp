#include "engine/canvas/Image.h"

namespace Engine {

void Image::setSprite(const Ref<Sprite>& sprite) {
    if (sprite_ == sprite) return;
    sprite_ = sprite;
    NoteWishes();
    NoteChange();
}

void Image::setKind(Kind kind) {
    kind_ = kind;
    NoteChange();
}

void Image::setKeepsAspect(bool on) {
    keepsAspect_ = on;
    NoteChange();
}

void Image::setFillMethod(FillMethod method) {
    fillMethod_ = method;
    NoteChange();
}

void Image::setFillOrigin(FillOrigin origin) {
    fillOrigin_ = origin;
    NoteChange();
}

void Image::setFillAmount(float amount) {
    if (fillAmount_ == amount) return;
    fillAmount_ = amount;
    NoteChange();
}

LayoutWish Image::wish(Axis axis) const {
    const Vector2 size = sprite_ ? sprite_->area.size() : Vector2::Zero;
    return {0, size[static_cast<int>(axis)]};
}

} // namespace Engine

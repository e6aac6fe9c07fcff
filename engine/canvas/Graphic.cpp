#include "engine/canvas/Graphic.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/LayoutPass.h"
#include "engine/objects/Object.h"

namespace Engine {

CanvasRect& Graphic::rect() const { return *CanvasRect::Of(object()); }

void Graphic::Attached() {
    if (!Find<CanvasRect>()) object().Add<CanvasRect>();
}

void Graphic::setColor(const Color& color) {
    color_ = color;
    NoteChange();
}

void Graphic::setMaterial(const Ref<Material>& material) {
    material_ = material;
    NoteChange();
}

void Graphic::NoteChange() {
    if (running()) Canvas::NoteChange(rect());
}

void Graphic::NoteWishes() {
    if (running()) LayoutPass::NoteWishes(rect());
}

} // namespace Engine

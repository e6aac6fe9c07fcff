// The base of everything that a canvas draws.
#pragma once

#include "engine/canvas/CanvasRect.h"
#include "engine/math/Color.h"
#include "engine/picture/Material.h"

namespace Engine {

class CanvasPen;

class Graphic : public Component {
public:
    const Color& color() const { return color_; }
    void setColor(const Color& color);
    const Ref<Material>& material() const { return material_; } // none: the common one of canvases
    void setMaterial(const Ref<Material>& material);

    bool catchesTouches = true; // also where it is transparent; else they go through to what lies behind

    CanvasRect& rect() const;

    virtual void Draw(CanvasPen& pen) const = 0; // in the units of its rectangle

protected:
    // Makes the rectangle when there is none.
    void Attached() override;

    void NoteChange(); // it looks different
    void NoteWishes(); // and wants another size

private:
    Color color_ = Color::White;
    Ref<Material> material_;
};

} // namespace Engine

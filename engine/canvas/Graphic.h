// The base of everything that a canvas draws.
#pragma once

#include "engine/canvas/CanvasComponent.h"
#include "engine/math/Color.h"

namespace Engine {

class CanvasPen;
class Material;

class Graphic : public CanvasComponent {
public:
    const Color& color() const { return color_; }
    void setColor(const Color& color);
    const Color& tint() const { return tint_; } // multiplies the colour; for the control that the graphic belongs to
    void setTint(const Color& tint);
    const Ref<Material>& material() const { return material_; } // none: the common one of canvases
    void setMaterial(const Ref<Material>& material);

    bool catchesTouches = true; // even where it is transparent; false: touches go to what lies behind

    virtual void Draw(CanvasPen& pen) const = 0; // in the units of its rectangle

private:
    Color color_ = Color::White;
    Color tint_ = Color::White;
    Ref<Material> material_;
};

} // namespace Engine

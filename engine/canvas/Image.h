// A picture on a canvas.
#pragma once

#include "engine/canvas/Graphic.h"

namespace Engine {

class Sprite;

// Without a sprite it is a plain rectangle.
class Image : public Graphic, public LayoutSource {
public:
    enum class Kind : uint8_t {
        Simple, // the whole picture is stretched
        Sliced, // stretched except for the sprite's border
        Tiled,  // repeated, from the lower left on
        Filled  // only a part of it is shown, see below
    };
    enum class FillMethod : uint8_t { Horizontal, Vertical, Radial };
    enum class FillOrigin : uint8_t { Left, Right, Bottom, Top };

    const Ref<Sprite>& sprite() const { return sprite_; }
    void setSprite(const Ref<Sprite>& sprite);
    Kind kind() const { return kind_; }
    void setKind(Kind kind);
    bool keepsAspect() const { return keepsAspect_; } // of the picture, which is fitted into the rectangle
    void setKeepsAspect(bool on);

    // The part that Kind::Filled shows: it begins at the origin, and goes clockwise if it is Radial.
    FillMethod fillMethod() const { return fillMethod_; }
    void setFillMethod(FillMethod method);
    FillOrigin fillOrigin() const { return fillOrigin_; }
    void setFillOrigin(FillOrigin origin);
    float fillAmount() const { return fillAmount_; } // 1: all; above 1 it extends beyond the rectangle, unless Radial
    void setFillAmount(float amount);

    LayoutWish wish(Axis axis) const override; // the sprite's size
    void Draw(CanvasPen& pen) const override;

private:
    void DrawSliced(CanvasPen& pen, const Rect& place, const Rect& uv) const;
    void DrawTiled(CanvasPen& pen, const Rect& place, const Rect& uv) const;
    void DrawFilled(CanvasPen& pen, const Rect& place, const Rect& uv) const;

    Ref<Sprite> sprite_;
    Kind kind_ = Kind::Simple;
    bool keepsAspect_ = false;
    FillMethod fillMethod_ = FillMethod::Horizontal;
    FillOrigin fillOrigin_ = FillOrigin::Left;
    float fillAmount_ = 1;
};

} // namespace Engine

// A whole texture on a canvas, such as one that a camera draws into.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/math/Rect.h"

namespace Engine {

class Texture;

class RawImage : public Graphic {
public:
    const Ref<Texture>& texture() const { return texture_; }
    void setTexture(const Ref<Texture>& texture);
    const Rect& part() const { return part_; } // of the texture, in fractions of its size
    void setPart(const Rect& part);

    void Draw(CanvasPen& pen) const override;

private:
    Ref<Texture> texture_;
    Rect part_{0, 0, 1, 1};
};

} // namespace Engine

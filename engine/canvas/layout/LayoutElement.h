// Sets how large layout groups make its object's rectangle.
#pragma once

#include "engine/canvas/CanvasComponent.h"

namespace Engine {

// Its wishes replace those of the texts, pictures and groups on the same object. Negative: no wish.
class LayoutElement : public CanvasComponent, public LayoutSource {
public:
    bool ignoresLayout() const { return ignoresLayout_; } // groups neither move nor resize it
    void setIgnoresLayout(bool on);

    float minWidth() const { return width_.min; }
    float minHeight() const { return height_.min; }
    float preferredWidth() const { return width_.preferred; }
    float preferredHeight() const { return height_.preferred; }
    float flexibleWidth() const { return width_.flexible; }
    float flexibleHeight() const { return height_.flexible; }
    void setMinWidth(float width) { Write(width_.min, width); }
    void setMinHeight(float height) { Write(height_.min, height); }
    void setPreferredWidth(float width) { Write(width_.preferred, width); }
    void setPreferredHeight(float height) { Write(height_.preferred, height); }
    void setFlexibleWidth(float width) { Write(width_.flexible, width); }
    void setFlexibleHeight(float height) { Write(height_.flexible, height); }

    LayoutWish wish(Axis axis) const override { return axis == Axis::Horizontal ? width_ : height_; }
    bool overrules() const override { return true; }

private:
    void Write(float& field, float value);

    bool ignoresLayout_ = false;
    LayoutWish width_;
    LayoutWish height_;
};

} // namespace Engine

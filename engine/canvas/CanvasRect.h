// The rectangle of an element on a canvas.
#pragma once

#include <array>

#include "engine/base/Transient.h"
#include "engine/canvas/CanvasParts.h"
#include "engine/canvas/layout/Layout.h"
#include "engine/math/Rect.h"
#include "engine/objects/Component.h"
#include "engine/objects/Place.h"

namespace Engine {

// The lower left corner lies at offsetMin from anchorMin, the upper right at offsetMax from anchorMax. Anchors are
// points of the parent's rectangle, as fractions of its size. Only these, the pivot and the depth are stored, so they
// can be set in any order; all else is computed from them and the parent.
class CanvasRect final : public Component, public PlaceLayout {
public:
    static CanvasRect* Of(const Object& object); // none if the object has no rectangle
    CanvasRect* parent() const;                  // none at the root of a canvas

    const Vector2& anchorMin() const { return anchorMin_; }
    const Vector2& anchorMax() const { return anchorMax_; }
    const Vector2& offsetMin() const { return offsetMin_; }
    const Vector2& offsetMax() const { return offsetMax_; }
    const Vector2& pivot() const { return pivot_; } // the point at the object's position, as a fraction of the size
    void setAnchorMin(const Vector2& anchor) { Write(anchorMin_, anchor); }
    void setAnchorMax(const Vector2& anchor) { Write(anchorMax_, anchor); }
    void setOffsetMin(const Vector2& offset) { Write(offsetMin_, offset); }
    void setOffsetMax(const Vector2& offset) { Write(offsetMax_, offset); }
    void setPivot(const Vector2& pivot) { Write(pivot_, pivot); }
    void Set(const Vector2& anchorMin, const Vector2& anchorMax, const Vector2& offsetMin = Vector2::Zero,
             const Vector2& offsetMax = Vector2::Zero);
    void FillParent() { Set(Vector2::Zero, Vector2::One); }

    // In units of the parent. Writing a size keeps the pivot where it is.
    Vector2 size() const override;
    void setSize(const Vector2& size) override;
    float width() const { return size().x; }
    float height() const { return size().y; }

    // The pivot's position, counted from the point between the anchors that lies at the pivot's fraction; and how much
    // larger the rectangle is than the area between the anchors.
    Vector2 anchoredPosition() const;
    Vector2 anchoredSize() const { return offsetMax_ - offsetMin_; }
    void setAnchoredPosition(const Vector2& position);
    void setAnchoredSize(const Vector2& size);

    // Sets one axis: the distance from the parent's left or upper edge, and the length.
    void PlaceFromEdge(Axis axis, float inset, float length);

    Rect rect() const;                           // in its own units, with 0 at the pivot
    std::array<Vector3, 4> worldCorners() const; // lower left, upper left, upper right, lower right

    const CanvasParts& parts() const; // the components of the object that matter to the canvas

    void Enabled() override;
    void Disabled() override;

private:
    friend class LayoutPass;

    void Attached() override;
    void Write(Vector2& field, const Vector2& value);

    Vector3 localPosition() const override;
    void SetLocalPosition(const Vector3& position) override;
    void PlaceWritten() override;
    void ComponentsChanged() override;
    void ContentChanged() override;

    Vector2 anchorMin_{0.5f, 0.5f};
    Vector2 anchorMax_{0.5f, 0.5f};
    Vector2 offsetMin_{-50, -50};
    Vector2 offsetMax_{50, 50};
    Vector2 pivot_{0.5f, 0.5f};
    float depth_ = 0; // the local z

    struct Notes { // for the LayoutPass
        bool resized = false;
        bool wishes = false;
        bool waits = false;
        Vector2 seenSize{-1, -1};
        Vector2 arrangedSize{-1, -1};
    };
    Transient<Notes> notes_;
    mutable Transient<CanvasParts> parts_;
};

} // namespace Engine

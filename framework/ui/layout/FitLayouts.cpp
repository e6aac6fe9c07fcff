/*
 * Divides a group by writing the children's anchors as parts of its size. Span turns padding and
 * spacing from pixels into such parts and hides the direction of filling. The grid gives all cells
 * the same share, while the line group first adds up the weights and then hands out the space in
 * proportion.
 */
#include "framework/ui/layout/FitLayouts.h"

#include "framework/ui/RectTransformData.h"
#include "framework/ui/layout/LayoutChildren.h"

namespace Olvex::Framework {

using Engine::Axis;
using Engine::CanvasRect;
using Engine::Vector2;

namespace {

constexpr float LeastLength = 0.1f; // pixels; shorter groups have no padding and spacing

// Positions along one axis of a group, as parts of its length, measured from the end at which filling starts.
class Span {
public:
    // For a width of 200 with paddings of 20 and 10, filled from the left, one pixel is 0.005, the
    // start 0.1 and the usable part 0.85. Without padding the unit is 0, which avoids dividing by
    // a length near zero.
    Span(const Engine::LayoutGroup& group, Axis axis, bool padded) : at_(static_cast<int>(axis)) {
        const bool fromFarEnd = EndOf(group.childAlignment(), axis) == LineEnd::Far;
        const Engine::Padding& padding = group.padding();
        unit_ = padded ? 1 / group.rect().size()[at_] : 0;
        start_ = ShareOf(static_cast<float>(fromFarEnd ? padding.end(axis) : padding.start(axis)));
        usable_ = 1 - ShareOf(static_cast<float>(padding.sum(axis)));
        // Anchors grow to the right and upwards, so filling from the right or from the top has to
        // count down.
        descends_ = fromFarEnd == (axis == Axis::Horizontal);
    }

    float usable() const { return usable_; }
    float ShareOf(float length) const { return length * unit_; }

    void Anchor(float position, float share, Vector2& min, Vector2& max) const {
        // Counting down with a start of 0.1, a share of 0.3 at position 0 covers 0.6 to 0.9.
        min[at_] = descends_ ? 1 - start_ - position - share : start_ + position;
        max[at_] = min[at_] + share;
    }

private:
    int at_;
    float unit_;
    float start_;
    float usable_;
    bool descends_;
};

} // namespace

void GridFitLayoutGroup::Arrange(Axis) {
    const bool padded = rect().width() > LeastLength && rect().height() > LeastLength;
    const Span across(*this, Axis::Horizontal, padded);
    const Span down(*this, Axis::Vertical, padded);
    const int perRow = std::max(columns, 1);
    const float width = across.usable() / static_cast<float>(perRow);
    const float height = down.usable() / static_cast<float>(std::max(rows, 1));
    int cell = 0;
    ForEachLaidOut(object(), true, [&](CanvasRect& child) {
        Vector2 min, max;
        // With 3 columns, cell 4 is in column 1 of row 1, both counted from 0.
        across.Anchor(width * static_cast<float>(cell % perRow), width, min, max);
        down.Anchor(height * static_cast<float>(cell / perRow), height, min, max);
        child.setPivot({0.5f, 0.5f});
        child.Set(min, max);
        ++cell;
    });
}

// ---- FitLineGroup ----

void FitLineGroup::setIgnoreInactiveChild(bool on) {
    if (ignoreInactiveChild_ == on) return;
    Write(ignoreInactiveChild_, on);
    Arrange(axis_);
}

float FitLineGroup::WeightOf(const CanvasRect& child) const {
    const auto* element = child.Find<Engine::LayoutElement>();
    const float flexible = element ? element->wish(axis_).flexible : 0;
    // Never 0 or less, so the total is positive as soon as there is a child.
    return flexible > 0 ? flexible : 1;
}

// Both axes at once, since nested groups need their widths before the heights are calculated.
void FitLineGroup::Arrange(Axis) {
    float total = 0;
    // One gap fewer than children. Without children it stays at -1, which does no harm as nothing
    // is placed.
    float gaps = -1;
    ForEachLaidOut(object(), ignoreInactiveChild_, [&](CanvasRect& child) {
        total += WeightOf(child);
        ++gaps;
    });
    const Span span(*this, axis_, rect().size()[static_cast<int>(axis_)] > LeastLength);
    const float gap = span.ShareOf(spacing());
    const float usable = span.usable() - gap * gaps;
    // The gaps and padding leave no space; the children keep their previous places.
    if (usable <= 0) return;

    // Supplies the placement across the line; along it, Anchor replaces the anchors for each
    // child.
    auto place = RectTransformData::InLine(axis_, 0, 0, padding());
    float position = 0;
    ForEachLaidOut(object(), ignoreInactiveChild_, [&](CanvasRect& child) {
        // With 0.9 usable and weights of 1 and 2, the shares are 0.3 and 0.6.
        const float share = usable / total * WeightOf(child);
        span.Anchor(position, share, place.anchorMin, place.anchorMax);
        child.setPivot(place.pivot);
        child.Set(place.anchorMin, place.anchorMax, place.offsetMin, place.offsetMax);
        position += share + gap;
    });
}

} // namespace Olvex::Framework

/*
 * Implements the checks, comparison and text output of the value types. A size is either empty,
 * with both sides at minus infinity, or has no negative side.
 */
#include "framework/ui/gui/Values.h"

#include "engine/base/Errors.h"
#include "engine/text/NumberText.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

std::string Thickness::ToString() const { return NumberText::Format("{0},{1},{2},{3}", left, top, right, bottom); }

// Writes the fields directly, because the constructor and the setters reject negative values.
const Size Size::Empty = [] {
    Size empty;
    empty.width_ = empty.height_ = -Math::Infinity;
    return empty;
}();

Size::Size(float width, float height) : width_(width), height_(height) {
    // NaN passes, since comparing it with 0 yields false.
    if (width < 0 || height < 0) throw ArgumentError("Width And Height of Size can not be negative");
}

void Size::setWidth(float width) {
    if (isEmpty()) throw InvalidOperation("Can not modify empty size");
    if (width < 0) throw ArgumentError("Width of Size can not be negative");
    width_ = width;
}

void Size::setHeight(float height) {
    if (isEmpty()) throw InvalidOperation("Can not modify empty size");
    if (height < 0) throw ArgumentError("Height of Size can not be negative");
    height_ = height;
}

bool Size::Equals(const Size& other) const {
    // An empty size equals only another empty one.
    if (isEmpty() || other.isEmpty()) return isEmpty() == other.isEmpty();
    // NaN == NaN is false, so Size(NaN, 5) equals a copy of itself here but not with ==.
    const auto same = [](float a, float b) { return a == b || (std::isnan(a) && std::isnan(b)); };
    return same(width_, other.width_) && same(height_, other.height_);
}

std::string Size::ToString() const { return NumberText::Format("Width : {0}, Height : {1}", width_, height_); }

} // namespace Olvex::Framework::GUI

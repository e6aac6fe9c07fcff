/*
 * Works out how many cells fit into a line along the direction, and from that the number of lines,
 * the wishes and the place of each child. Measure must come before Arrange, as it has the base
 * class collect the children.
 */
#include "engine/canvas/layout/GridGroup.h"

#include "engine/math/Round.h"

namespace Engine {

int GridGroup::CellsThatFit(Axis axis) const {
    constexpr float tolerance = 0.001f; // for sizes that were computed to fit exactly
    const int at = static_cast<int>(axis);
    const float step = cellSize_[at] + spacing_[at];
    if (step <= 0) return std::numeric_limits<int>::max();
    // The last cell needs no spacing after it, so one spacing is added to the room. Cells of 100
    // with a spacing of 10 in a width of 320 give 330 / 110, which is 3.
    const float room = rect().size()[at] - static_cast<float>(padding().sum(axis)) + spacing_[at] + tolerance;
    // At least one, even if it sticks out, because LineCount and Arrange divide by this.
    return std::max(Round::Down(room / step), 1);
}

int GridGroup::LineCount() const {
    const int count = static_cast<int>(children().size());
    const int line = CellsThatFit(direction_);
    // Rounds up: 7 children in lines of 3 need 3 lines.
    return count / line + (count % line > 0);
}

float GridGroup::LengthOf(Axis axis, int cells) const {
    const int at = static_cast<int>(axis);
    return static_cast<float>(cells) * (cellSize_[at] + spacing_[at]) - (cells > 0 ? spacing_[at] : 0);
}

void GridGroup::Measure(Axis axis) {
    LayoutGroup::Measure(axis);
    const auto padding = static_cast<float>(this->padding().sum(axis));
    if (axis == direction_) {
        const float side = std::ceil(std::sqrt(static_cast<float>(children().size()))); // as square as possible
        // At least one cell, preferably a square: for 7 children the root is about 2.65, so 3
        // cells.
        setWish(axis, {LengthOf(axis, 1) + padding, LengthOf(axis, Round::Up(side)) + padding, 0});
    } else {
        const float length = LengthOf(axis, LineCount()) + padding;
        setWish(axis, {length, length, 0});
    }
}

void GridGroup::Arrange(Axis axis) {
    const int line = CellsThatFit(direction_);
    const int count = static_cast<int>(children().size());
    const auto place = [&](Axis along) {
        const int at = static_cast<int>(along);
        // The inset is that of a full line, so a shorter last line begins where the others do.
        const float inset = InsetOf(along, LengthOf(along, along == direction_ ? std::min(line, count) : LineCount()));
        for (int i = 0; i < count; ++i) {
            const int cell = along == direction_ ? i % line : i / line;
            const float start = inset + static_cast<float>(cell) * (cellSize_[at] + spacing_[at]);
            children()[static_cast<size_t>(i)]->PlaceFromEdge(along, start, cellSize_[at]);
        }
    };
    place(Axis::Horizontal);
    // A grid that fills columns knows their number only once its height is set, so both axes are placed then.
    if (axis == Axis::Vertical) place(Axis::Vertical);
}

} // namespace Engine

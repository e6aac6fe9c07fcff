// Lays out children in cells of one size.
#pragma once

#include "engine/canvas/layout/LayoutGroup.h"

namespace Engine {

class GridGroup : public LayoutGroup {
public:
    const Vector2& cellSize() const { return cellSize_; }
    void setCellSize(const Vector2& size) { Write(cellSize_, size); }
    const Vector2& spacing() const { return spacing_; }
    void setSpacing(const Vector2& spacing) { Write(spacing_, spacing); }

    // Horizontal: fills row after row, each with as many cells as fit into the width. Vertical: column after column.
    Axis direction() const { return direction_; }
    void setDirection(Axis direction) { Write(direction_, direction); }

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    int CellsThatFit(Axis axis) const;
    int LineCount() const;
    float LengthOf(Axis axis, int cells) const;

    Vector2 cellSize_{100, 100};
    Vector2 spacing_;
    Axis direction_ = Axis::Horizontal;
};

} // namespace Engine

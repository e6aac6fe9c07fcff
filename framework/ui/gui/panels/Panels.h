// Panels: children at places of their own, along the sides, one after another, in lines, or in equal cells.
#pragma once

#include "framework/ui/gui/panels/Panel.h"

namespace Olvex::Framework::GUI {

// Each child lies at its own `x` and `y`.
class CanvasPanel : public Panel {
protected:
    void UpdateLayout() override;
};

// Each child takes its side of what the ones before it have left.
class DockPanel : public Panel {
public:
    bool lastChildFill = true; // the last one takes all that is left

protected:
    void UpdateLayout() override;
};

// One row or column. It wishes to be as long as its children.
class StackPanel : public Panel {
public:
    Orientation orientation() const { return orientation_; } // a new one counts from the next layout on
    virtual void setOrientation(Orientation orientation) { orientation_ = orientation; }
    float layoutWidth() const override;
    float layoutHeight() const override;

protected:
    void UpdateLayout() override;
    void OnLayoutChanged() override;

private:
    void ArrangeColumn();
    void ArrangeRow();

    Orientation orientation_ = Orientation::Vertical;
    mutable std::optional<float> layoutWidth_; // until something changes
    mutable std::optional<float> layoutHeight_;
};

// Rows, or columns, of as many children as have room. Those that stick out are not drawn.
class WrapPanel : public Panel {
public:
    Orientation orientation = Orientation::Horizontal;

    // How far its children reach, measured from the corner of the screen.
    float layoutWidth() const override { return reach_.x; }
    float layoutHeight() const override { return reach_.y; }

protected:
    void UpdateLayout() override;
    void Render() override;

private:
    Engine::Vector2 reach_;
};

// A change of the number of cells counts from the next layout on.
class UniformGrid : public Panel {
public:
    int rows() const { return rows_; }
    int columns() const { return columns_; }
    void setRows(int rows);
    void setColumns(int columns);

protected:
    void UpdateLayout() override;
    virtual void OnChanged() {}

private:
    int rows_ = 0;
    int columns_ = 0;
};

} // namespace Olvex::Framework::GUI

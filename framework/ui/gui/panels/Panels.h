// Panels that arrange their children in different ways.
#pragma once

#include "framework/ui/gui/panels/Panel.h"

namespace Olvex::Framework::GUI {

// Places each child at its own `x` and `y`.
class CanvasPanel : public Panel {
protected:
    void UpdateLayout() override;
};

// Places each child at one side of the space that the previous ones have left.
class DockPanel : public Panel {
public:
    bool lastChildFill = true; // the last child fills the remaining space

protected:
    void UpdateLayout() override;
};

// Arranges its children in one row or column, and wants to be as long as all of them.
class StackPanel : public Panel {
public:
    Orientation orientation() const { return orientation_; } // a change takes effect at the next layout
    virtual void setOrientation(Orientation orientation) { orientation_ = orientation; }
    float layoutWidth() const override;
    float layoutHeight() const override;

protected:
    void UpdateLayout() override;
    void OnLayoutChanged() override;

private:
    Orientation orientation_ = Orientation::Vertical;
    mutable std::optional<float> layoutWidth_; // calculated on demand; reset by changes
    mutable std::optional<float> layoutHeight_;
};

// Fills rows or columns with as many children as fit. Children that reach beyond the panel aren't drawn.
class WrapPanel : public Panel {
public:
    Orientation orientation = Orientation::Horizontal;

    // The furthest extent of its children, measured from the corner of the screen.
    float layoutWidth() const override { return reach_.x; }
    float layoutHeight() const override { return reach_.y; }

protected:
    void UpdateLayout() override;
    void Render() override;

private:
    Engine::Vector2 reach_;
};

// Divides its area into equal cells. Changing their number takes effect at the next layout.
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

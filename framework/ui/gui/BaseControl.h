// The base class of all controls in the developers' user interface.
#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/developer/DeveloperEvent.h"
#include "engine/math/Rect.h"
#include "framework/ui/gui/Events.h"
#include "framework/ui/gui/Values.h"

namespace Olvex::Framework::GUI {

class Frame;

// The common part of frames and controls.
class IControl : public Engine::Tracked {
public:
    std::string tag; // this and userData are free for the application
    std::any userData;

    ~IControl() override { Engine::Slots::Release(slot()); }

    virtual ControlType controlType() const = 0;
    virtual IControl* parent() const { return nullptr; }
    virtual bool isEnabled() const { return isEnabled_; }
    virtual void setEnabled(bool enabled) { isEnabled_ = enabled; }

    // Pixels from the top left corner.
    const Engine::Rect& position() const { return position_; }
    void setPosition(const Engine::Rect& position);
    float x() const { return position_.x; }
    float y() const { return position_.y; }
    float width() const { return position_.width; }
    float height() const { return position_.height; }
    void setX(float x) { setPosition({x, y(), width(), height()}); }
    void setY(float y) { setPosition({x(), y, width(), height()}); }
    void setWidth(float width) { setPosition({x(), y(), width, height()}); }
    void setHeight(float height) { setPosition({x(), y(), width(), height}); }

protected:
    explicit IControl(const Engine::Rect& position) : Tracked(Engine::Slots::Take(this)), position_(position) {}

    virtual void OnPositionChanged() {}

private:
    Engine::Rect position_;
    bool isEnabled_ = true;
};

// A menu that opens at a right click on its control.
class IContextMenu {
public:
    virtual IControl* owner() const = 0;
    virtual void Show(IControl& control, const Engine::Vector2& position) = 0;

protected:
    ~IContextMenu() = default;
};

// Controls are created by their panel: `Button& ok = panel.controls().Add<Button>()`. A control says what layout it
// wants, and its panel calculates its render area. The argument of events is the control that raises them.
class BaseControl : public IControl {
public:
    std::string name; // for finding the control, and for the keyboard focus
    bool wantsMouseEvents = false;
    bool isInScrollView = false; // handle events only while it is drawn
    Engine::Ref<IContextMenu> contextMenu;

    // The wanted layout. `x` and `y` only matter in a canvas panel.
    virtual float layoutWidth() const { return isCollapsed() ? 0 : width(); }
    virtual float layoutHeight() const { return isCollapsed() ? 0 : height(); }
    const Thickness& margin() const { return isCollapsed() ? Thickness::Empty : margin_; }
    void setMargin(const Thickness& margin) { Change(margin_, margin); }
    HorizontalAlignment horizontalAlignment() const { return horizontalAlignment_; }
    void setHorizontalAlignment(HorizontalAlignment alignment) { Change(horizontalAlignment_, alignment); }
    VerticalAlignment verticalAlignment() const { return verticalAlignment_; }
    void setVerticalAlignment(VerticalAlignment alignment) { Change(verticalAlignment_, alignment); }
    Dock dock() const { return dock_; } // at which side of a dock panel to place it
    void setDock(Dock dock) { Change(dock_, dock); }
    Visibility visibility() const { return visibility_; }
    void setVisibility(Visibility visibility);

    // The cells of a grid that it covers.
    int row() const { return row_; }
    int column() const { return column_; }
    int rowSpan() const { return rowSpan_; }
    int columnSpan() const { return columnSpan_; }
    void setRow(int row) { ChangeCell(row_, row, 0); }
    void setColumn(int column) { ChangeCell(column_, column, 0); }
    void setRowSpan(int span) { ChangeCell(rowSpan_, span, 1); }
    void setColumnSpan(int span) { ChangeCell(columnSpan_, span, 1); }
    void SetCell(int row, int column, int rowSpan = 1, int columnSpan = 1);

    // The actual position and size. Panels pass their scale on to their children.
    const Engine::Rect& renderArea() const { return renderArea_; }
    void setRenderArea(const Engine::Rect& area);
    float actualWidth() const { return renderArea_.width; }
    float actualHeight() const { return renderArea_.height; }
    Size renderSize() const { return {actualWidth(), actualHeight()}; }
    float scaleFactor() const { return scaleFactor_; }
    void setScaleFactor(float factor) { scaleFactor_ = Engine::Math::Max(factor, 0.01f); }
    virtual bool Contains(const Engine::Vector2& point) const { return renderArea_.Contains(point); }

    // The tree of controls.
    IControl* parent() const override { return parent_.get(); }
    virtual void setParent(IControl* parent) { parent_ = parent; }
    Frame* ownerFrame() const;
    template <class T>
    T* FindInParents() const;
    virtual bool IsInHierarchy(const BaseControl& control) const { return &control == this; } // this one or below it
    virtual BaseControl* GetControlAtPoint(const Engine::Vector2& point) { return Contains(point) ? this : nullptr; }
    [[nodiscard]] std::shared_ptr<BaseControl> Keep() const; // hold it while handlers run: they may clear its panel
    void BringToFront();                                     // draws it after its siblings
    void BringToBack();
    bool isEnabled() const override; // whether it and all its parents are enabled

    // For each input event HandleEvent is called, then OnGUI. To paint, only OnGUI is called.
    virtual void HandleEvent(Engine::DeveloperEvent& event) { BaseHandleEvent(event); }
    virtual bool HandleCommand(const UICommand& /*command*/) { return false; } // whether it has used the command
    void OnGUI();
    bool isMouseOver() const { return isMouseOver_; } // at the last mouse event

    Engine::Event<BaseControl&> positionChanged, renderAreaChanged, layoutChanged, visibilityChanged;
    Engine::Event<BaseControl&, MouseEventArgs&> mouseEnter, mouseLeave;
    Engine::Event<BaseControl&, MouseClickEventArgs&> mouseDown, mouseUp;
    Engine::Event<BaseControl&, MouseMoveEventArgs&> mouseDrag, mouseMove, scrollWheel;

protected:
    BaseControl() : IControl({0, 0, 300, 16}) {}

    virtual void LoadStyles() {} // called once, before the first Render
    virtual void Render() = 0;   // draws the control into its render area
    virtual void BeginRender();
    virtual void EndRender();
    virtual void ApplyGUIEnable(bool enable);
    virtual void RestoreGUIEnable() { ApplyGUIEnable(true); }

    // These raise the events.
    void OnPositionChanged() override;
    virtual void OnRenderAreaChanged() { renderAreaChanged(*this); }
    virtual void OnLayoutChanged(); // also makes the panel arrange its children again
    virtual void OnVisibilityChanged();
    virtual void MouseEnterEvent(MouseEventArgs& args) { mouseEnter(*this, args); }
    virtual void MouseLeaveEvent(MouseEventArgs& args) { mouseLeave(*this, args); }
    virtual void MouseDownEvent(MouseClickEventArgs& args) { mouseDown(*this, args); }
    virtual void MouseUpEvent(MouseClickEventArgs& args) { mouseUp(*this, args); }
    virtual void MouseDragEvent(MouseMoveEventArgs& args) { mouseDrag(*this, args); }
    virtual void MouseMoveEvent(MouseMoveEventArgs& args) { mouseMove(*this, args); }
    virtual void OnScrollWheel(MouseMoveEventArgs& args) { scrollWheel(*this, args); }

    virtual MouseButton ConvertButton(int index) const;
    static MouseEventArgs MouseArgs(const Engine::DeveloperEvent& event);
    MouseClickEventArgs ClickArgs(const Engine::DeveloperEvent& event) const;
    MouseMoveEventArgs MoveArgs(const Engine::DeveloperEvent& event) const;
    void BaseHandleEvent(Engine::DeveloperEvent& event);
    bool IsUnder(const Engine::DeveloperEvent& event) const; // whether the mouse is over a visible part of it
    bool ignoresEvents() const { return isInScrollView && !isHandlingEventInternal_; } // until it is drawn

private:
    friend class Panel;

    template <class T>
    void Change(T& value, const T& newValue) {
        if (value == newValue) return;
        value = newValue;
        OnLayoutChanged();
    }
    void ChangeCell(int& value, int newValue, int least);
    bool isCollapsed() const { return visibility_ == Visibility::Collapsed; }
    void HandleMouse(Engine::DeveloperEvent& event);

    Engine::Ref<IControl> parent_;
    Engine::Rect renderArea_;
    Thickness margin_;
    HorizontalAlignment horizontalAlignment_ = HorizontalAlignment::Stretch;
    VerticalAlignment verticalAlignment_ = VerticalAlignment::Stretch;
    Dock dock_ = Dock::Top;
    Visibility visibility_ = Visibility::Visible;
    int row_ = 0;
    int column_ = 0;
    int rowSpan_ = 1;
    int columnSpan_ = 1;
    float scaleFactor_ = 1;

    bool isMouseOver_ = false;
    bool isHandlingEventInternal_ = false; // true while OnGUI calls HandleEvent
    bool stylesLoaded_ = false;
    bool enableApplied_ = false; // EndRender must restore the screen's enabled flag
};

template <class T>
T* BaseControl::FindInParents() const {
    for (IControl* above = parent(); above; above = above->parent()) {
        if (T* found = dynamic_cast<T*>(above)) return found;
    }
    return nullptr;
}

} // namespace Olvex::Framework::GUI

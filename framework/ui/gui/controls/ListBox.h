// A list of arbitrary controls from which the user selects one or several.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/panels/Panels.h"
#include "framework/ui/gui/panels/Scrolling.h"

namespace Olvex::Framework::GUI {

enum class SelectionMode : int32_t {
    Single,
    Multiple, // each click selects an item or removes it from the selection
    Extended  // a click selects one item; Control works as Multiple; Shift selects up to the nearest selected item
};

// Can be scrolled by wheel, scroll bar and finger if its cell is too short. While it has the focus, the arrow keys,
// Home and End move the selection. In the modes with several items they only extend it, and only with Shift.
class ListBox : public StackPanel, public IFocusable, public Scrolling {
public:
    SelectionMode selectionMode = SelectionMode::Single;
    bool autoScroll = true; // scroll to an item that was selected by a key
    Box background;         // initially hidden
    Box focusedBackground;  // shown while the list has the focus
    Style selectedStyle;    // drawn behind each selected item; none: the skin's box

    Engine::Event<BaseControl&> selectionChanged;

    // Clicks on an item that is already selected. Only in `Single` mode.
    Engine::Event<BaseControl&> selectedClick, selectedDoubleClick;
    float doubleClickInterval = 0.4f; // the longest time between two clicks, in seconds

    ListBox();

    BaseControlCollection& items() { return controls(); }
    void setOrientation(Orientation orientation) override;
    std::optional<View> view() const override { return scrolledView(); }
    bool isExtendedFocusable() const override { return true; }
    bool HandleCommand(const UICommand& command) override;

    // Only for `Single` mode. In other modes there is no selected item, and setting one has no effect.
    BaseControl* selectedItem() const;
    void setSelectedItem(const BaseControl* item);
    int selectedIndex() const; // -1 if none is selected
    void setSelectedIndex(int index);

    // In the order of selection. Throws in `Single` mode.
    const std::vector<Engine::Ref<BaseControl>>& selectedItems() const;

protected:
    void BeginRender() override;
    void Render() override;
    void EndRender() override;

    virtual void OnSelectionChanged() { selectionChanged(*this); }
    virtual void OnSelectedClick() { selectedClick(*this); }
    virtual void OnSelectedDoubleClick();

private:
    int along() const { return static_cast<int>(orientation()); } // the axis along which items are arranged
    BaseControl& ItemAt(int index) const { return controls()[static_cast<size_t>(index)]; }
    int lastIndex() const { return static_cast<int>(controls().count()) - 1; }
    bool IsSelected(const BaseControl& item) const;

    void DrawBackground(Box& box);
    void DrawSelection() const;
    void ScrollToSelected(const Engine::Rect& area);

    // These return whether the selection has changed.
    bool DropVanished();
    bool HandlePointer(const Engine::DeveloperEvent& event);
    bool Press(const Engine::DeveloperEvent& event);
    bool Release(const Engine::Vector2& position);
    bool Toggle(BaseControl& item);
    bool SelectOnly(BaseControl& item);
    bool SelectUpTo(int index);
    bool Append(int index, int count, int step);

    void PressSingle(BaseControl& item, const Engine::Vector2& position);
    void Drag(const Engine::Vector2& step);
    bool MoveSelection(KeyCommand key); // these two return whether they have used the key
    bool GrowSelection(const UICommand& command);

    std::vector<Engine::Ref<BaseControl>> selection_;
    TimeWatch doubleClick_;
    bool movedByKey_ = false;

    bool isPressed_ = false;
    Engine::Ref<BaseControl> tapped_; // selected on release, unless the finger has dragged the list
    Engine::Vector2 pressPosition_;
    float travel_ = 0; // distance that the finger has moved along the list
};

} // namespace Olvex::Framework::GUI

// A list of any controls, in which the user chooses.
#pragma once

#include "framework/core/TimeWatch.h"
#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/panels/Panels.h"
#include "framework/ui/gui/panels/Scrolling.h"

namespace Olvex::Framework::GUI {

enum class SelectionMode : int32_t {
    Single,
    Multiple, // each press chooses an item or lets it go
    Extended  // only with Control; with Shift, all up to the next chosen one
};

// In a cell that is too short for its items it scrolls, by wheel, bar and finger. With the focus it takes the keys
// along it, Home and End: in the modes with more than one they add items while Shift is held.
class ListBox : public StackPanel, public IFocusable, public Scrolling {
public:
    SelectionMode selectionMode = SelectionMode::Single;
    bool autoScroll = true; // what a key has chosen is scrolled into view
    Box background;         // hidden at first
    Box focusedBackground;  // while it has the focus
    Style selectedStyle;    // behind each chosen item; none: the skin's box

    Engine::Event<BaseControl&> selectionChanged;

    // Clicks on the item that is chosen already, for the `Single` mode.
    Engine::Event<BaseControl&> selectedClick, selectedDoubleClick;
    float doubleClickInterval = 0.4f; // seconds, at most

    ListBox();

    BaseControlCollection& items() { return controls(); }
    void setOrientation(Orientation orientation) override;
    std::optional<View> view() const override { return scrolledView(); }
    bool isExtendedFocusable() const override { return true; }
    bool HandleCommand(const UICommand& command) override;

    // In the `Single` mode; else there is none, and a new one counts for nothing.
    BaseControl* selectedItem() const;
    void setSelectedItem(const BaseControl* item);
    int selectedIndex() const; // -1: none
    void setSelectedIndex(int index);

    // In the order in which they were chosen. Throws in the `Single` mode.
    const std::vector<Engine::Ref<BaseControl>>& selectedItems() const;

protected:
    void BeginRender() override;
    void Render() override;
    void EndRender() override;

    virtual void OnSelectionChanged() { selectionChanged(*this); }
    virtual void OnSelectedClick() { selectedClick(*this); }
    virtual void OnSelectedDoubleClick();

private:
    int along() const { return static_cast<int>(orientation()); } // the axis on which its items follow each other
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
    bool MoveSelection(KeyCommand key); // like the next one: whether the key was meant for it
    bool GrowSelection(const UICommand& command);

    std::vector<Engine::Ref<BaseControl>> selection_;
    TimeWatch doubleClick_;
    bool movedByKey_ = false;

    bool isPressed_ = false;
    Engine::Ref<BaseControl> tapped_; // is chosen at the release, unless the finger drags the list
    Engine::Vector2 pressPosition_;
    float travel_ = 0; // of the finger along the list
};

} // namespace Olvex::Framework::GUI

// The base class of controls that contain others.
#pragma once

#include <climits>
#include <optional>

#include "framework/ui/gui/BaseControlCollection.h"

namespace Olvex::Framework::GUI {

class IFocusable;

// Arranges its children only after a change. The panels above are marked as changed, too, so that a tree without
// changes needs no time.
class Panel : public BaseControl {
public:
    // The visible area of a panel that scrolls or clips its children. A child at `p` appears at
    // `place.min() + p - scroll`. The positions of events and commands are converted accordingly.
    struct View {
        Engine::Rect place;
        Engine::Vector2 scroll;
    };

    bool autoWidth = false; // make it as wide as its children
    bool autoHeight = false;

    ControlType controlType() const override { return ControlType::Panel; }
    BaseControlCollection& controls() { return controls_; }
    const BaseControlCollection& controls() const { return controls_; }
    virtual Thickness padding() const { return padding_; }
    virtual void setPadding(const Thickness& padding);
    virtual std::optional<View> view() const { return std::nullopt; }

    // The layout. The frame updates it in each pass.
    void UpdateLayoutRecursive();
    virtual void Invalidate() { isInvalid_ = true; }
    void CalcDesiredSize();
    const Engine::Rect& desiredSize() const { return desiredSize_; } // contains the panel's corner and all children
    Engine::Rect RenderAreaShrinksByPadding() const;

    void HandleEvent(Engine::DeveloperEvent& event) override;
    bool HandleCommand(const UICommand& command) override;

    // Searches in this panel and all panels below it.
    bool IsInHierarchy(const BaseControl& control) const override;
    BaseControl* GetControlAtPoint(const Engine::Vector2& point) override;
    BaseControl* FindControlByName(std::string_view name); // only finds controls that aren't panels
    IFocusable* FindControlByTabIndex(int index);
    IFocusable* FindControlByMinTabIndex() { return FindControlByMinTabIndexAfter(INT_MIN); }
    IFocusable* FindControlByMinTabIndexAfter(int after) { return FindControlByMinTabIndexAfter(INT_MAX, after); }
    IFocusable* FindControlByMinTabIndexAfter(int bound, int after); // with a tab index between the two
    IFocusable* FindControlByMaxTabIndex() { return FindControlByMaxTabIndexBefore(INT_MAX); }
    IFocusable* FindControlByMaxTabIndexBefore(int before) { return FindControlByMaxTabIndexBefore(INT_MIN, before); }
    IFocusable* FindControlByMaxTabIndexBefore(int bound, int before);

protected:
    Panel();

    virtual void UpdateLayout() = 0; // arranges the children
    static void SetControlRenderArea(BaseControl& child, const Engine::Rect& cell);

    // The position and length of one row or column.
    struct Track {
        float start = 0;
        float length = 0;
        float end() const { return start + length; }
    };
    using Tracks = std::vector<Track>;
    void PlaceInCells(const Tracks& columns, const Tracks& rows);

    void Render() override; // draws the children
    void OnRenderAreaChanged() override;
    void OnLayoutChanged() override;

private:
    void OfferToChildren(Engine::DeveloperEvent& event);
    // The point in the children's coordinates; none if it is clipped.
    std::optional<Engine::Vector2> Inside(const Engine::Vector2& point) const;
    template <class Visit>
    void ForEachFocusable(Visit&& visit);

    BaseControlCollection controls_{*this};
    Thickness padding_;
    Engine::Rect desiredSize_;
    bool isInvalid_ = true;
};

} // namespace Olvex::Framework::GUI

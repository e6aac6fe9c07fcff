// The base of controls that hold others.
#pragma once

#include <climits>
#include <optional>

#include "framework/ui/gui/BaseControlCollection.h"

namespace Olvex::Framework::GUI {

class IFocusable;

// It arranges its children anew only after something has changed. That is known up to the root, so that an unchanged
// tree costs nothing.
class Panel : public BaseControl {
public:
    // Where its children are seen, when they can be scrolled or cut off: their places are measured from the corner of
    // this part, less the scroll. Events and commands reach them there.
    struct View {
        Engine::Rect place;
        Engine::Vector2 scroll;
    };

    bool autoWidth = false; // it becomes as wide as its children
    bool autoHeight = false;

    ControlType controlType() const override { return ControlType::Panel; }
    BaseControlCollection& controls() { return controls_; }
    const BaseControlCollection& controls() const { return controls_; }
    virtual Thickness padding() const { return padding_; }
    virtual void setPadding(const Thickness& padding);
    virtual std::optional<View> view() const { return std::nullopt; }

    // The layout. Its frame runs it in each pass.
    void UpdateLayoutRecursive();
    virtual void Invalidate() { isInvalid_ = true; }
    void CalcDesiredSize();
    const Engine::Rect& desiredSize() const { return desiredSize_; } // around its corner and all children
    Engine::Rect RenderAreaShrinksByPadding() const;

    void HandleEvent(Engine::DeveloperEvent& event) override;
    bool HandleCommand(const UICommand& command) override;

    // Searches, through all panels below it.
    bool IsInHierarchy(const BaseControl& control) const override;
    BaseControl* GetControlAtPoint(const Engine::Vector2& point) override;
    BaseControl* FindControlByName(std::string_view name); // panels don't count
    IFocusable* FindControlByTabIndex(int index);
    IFocusable* FindControlByMinTabIndex() { return FindControlByMinTabIndexAfter(INT_MIN); }
    IFocusable* FindControlByMinTabIndexAfter(int after) { return FindControlByMinTabIndexAfter(INT_MAX, after); }
    IFocusable* FindControlByMinTabIndexAfter(int bound, int after); // between the two
    IFocusable* FindControlByMaxTabIndex() { return FindControlByMaxTabIndexBefore(INT_MAX); }
    IFocusable* FindControlByMaxTabIndexBefore(int before) { return FindControlByMaxTabIndexBefore(INT_MIN, before); }
    IFocusable* FindControlByMaxTabIndexBefore(int bound, int before);

protected:
    Panel();

    virtual void UpdateLayout() = 0; // places its children
    static void SetControlRenderArea(BaseControl& child, const Engine::Rect& cell);

    // One row or column of cells.
    struct Track {
        float start = 0;
        float length = 0;
        float end() const { return start + length; }
    };
    using Tracks = std::vector<Track>;
    void PlaceInCells(const Tracks& columns, const Tracks& rows);

    void Render() override; // its children
    void OnRenderAreaChanged() override;
    void OnLayoutChanged() override;

private:
    void OfferToChildren(Engine::DeveloperEvent& event);
    std::optional<Engine::Vector2> Inside(const Engine::Vector2& point) const; // as its children measure it; if seen
    template <class Visit>
    void ForEachFocusable(Visit&& visit);

    BaseControlCollection controls_{*this};
    Thickness padding_;
    Engine::Rect desiredSize_;
    bool isInvalid_ = true;
};

} // namespace Olvex::Framework::GUI

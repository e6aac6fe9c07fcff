// Shows one of several options, with buttons for the previous and the next one.
#pragma once

#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/controls/Button.h"
#include "framework/ui/gui/panels/GridPanel.h"

namespace Olvex::Framework::GUI {

class OptionBox : public GridPanel, public IFocusable {
public:
    using Content = Engine::DeveloperContent;

    // The parts of the box. They are children of this panel.
    Engine::Ref<Box> background;
    Engine::Ref<Box> focusedBackground; // visible while it has the focus
    Engine::Ref<Button> downButton;     // selects the previous option; on the left or at the bottom
    Engine::Ref<Label> optionLabel;
    Engine::Ref<Button> upButton;

    bool loop = false; // go from the last option to the first, and back
    Engine::Event<BaseControl&> selectionChanged;

    explicit OptionBox(Orientation orientation); // without options; stays empty
    OptionBox(Orientation orientation, std::vector<Content> options);
    OptionBox(Orientation orientation, std::initializer_list<std::string> options);

    Orientation orientation() const { return orientation_; }
    const std::vector<Content>& options() const { return options_; }
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);
    const Content* selectedOption() const { return options_.empty() ? nullptr : &options_[at(selectedIndex_)]; }
    void setSelectedOption(const Content* option); // throws if it isn't one of `options`
    void SelectLeftOption() { Step(-1); }
    void SelectRightOption() { Step(1); }

    float buttonPercent(); // the length of each button, in percent of the whole box
    void setButtonPercent(float percent);
    bool fillBackground() const; // false: it is only behind the label
    void setFillBackground(bool fill);

    bool isExtendedFocusable() const override { return true; }
    bool HandleCommand(const UICommand& command) override;

protected:
    virtual void OnSelectionChanged() { selectionChanged(*this); }
    void OnGotFocus() override;
    void OnLostFocus() override;

private:
    static size_t at(int index) { return static_cast<size_t>(index); }

    template <class Part>
    Engine::Ref<Part> AddPart(int cell, int span = 1);
    void PlaceAlong(BaseControl& part, int cell, int span) const;
    void Step(int step);
    void GoDown(BaseControl&) { SelectLeftOption(); }
    void GoUp(BaseControl&) { SelectRightOption(); }
    void ShowOption();

    Orientation orientation_;
    std::vector<Content> options_;
    int selectedIndex_ = 0;
};

} // namespace Olvex::Framework::GUI

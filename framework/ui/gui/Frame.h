// One screen of the developers' user interface.
#pragma once

#include "framework/ui/gui/panels/GridPanel.h"
#include "framework/ui/pages/DialogResult.h"

namespace Olvex::Framework::GUI {

class Menu;

// Not a component: a component owns the frame and calls OnGUI in its DeveloperStep and Update in its FrameStep. A Menu
// does both for all of its frames.
//
//     Frame frame{"Tool"};
//     frame.controls().Add<Button>().click.Add(this, &Tool::Begin);
class Frame : public IControl {
public:
    std::string name;
    DialogResult dialogResult = DialogResult::None; // setting it closes a dialog

    explicit Frame(const std::string& name, std::shared_ptr<GridPanel> grid = nullptr);

    ControlType controlType() const override { return ControlType::Frame; }
    GridPanel& grid() const { return *grid_; }
    void setGrid(std::shared_ptr<GridPanel> grid);
    BaseControlCollection& controls() const { return grid_->controls(); }
    Menu* menu() const { return menu_; }
    void setMenu(Menu* menu) { menu_ = menu; }

    virtual void OnGUI();  // one pass; to be called for each input event, then to paint
    virtual void Update(); // once a frame
    virtual bool HandleCommand(const UICommand& command, bool handleTabIndex);

    // The keyboard focus.
    IFocusable* focusedControl() const { return focusedControl_.get(); }
    void setFocusedControl(IFocusable* control);
    void FocusControl(IFocusable& control); // ignores a control that can't have the focus
    void FocusControl(std::string_view name);
    void UnFocusControls();
    void NextTab();
    void PreviousTab();

    // One control can receive all events before the others, for example while it is dragged.
    bool RegisterPrecedenceEvent(BaseControl& control); // false if another control already has this role
    bool UnregisterPrecedenceEvent(const BaseControl& control);
    bool IsPrecedenceEvent(const BaseControl& control) const { return precedenceControl_ == &control; }
    bool HasOffered(const BaseControl& control) const; // whether it has received the event before the others

    // Called by the menu when this screen is opened, uncovered, covered by another screen (not by a dialog) and left,
    // in this order. The menu repeats a call in each of its updates until it returns true.
    bool EnterFrame();
    bool ShowFrame();
    bool HideFrame();
    bool LeaveFrame(bool& cancel);
    void HandleDialog(Frame& dialogFrame) { dialog(dialogFrame); }

    Engine::Event<Frame&> positionChange;
    Engine::Event<Frame&, KeyEventArgs&> keyDown, keyUp; // only for keys that no control has used
    Engine::Event<Frame&> dialog;                        // the dialog over this frame was answered; passes that dialog

protected:
    virtual bool localGrid() const { return false; } // whether its controls are positioned relative to its own corner
    virtual void DrawControls() { grid_->OnGUI(); }
    void OnPositionChanged() override { positionChange(*this); }
    virtual void OnKeyDown(KeyEventArgs& args) { keyDown(*this, args); }
    virtual void OnKeyUp(KeyEventArgs& args) { keyUp(*this, args); }

    virtual bool OnEnter() { return true; }
    virtual bool OnShow() { return true; }
    virtual bool OnHide() { return true; }
    virtual bool OnLeave(bool& cancel); // setting `cancel` keeps the frame open

private:
    void UpdateLayout();
    void RouteEvent(Engine::DeveloperEvent& event);
    static void Offer(BaseControl& control, Engine::DeveloperEvent& event);

    std::shared_ptr<GridPanel> grid_;
    Menu* menu_ = nullptr;
    Engine::Ref<IFocusable> focusedControl_;
    Engine::Ref<BaseControl> precedenceControl_;
    std::string focusedName_; // the name of the control that had the developer screen's focus after the last pass
    bool unfocusRequested_ = false;
    bool extendedFocusRequested_ = false;
    bool unfocusDone_ = false;
};

} // namespace Olvex::Framework::GUI

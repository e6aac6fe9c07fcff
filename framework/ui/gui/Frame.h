// One screen of the developers' toolkit.
#pragma once

#include "framework/ui/gui/panels/GridPanel.h"
#include "framework/ui/pages/DialogResult.h"

namespace Olvex::Framework::GUI {

class Menu;

// A plain object that a component keeps: its DeveloperStep calls OnGUI, its FrameStep Update. A menu does both for all
// its frames.
//
//     Frame frame{"Tool"};
//     frame.controls().Add<Button>().click.Add(this, &Tool::Begin);
class Frame : public IControl {
public:
    std::string name;
    DialogResult dialogResult = DialogResult::None; // closes it when it is a dialog

    explicit Frame(const std::string& name, std::shared_ptr<GridPanel> grid = nullptr);

    ControlType controlType() const override { return ControlType::Frame; }
    GridPanel& grid() const { return *grid_; }
    void setGrid(std::shared_ptr<GridPanel> grid);
    BaseControlCollection& controls() const { return grid_->controls(); }
    Menu* menu() const { return menu_; }
    void setMenu(Menu* menu) { menu_ = menu; }

    virtual void OnGUI();  // in each pass: layout, event, drawing
    virtual void Update(); // once a frame
    virtual bool HandleCommand(const UICommand& command, bool handleTabIndex);

    // Which control has the keyboard's focus.
    IFocusable* focusedControl() const { return focusedControl_.get(); }
    void setFocusedControl(IFocusable* control);
    void FocusControl(IFocusable& control); // if it can have it
    void FocusControl(std::string_view name);
    void UnFocusControls();
    void NextTab();
    void PreviousTab();

    // One control may see all events before the others, as long as it is dragged.
    bool RegisterPrecedenceEvent(BaseControl& control); // whether it is the one
    bool UnregisterPrecedenceEvent(const BaseControl& control);
    bool IsPrecedenceEvent(const BaseControl& control) const { return precedenceControl_ == &control; }
    bool HasOffered(const BaseControl& control) const; // each event, before it goes through the tree

    // Its menu puts it on top, covers and uncovers it, and takes it away. It is asked again in the next frame until it
    // returns true.
    bool EnterFrame();
    bool ShowFrame();
    bool HideFrame();
    bool LeaveFrame(bool& cancel);
    void HandleDialog(Frame& dialogFrame) { dialog(dialogFrame); }

    Engine::Event<Frame&> positionChange;
    Engine::Event<Frame&, KeyEventArgs&> keyDown, keyUp; // for keys that no control has used
    Engine::Event<Frame&> dialog;                        // the one that lay over this one has been answered

protected:
    virtual bool localGrid() const { return false; } // its controls are measured from its own corner
    virtual void DrawControls() { grid_->OnGUI(); }
    void OnPositionChanged() override { positionChange(*this); }
    virtual void OnKeyDown(KeyEventArgs& args) { keyDown(*this, args); }
    virtual void OnKeyUp(KeyEventArgs& args) { keyUp(*this, args); }

    virtual bool OnEnter() { return true; }
    virtual bool OnShow() { return true; }
    virtual bool OnHide() { return true; }
    virtual bool OnLeave(bool& cancel); // may refuse for good by `cancel`

private:
    void UpdateLayout();
    void RouteEvent(Engine::DeveloperEvent& event);
    static void Offer(BaseControl& control, Engine::DeveloperEvent& event);

    std::shared_ptr<GridPanel> grid_;
    Menu* menu_ = nullptr;
    Engine::Ref<IFocusable> focusedControl_;
    Engine::Ref<BaseControl> precedenceControl_;
    std::string focusedName_; // of the control that had the screen's focus after the last pass
    bool unfocusRequested_ = false;
    bool extendedFocusRequested_ = false;
    bool unfocusDone_ = false;
};

} // namespace Olvex::Framework::GUI

// Frames as one menu: one is the current screen, dialogs lie over it.
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "framework/ui/gui/Frame.h"

namespace Olvex::Framework::GUI {

// What it is asked to do happens in its next Update, one thing in a frame, and only after the frames concerned have
// agreed. The newest dialog alone takes input; it closes by its result, which its `dialog` event tells the frame below.
class Menu {
public:
    std::optional<std::string> exitDialog; // the frame that asks before the last one is left
    bool eatTabKey = true;                 // no control gets it
    Engine::Event<> exit;                  // the last frame has been left

    explicit Menu(std::vector<std::shared_ptr<Frame>> frames);
    Menu(const Menu&) = delete;
    virtual ~Menu();

    const std::vector<std::shared_ptr<Frame>>& frames() const { return frames_; }
    Frame* FindFrame(std::string_view name) const;
    Frame* topFrame() const { return views_.empty() ? nullptr : views_.back(); }
    Frame* topDialog() const { return dialogs_.empty() ? nullptr : dialogs_.back(); }
    bool IsInUse(const Frame& frame) const;

    // They throw for what can't be done. A frame that is on top already stays there.
    void ShowFrame(const std::string& name);
    void ShowDialog(const std::string& name);
    void Back();
    void Clear(); // takes all away without asking them

    void OnGUI();          // in each pass
    virtual void Update(); // once a frame
    virtual bool HandleCommand(const UICommand& command, bool handleTabIndex);

protected:
    virtual void OnExit() { exit(); }

private:
    using Stack = std::vector<Frame*>; // the last one is on top

    Frame* Find(const std::string& name, const Frame* top, const char* noName, const char* unknown) const;
    bool FinishTransition();
    void CarryOutRequest();
    void GoBack();
    void Enter(Stack& stack, Frame*& request);
    void CloseDialog();

    std::vector<std::shared_ptr<Frame>> frames_;
    Stack views_;
    Stack dialogs_;

    // What it was asked for.
    Frame* frameToShow_ = nullptr;
    Frame* dialogToShow_ = nullptr;
    bool goesBack_ = false;
    bool clears_ = false;

    // Those that are not ready yet.
    Frame* entering_ = nullptr;
    Frame* showing_ = nullptr;
};

} // namespace Olvex::Framework::GUI

// Manages several frames as a menu: one is the current screen, and dialogs can be shown over it.
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "framework/ui/gui/Frame.h"

namespace Olvex::Framework::GUI {

// Each Update carries out one request, after the affected frames have agreed. Only the newest dialog receives input. It
// closes when its dialogResult is set, and the frame below then raises its `dialog` event.
class Menu {
public:
    std::optional<std::string> exitDialog; // the dialog that asks for confirmation before the last frame is left
    bool eatTabKey = true;                 // hide the Tab key from all controls
    Engine::Event<> exit;                  // raised when the last frame was left

    explicit Menu(std::vector<std::shared_ptr<Frame>> frames);
    Menu(const Menu&) = delete;
    virtual ~Menu();

    const std::vector<std::shared_ptr<Frame>>& frames() const { return frames_; }
    Frame* FindFrame(std::string_view name) const;
    Frame* topFrame() const { return views_.empty() ? nullptr : views_.back(); }
    Frame* topDialog() const { return dialogs_.empty() ? nullptr : dialogs_.back(); }
    bool IsInUse(const Frame& frame) const;

    // These throw if the request is impossible. A frame that is already on top stays there.
    void ShowFrame(const std::string& name);
    void ShowDialog(const std::string& name);
    void Back();
    void Clear(); // removes all frames without asking them

    void OnGUI();          // to be called in each pass
    virtual void Update(); // to be called once a frame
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

    // The pending requests.
    Frame* frameToShow_ = nullptr;
    Frame* dialogToShow_ = nullptr;
    bool goesBack_ = false;
    bool clears_ = false;

    Frame* entering_ = nullptr; // until its EnterFrame() has returned true
    Frame* showing_ = nullptr;  // until its ShowFrame() has returned true
};

} // namespace Olvex::Framework::GUI

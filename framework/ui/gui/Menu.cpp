/*
 * Keeps a stack of views and a stack of dialogs, and changes them through requests. The public
 * calls only check and store a request; Update() carries it out once no transition is running.
 * Frames can delay a step by returning false, and are then asked again in the next Update().
 * Because requests leave the stacks alone, frames may make them while Update() or OnGUI() is
 * walking through the stacks.
 */
#include "framework/ui/gui/Menu.h"

#include <algorithm>

#include "engine/developer/DeveloperScreen.h"
#include "engine/text/NumberText.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

Menu::Menu(std::vector<std::shared_ptr<Frame>> frames) {
    if (frames.empty()) {
        throw ArgumentError("frames parameter is empty. you must provide at least one frame for menu");
    }
    // All frames are checked before the first one is changed, so a throw leaves none of them
    // attached to this menu.
    for (const auto& frame : frames) {
        if (!frame) throw MissingArgument("frames contains null value");
        if (frame->menu()) {
            throw ArgumentError("Frame belongs to another Menu. A Frame can not added to more than one Menu");
        }
    }
    frames_ = std::move(frames);
    for (const auto& frame : frames_) frame->setMenu(this);
}

Menu::~Menu() {
    // The frames are shared and may outlive the menu. Without this they would keep a dangling
    // pointer, and the constructor of another Menu would reject them.
    for (const auto& frame : frames_) frame->setMenu(nullptr);
}

Frame* Menu::FindFrame(std::string_view name) const {
    const auto found = std::ranges::find_if(frames_, [&](const auto& each) { return each->name == name; });
    return found == frames_.end() ? nullptr : found->get();
}

bool Menu::IsInUse(const Frame& frame) const {
    const auto has = [&](const Stack& stack) { return std::ranges::find(stack, &frame) != stack.end(); };
    return has(views_) || has(dialogs_);
}

// ---- Requests ----

// Returns none if the frame is already on top, unless both Back and Clear are pending.
Frame* Menu::Find(const std::string& name, const Frame* top, const char* noName, const char* unknown) const {
    if (name.empty()) throw ArgumentError(noName);
    Frame* frame = FindFrame(name);
    if (!frame) throw ArgumentError(unknown);
    if (frame == top) return goesBack_ && clears_ ? frame : nullptr;
    // Covers both stacks: with A below B, asking for A throws, and so does asking for B as a
    // dialog.
    if (IsInUse(*frame)) {
        throw ArgumentError(NumberText::Format("Can not show a frame twice( frameName : {0} )", name));
    }
    return frame;
}

void Menu::ShowFrame(const std::string& name) {
    // An empty name goes on to Find(), which throws the error for invalid names instead.
    if (!name.empty() && topDialog()) throw InvalidOperation("can not show a frame when showing a dialog.");
    Frame* frame = Find(name, topFrame(), "Invalid frame name to show.", "Can not find valid frame to show");
    // A newer request replaces a pending one. Asking for the frame on top leaves the pending one
    // in place.
    if (frame) frameToShow_ = frame;
}

void Menu::ShowDialog(const std::string& name) {
    Frame* dialog =
        Find(name, topDialog(), "Invalid frame name to show dialog.", "Can not find valid frame to show dialog");
    if (dialog) dialogToShow_ = dialog;
}

void Menu::Back() {
    if (topDialog()) throw InvalidOperation("Can not back menu while showing a dialog");
    if (views_.empty()) return;
    // With one view left, the confirmation dialog is requested instead and goesBack_ stays unset.
    // With two views, Back needs no confirmation.
    if (views_.size() == 1 && exitDialog && !exitDialog->empty()) return ShowDialog(*exitDialog);
    goesBack_ = true;
}

void Menu::Clear() { clears_ = true; }

// ---- Once a frame ----

void Menu::Update() {
    // Requests wait until the running transition ends, but the frames below are updated in the
    // meantime.
    if (FinishTransition()) CarryOutRequest();
    if (Frame* frame = topFrame()) frame->Update();
    for (size_t i = dialogs_.size(); i-- > 0;) dialogs_[i]->Update();
    // Comes last, so that a dialogResult set during the updates above can close the dialog in the
    // same call.
    CloseDialog();
}

bool Menu::FinishTransition() {
    if (entering_) {
        if (!entering_->EnterFrame()) return false;
        entering_ = nullptr;
    } else if (showing_) {
        if (!showing_->ShowFrame()) return false;
        showing_ = nullptr;
    }
    return true;
}

void Menu::CarryOutRequest() {
    // One branch runs per call, in this order of priority. After Clear() and ShowFrame(), the
    // first Update() empties the stacks and the next one enters the frame.
    if (std::exchange(clears_, false)) {
        views_.clear();
        dialogs_.clear();
    } else if (goesBack_) {
        GoBack();
    } else if (frameToShow_) {
        // frameToShow_ stays set while the old frame refuses to hide, so the next Update() tries
        // again.
        if (topFrame() && !topFrame()->HideFrame()) return;
        Enter(views_, frameToShow_);
    } else if (dialogToShow_) {
        Enter(dialogs_, dialogToShow_);
    }
}

void Menu::GoBack() {
    bool cancel = false;
    // False means not yet: goesBack_ stays set and the frame is asked again. Setting cancel drops
    // the request and keeps the frame.
    if (topFrame() && !topFrame()->LeaveFrame(cancel)) return;
    goesBack_ = false;
    if (cancel || views_.empty()) return;
    views_.pop_back();
    if (views_.empty()) return OnExit();
    showing_ = topFrame();
    // Lets a frame that is ready at once finish within this Update().
    FinishTransition();
}

void Menu::Enter(Stack& stack, Frame*& request) {
    // The request is cleared before EnterFrame() runs, so a new request made in there isn't lost.
    entering_ = std::exchange(request, nullptr);
    stack.push_back(entering_);
    FinishTransition();
}

void Menu::CloseDialog() {
    Frame* dialog = topDialog();
    if (!dialog || dialog->dialogResult == DialogResult::None) return;
    bool cancel = false;
    if (!dialog->LeaveFrame(cancel) || cancel) return;
    dialogs_.pop_back();
    if (entering_ == dialog) entering_ = nullptr; // it was answered before EnterFrame() let it open
    // The answer goes to the next older dialog, or to the current view if no dialog is left.
    Frame* below = topDialog() ? topDialog() : topFrame();
    if (below) below->HandleDialog(*dialog);
}

// ---- In each pass ----

void Menu::OnGUI() {
    DeveloperEvent* event = DeveloperScreen::event();
    const bool isTab = event && event->isKey() && (event->key == KeyCode::Tab || event->character == U'\t');
    // Marked before the frames run, so that they see the event as used already.
    if (eatTabKey && isTab) event->used = true;
    const auto run = [](Frame& frame, bool isCovered) {
        // Covered frames are drawn disabled, then get their own state back, so a frame that was
        // disabled before stays so.
        const bool wasEnabled = frame.isEnabled();
        if (isCovered) frame.setEnabled(false);
        frame.OnGUI();
        frame.setEnabled(wasEnabled);
    };
    if (Frame* frame = topFrame()) run(*frame, topDialog());
    // Oldest first, so the newest dialog is drawn last.
    for (Frame* dialog : dialogs_) run(*dialog, dialog != topDialog());
}

bool Menu::HandleCommand(const UICommand& command, bool handleTabIndex) {
    Frame* frame = topDialog() ? topDialog() : topFrame();
    return frame && frame->HandleCommand(command, handleTabIndex);
}

} // namespace Olvex::Framework::GUI

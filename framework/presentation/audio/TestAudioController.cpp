/*
 * Builds a panel of GUI controls for an AudioController and refreshes it in each frame. Started
 * makes the frame, a column of trigger buttons and a grid of labels. FrameStep then copies the
 * controller's state into them, and DeveloperStep draws the frame over the display's area. The
 * labels are made even without a controller, so the clock runs in any case.
 */
#include "framework/presentation/audio/TestAudioController.h"

#include "engine/picture/Display.h"
#include "engine/sound/Sound.h"
#include "engine/text/NumberText.h"
#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/controls/Button.h"
#include "framework/ui/gui/panels/Panels.h"

using namespace Engine;

namespace Olvex::Framework {

using GUI::GridUnitType;

void TestAudioController::Started() {
    controller_ = Find<AudioController>();
    // The first column is fixed and the second takes the rest: a frame 640 wide leaves 480 for the
    // states.
    frame_ = std::make_unique<GUI::Frame>("Frame");
    (*frame_)->grid().columnDefinitions().Add(160);
    (*frame_)->grid().columnDefinitions().Add(1, GridUnitType::Star);
    AddTriggers();
    AddStates();
}

void TestAudioController::AddTriggers() {
    buttons_ = &(*frame_)->controls().Add<GUI::StackPanel>();
    buttons_->setRowSpan(2);
    if (!controller_) return;
    for (const std::string& name : controller_->triggers) {
        auto& button = buttons_->controls().Add<GUI::Button>();
        button.setHeight(30);
        button.setMargin(2);
        button.setText(name);
        // Carries the trigger's name to SetTrigger and FrameStep, which look the trigger up by it.
        button.tag = name;
        button.click.Add(this, &TestAudioController::SetTrigger);
    }
}

void TestAudioController::AddStates() {
    auto& grid = (*frame_)->controls().Add<GUI::GridPanel>();
    grid.setColumn(1);
    grid.setPadding({10, 0});
    grid.rowDefinitions().Add(20);
    grid.rowDefinitions().Add(1, GridUnitType::Star);
    for (int i = 0; i < 3; ++i) grid.columnDefinitions().Add(1, GridUnitType::Star);
    // Returns the label, so that those whose text changes later can be kept.
    const auto add = [&](int row, int column, const char* text) {
        auto& label = grid.controls().Add<GUI::Label>();
        label.SetCell(row, column);
        label.setText(text);
        return &label;
    };
    add(0, 0, "Current State");
    clock_ = add(0, 1, "");
    add(0, 2, "Next State");
    currentState_ = add(1, 0, "");
    nextState_ = add(1, 2, "");
}

void TestAudioController::SetTrigger(GUI::BaseControl& button) {
    if (controller_) controller_->trigger(button.tag)->Set();
}

namespace {

// No state gives an empty text, which clears what the label showed before.
std::string Describe(const AudioState* state) {
    if (!state) return "";
    return NumberText::Format(
        "{0}: {1:F3}\nStart: {2:F3}\n End: {3:F3}\nStartDsp: {4:F3}\n EndDsp: {5:F3}\nisplay: {6}", state->name,
        state->audioTime(), state->audioStartTime(), state->audioEndTime(), state->startDspTime(), state->endDspTime(),
        state->isPlaying());
}

} // namespace

void TestAudioController::FrameStep() {
    (*frame_)->Update();
    clock_->setText(NumberText::Format("Dsp: {0:F3}", Sound::now()));
    if (!controller_) return;
    for (GUI::BaseControl& button : buttons_->controls()) {
        // A button can't be pressed again while its trigger is still active.
        button.setEnabled(!controller_->trigger(button.tag)->isActive());
    }
    currentState_->setText(Describe(controller_->currentState()));
    nextState_->setText(Describe(controller_->nextState()));
}

void TestAudioController::DeveloperStep() {
    (*frame_)->setPosition(Display::area());
    (*frame_)->OnGUI();
}

} // namespace Olvex::Framework

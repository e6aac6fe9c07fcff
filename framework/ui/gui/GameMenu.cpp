/*
 * Builds a Menu from the frames that components at or below an object provide, and runs it only
 * while it is visible. Started() collects the frames, FrameStep() updates the menu and
 * DeveloperStep() draws it. Showing sets a flag and requests the main frame, which a later
 * Update() opens. The pausing variant holds the game in Show() and releases it in Hide().
 */
#include "framework/ui/gui/GameMenu.h"

#include "engine/base/Log.h"
#include "engine/developer/DeveloperScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

// ---- MenuFrame ----

const std::shared_ptr<Frame>& MenuFrame::frame() {
    if (!*frame_) frame_ = CreateUI(object().name);
    return *frame_;
}

void MenuFrame::FrameStep() {
    if (*frame_) Place();
    DynamicBehaviour::FrameStep();
}

void MenuFrame::Place() {
    Frame& frame = **frame_;
    if (location == FrameLocation::Manual) return frame.setPosition({frame.x(), frame.y(), width, height});
    const bool isResized = screenSize_.IsChanged();
    // lastLocation_ starts as Manual, so the first call with Fill or Center gets past this check
    // and places the frame.
    if (std::exchange(lastLocation_, location) == location && !isResized) return;
    width = Math::Max(width, 0);
    height = Math::Max(height, 0);
    const Vector2 screen(static_cast<float>(screenSize_.width()), static_cast<float>(screenSize_.height()));
    const Vector2 size = location == FrameLocation::Center ? Vector2(width, height) : screen;
    // Center with 300 x 400 on a 1920 x 1080 screen gives the corner (810, 340). With Fill the
    // size equals the screen, so the corner is (0, 0).
    frame.setPosition({(screen - size) / 2, size});
}

// ---- GameMenu ----

void GameMenu::Started() {
    DynamicBehaviour::Started();
    std::vector<std::shared_ptr<Frame>> frames;
    for (MenuFrame* each : object().FindAllBelow<MenuFrame>()) {
        each->menu = this;
        frames.push_back(each->frame());
    }
    // Menu's constructor throws on an empty list, so menu_ stays empty here and the other methods
    // check for that.
    if (frames.empty()) {
        Log::Error("Can not find any MenuFrame as child of GameMenu", this);
    } else {
        menu_ = std::make_unique<Menu>(std::move(frames));
    }
    if (isVisible_) ShowMainFrame(); // Show was called before the menu existed
    if (showOnAwake) Show();
}

void GameMenu::Show() {
    if (!std::exchange(isVisible_, true)) ShowMainFrame();
}

void GameMenu::ShowMainFrame() {
    // After Hide() the old frame is still on top, so the menu continues there.
    if (menu() && !menu()->topFrame() && !mainFrame.empty()) menu()->ShowFrame(mainFrame);
}

void GameMenu::FrameStep() {
    if (isVisible_ && menu()) menu()->Update();
    DynamicBehaviour::FrameStep();
}

void GameMenu::DeveloperStep() {
    if (!isVisible_ || !menu()) return;
    DeveloperScreen::setDepth(guiDepth);
    if (skin) DeveloperScreen::setSkin(skin);
    menu()->OnGUI();
}

// ---- PauseMenu ----

void PauseMenu::Started() {
    // The base creates the menu and may already show it, so the exit handler and the cursor come
    // afterwards.
    GameMenu::Started();
    if (menu()) menu()->exit.Add(this, &PauseMenu::Hide);
    if (cursor && !isVisible()) cursor->setActive(false);
}

void PauseMenu::FrameStep() {
    // Back() throws while a dialog is open. Reading this before Show() also keeps one key press
    // from both opening the menu and going back.
    const bool goesBack = isVisible() && menu() && !menu()->topDialog();
    if (Global::cutSceneEnable) {
        if (goesBack) menu()->Back();
    } else if (menu() && UserPressedMenuButton()) {
        if (goesBack) menu()->Back();
        if (!isVisible()) Show();
    }
    GameMenu::FrameStep();
}

bool PauseMenu::UserPressedMenuButton() { return Input::WentDown(KeyCode::Escape); }

void PauseMenu::Show() {
    if (isVisible()) return;
    // Must precede HoldGame(), which may set the scale to 0. The check above keeps a second call
    // from saving that 0.
    savedTimeScale_ = Time::scale();
    HoldGame(true);
    if (cursor) cursor->setActive(true);
    GameMenu::Show();
}

void PauseMenu::Hide() {
    if (!isVisible()) return;
    HoldGame(false);
    if (cursor) cursor->setActive(false);
    GameMenu::Hide();
}

void PauseMenu::HoldGame(bool on) {
    if (pauseTime) Time::setScale(on ? 0 : savedTimeScale_);
    Global::isGamePaused = on;
    if (pauseAudioListener) Sound::setPaused(on);
}

void PauseMenu::PauseChanged(bool paused) {
    if (paused && pauseOnApplicationPause) Show();
}

void PauseMenu::FocusChanged(bool focused) {
    // Show() would return early for a visible menu, so the hold is renewed directly and
    // savedTimeScale_ stays as it was.
    if (focused && isVisible()) HoldGame(true);
    if (!focused && pauseOnApplicationLostFocus) Show();
}

void PauseMenu::Destroyed() {
    Hide();
    GameMenu::Destroyed();
}

} // namespace Olvex::Framework::GUI

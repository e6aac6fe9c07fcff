/*
 * Opens pages from the top bar and controls when the small objects around the pages are visible.
 * The top bar leaves the work to the menu manager, while the back button follows the manager's
 * state in each frame. FlashScreen begins a timer in Flash and ends it in FrameStep.
 */
#include "game/widgets/MenuChrome.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/outside/Device.h"
#include "engine/text/NumberText.h"
#include "framework/text/Localization.h"
#include "framework/ui/ColorAnimationBase.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Game {

// A bar without a findOpponent page never blocks its buttons.
bool TopBar::isSearching() const { return findOpponent && menu->IsInStack(*findOpponent); }

void TopBar::ShowYourState() {
    if (!isSearching()) menu->ShowPage(*yourState);
}

void TopBar::ShowLeaderBoards() {
    if (!isSearching()) menu->ShowPage(*leaderBoards);
}

void TopBar::ShowDogtags() {
    if (!isSearching()) menu->ShowDialog(*dogtags);
}

void MainBackButton::FrameStep() {
    const bool shown = !mainMenu->topDialog();
    if (content->active() != shown) content->setActive(shown);
}

void PressTwiceExitGame::Hide() { content->setActive(false); }

void DisableScreen::Enabled() { object().MoveLast(); }

void FlashScreen::Flash() {
    constexpr float Afterglow = 0.2f; // seconds after the animation until the object is deactivated
    auto& animation = object().Need<Framework::ColorAnimationBase>();
    object().setActive(true);
    object().MoveLast();
    animation.Replay();
    // An animation of 0.5 seconds keeps the object active for 0.7 seconds. Another Flash in that
    // time replays the animation and begins the time anew.
    shown_.Begin(animation.duration() + Afterglow);
}

void FlashScreen::FrameStep() {
    if (!shown_.isOver()) return;
    shown_.End();
    object().setActive(false);
}

void GameVersionText::Enabled() {
    if (!text) text = Find<Engine::Label>();
    if (!text) return;
    const std::string& format = Framework::Localization::GetText("VersionFormat");
    text->setText(Engine::NumberText::Format(format, Engine::Device::app().version));
}

} // namespace Olvex::Game

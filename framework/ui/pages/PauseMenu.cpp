/*
 * Pauses and resumes the game around a menu. The back key, a pause of the application or the loss
 * of focus leads to PauseGame, and leaving the menu ends in UnPauseGame. Both go through HoldGame,
 * which sets the time scale, the global pause flag and the sound together. isVisible_ decides
 * which of the two may act, so a repeated call does nothing.
 */
#include "framework/ui/pages/PauseMenu.h"

#include "engine/sound/Sound.h"
#include "engine/time/Time.h"
#include "framework/core/SceneSingleton.h"
#include "framework/core/app/Global.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Framework {

PauseMenu* PauseMenu::instance() { return SceneSingleton<PauseMenu>::instance(); }

bool PauseMenu::holdsTime() { return Global::isGamePaused && (!instance() || instance()->pauseTime); }

void PauseMenu::Created() {
    if (SceneSingleton<PauseMenu>::Claim(*this)) MenuManager::Created();
}

void PauseMenu::FrameStep() {
    if (playerQuit || !UserPressedMenuButton()) return;
    if (!isVisible_) return PauseGame();
    if (!topDialog()) Back();
}

bool PauseMenu::UserPressedMenuButton() {
    // A cut-scene blocks the key only while the menu is closed, so an open menu can still be left.
    if (Global::cutSceneEnable && !isVisible_ && !pauseOnCutscene) return false;
    return IsBackKeyDown();
}

void PauseMenu::PauseChanged(bool paused) {
    if (paused && pauseOnApplicationPause && !isVisible_) PauseGame();
}

void PauseMenu::FocusChanged(bool focused) {
    // Applies the pause again without saving the time scale, which may be 0 by now and would then
    // remain after resuming.
    if (focused && isVisible_) HoldGame(true);
    if (!focused && pauseOnApplicationLostFocus && !isVisible_) PauseGame();
}

void PauseMenu::OnExit() {
    MenuManager::OnExit();
    UnPauseGame();
}

void PauseMenu::PauseGame() {
    if (isVisible_) return;
    isVisible_ = true;
    // Must be read before HoldGame, which may set the scale to 0.
    savedTimeScale_ = Engine::Time::scale();
    HoldGame(true);
    if (startPage) ShowPage(*startPage);
}

void PauseMenu::UnPauseGame() {
    if (!isVisible_) return;
    HoldGame(false);
    isVisible_ = false;
}

void PauseMenu::HoldGame(bool on) {
    if (pauseTime) Engine::Time::setScale(on ? 0 : savedTimeScale_);
    Global::isGamePaused = on;
    if (pauseAudioListener) Engine::Sound::setPaused(on);
}

} // namespace Olvex::Framework

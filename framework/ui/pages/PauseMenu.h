// The menu that pauses a game scene.
#pragma once

#include "framework/ui/pages/MenuManager.h"

namespace Olvex::Framework {

// The back key, or leaving the app, pauses the game and shows the start page; going back from the last page lets the
// game go on. A scene has one; a second destroys its object.
class PauseMenu : public MenuManager {
public:
    static PauseMenu* instance(); // or none

    Engine::Ref<MenuPage> startPage;
    bool pauseAudioListener = true; // all sounds pause too
    bool pauseTime = false;         // game time stands still
    bool pauseOnApplicationPause = true;
    bool pauseOnApplicationLostFocus = false;
    bool pauseOnCutscene = false; // the key works during a cut-scene too
    bool playerQuit = false;      // the key does nothing any more

    virtual void PauseGame();
    void UnPauseGame();
    bool isVisible() const { return isVisible_; } // it has paused the game
    void setIsVisible(bool on) { isVisible_ = on; }

    void Created() override;
    void Started() override { SwitchOffChildPages(); }
    void FrameStep() override;
    void PauseChanged(bool paused) override;
    void FocusChanged(bool focused) override;

protected:
    virtual bool UserPressedMenuButton();
    void OnExit() override;

private:
    void HoldGame(bool on);

    float savedTimeScale_ = 1;
    bool isVisible_ = false;
};

} // namespace Olvex::Framework

// The menu that pauses a game scene.
#pragma once

#include "framework/ui/pages/MenuManager.h"

namespace Olvex::Framework {

// The back key, or leaving the app, pauses the game and opens the start page. Going back from the last page resumes the
// game. There is one in a scene; a second one destroys its own object.
class PauseMenu : public MenuManager {
public:
    static PauseMenu* instance(); // or none
    static bool holdsTime();      // whether a pause stops the time now; one between friends doesn't

    Engine::Ref<MenuPage> startPage;
    bool pauseAudioListener = true; // also pause all sounds
    bool pauseTime = false;         // also stop game time
    bool pauseOnApplicationPause = true;
    bool pauseOnApplicationLostFocus = false;
    bool pauseOnCutscene = false; // the back key also pauses during a cut-scene
    bool playerQuit = false;      // true: the back key has no effect

    virtual void PauseGame();
    void UnPauseGame();
    bool isVisible() const { return isVisible_; } // whether it has paused the game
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

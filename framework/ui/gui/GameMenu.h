// The components that show a menu of the developers' toolkit.
#pragma once

#include "engine/base/Transient.h"
#include "engine/developer/DeveloperStyle.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/ui/gui/Menu.h"

namespace Olvex::Framework::GUI {

class GameMenu;

enum class FrameLocation : int32_t { Fill, Center, Manual };

// Gives the menu above it one frame, which has the name of the object.
class MenuFrame : public DynamicBehaviour {
public:
    FrameLocation location = FrameLocation::Fill;
    float width = 300; // unless it fills the screen
    float height = 400;
    Engine::Ref<GameMenu> menu; // set by it

    const std::shared_ptr<Frame>& frame(); // made when it is first asked for

    void FrameStep() override;

protected:
    virtual std::shared_ptr<Frame> CreateUI(const std::string& name) = 0;

private:
    void Place();

    Engine::Transient<std::shared_ptr<Frame>> frame_;
    ScreenSizeChange screenSize_;
    FrameLocation lastLocation_ = FrameLocation::Manual;
};

// Makes a menu of all frames on its object and below it.
class GameMenu : public DynamicBehaviour {
public:
    int guiDepth = 13;
    Engine::Ref<Engine::DeveloperSkin> skin;
    std::string mainFrame = "MainFrame"; // that it begins with
    bool showOnAwake = false;

    Menu* menu() const { return menu_->get(); } // from its first frame on
    bool isVisible() const { return isVisible_; }
    virtual void Show();
    virtual void Hide() { isVisible_ = false; } // where it was, it goes on when it is shown again
    void JustShow() { isVisible_ = true; }      // without its first frame

    void Started() override;
    void FrameStep() override;
    void DeveloperStep() override;

private:
    void ShowMainFrame(); // unless it is somewhere already

    Engine::Transient<std::unique_ptr<Menu>> menu_;
    bool isVisible_ = false;
};

// Pauses the game while it is shown, and no longer than it is there. The back key opens it and leads back.
class PauseMenu : public GameMenu {
public:
    Engine::Ref<Engine::Object> cursor; // shown with it
    bool pauseAudioListener = true;
    bool pauseTime = false;
    bool pauseOnApplicationPause = true;
    bool pauseOnApplicationLostFocus = false;

    void PauseGame() { Show(); }
    void UnPauseGame() { Hide(); }
    void Show() override;
    void Hide() override;

    void Started() override;
    void FrameStep() override;
    void PauseChanged(bool paused) override;
    void FocusChanged(bool focused) override;
    void Destroyed() override;

protected:
    virtual bool UserPressedMenuButton();

private:
    void HoldGame(bool on);

    float savedTimeScale_ = 0;
};

} // namespace Olvex::Framework::GUI

// Components that show menus of the developers' user interface.
#pragma once

#include "engine/base/Transient.h"
#include "engine/developer/DeveloperStyle.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/ui/gui/Menu.h"

namespace Olvex::Framework::GUI {

class GameMenu;

enum class FrameLocation : int32_t { Fill, Center, Manual };

// Provides one frame for the GameMenu above it. The frame has the object's name.
class MenuFrame : public DynamicBehaviour {
public:
    FrameLocation location = FrameLocation::Fill;
    float width = 300; // both are ignored with Fill
    float height = 400;
    Engine::Ref<GameMenu> menu; // set by the menu

    const std::shared_ptr<Frame>& frame(); // created on first use

    void FrameStep() override;

protected:
    virtual std::shared_ptr<Frame> CreateUI(const std::string& name) = 0;

private:
    void Place();

    Engine::Transient<std::shared_ptr<Frame>> frame_;
    ScreenSizeChange screenSize_;
    FrameLocation lastLocation_ = FrameLocation::Manual;
};

// Creates a menu from all MenuFrames on its object and below it.
class GameMenu : public DynamicBehaviour {
public:
    int guiDepth = 13;
    Engine::Ref<Engine::DeveloperSkin> skin;
    std::string mainFrame = "MainFrame"; // the frame that is shown first
    bool showOnAwake = false;

    Menu* menu() const { return menu_->get(); } // none before the first frame step
    bool isVisible() const { return isVisible_; }
    virtual void Show();
    virtual void Hide() { isVisible_ = false; } // Show later continues at the same frame
    void JustShow() { isVisible_ = true; }      // doesn't open the main frame

    void Started() override;
    void FrameStep() override;
    void DeveloperStep() override;

private:
    void ShowMainFrame(); // does nothing if any frame is open

    Engine::Transient<std::unique_ptr<Menu>> menu_;
    bool isVisible_ = false;
};

// Pauses the game while it is visible, and resumes it when it is destroyed. The back key opens it and goes back in it.
class PauseMenu : public GameMenu {
public:
    Engine::Ref<Engine::Object> cursor; // active while the menu is visible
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

// The menu of a scene that is nothing but menu.
#pragma once

#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/ui/pages/MenuManager.h"

namespace Olvex::Framework {

// It opens its start page behind the FadeScreen and fades in. From then on the back key goes back, and on the start
// page it quits.
class MainMenu : public MenuManager {
public:
    Engine::Ref<MenuPage> startPage;
    std::vector<Engine::Ref<Engine::Object>> layoutBuildPages; // active for the first frame only, to be laid out
    bool doubleEscape = true; // the back key shows the exit sign first, and quits when pressed again within 2 s

    virtual void QuitGame(); // after a fade

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void OnStartPage() {}   // it has just been shown
    virtual void FinishStartup() {} // just before the screen fades in
    virtual void ShowExitSign() {}
    virtual bool UserPressedMenuButton() { return IsBackKeyDown(); }
    void OnExit() override;

private:
    Engine::Routine StartUp();
    void SwitchLayoutPages(bool on);
    void FollowBackKey();

    TimeWatch quit_;
    TimeWatch secondPress_;
};

} // namespace Olvex::Framework

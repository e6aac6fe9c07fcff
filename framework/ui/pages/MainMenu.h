// The menu of a scene that contains only the menu.
#pragma once

#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/ui/pages/MenuManager.h"

namespace Olvex::Framework {

// Opens its start page behind the FadeScreen, then fades in. The back key goes back; on the start page it quits the
// game.
class MainMenu : public MenuManager {
public:
    Engine::Ref<MenuPage> startPage;
    std::vector<Engine::Ref<Engine::Object>> layoutBuildPages; // active in the first frame only, to prepare the layout
    bool doubleEscape = true; // the back key first calls ShowExitSign, and quits if it is pressed again within 2 s

    virtual void QuitGame(); // fades out first

    void Created() override;
    void Started() override;
    void FrameStep() override;

protected:
    virtual void OnStartPage() {}   // called after the start page was shown
    virtual void FinishStartup() {} // called just before the screen fades in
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

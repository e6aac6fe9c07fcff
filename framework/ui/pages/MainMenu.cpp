/*
 * Starts a menu behind a covered screen and turns the back key into a step back or a delayed quit.
 * Started launches a routine that prepares the layout, shows the start page and then fades in.
 * FrameStep reads the key and ends the game when the timer begun by QuitGame runs out.
 */
#include "framework/ui/pages/MainMenu.h"

#include "engine/base/Log.h"
#include "engine/canvas/Graphic.h"
#include "engine/objects/Routine.h"
#include "engine/objects/World.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/ui/FadeScreen.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/tutorial/Tutorial.h"

namespace Olvex::Framework {

namespace {

// In seconds of game time.
constexpr float BeforeStartPage = 0.5f;
constexpr float BeforeFadeIn = 0.2f;
constexpr float SecondPressWithin = 2;
constexpr float QuitAfterFade = 0.5f;

void CoverScreen() {
    if (FadeScreen* screen = FadeScreen::instance()) screen->FullyVisible();
}

void LetFadeCatchTouches(bool on) {
    const FadeScreen* screen = FadeScreen::instance();
    if (screen && screen->uiElement) screen->uiElement->catchesTouches = on;
}

} // namespace

void MainMenu::Created() {
    MenuManager::Created();
    CoverScreen();
}

void MainMenu::Started() {
    neverEmpty = true;
    // Comes before SwitchLayoutPages(true), which may switch some of these pages on again for the
    // layout.
    SwitchOffChildPages(startPage.get());
    CoverScreen();
    SwitchLayoutPages(true);
    Start(StartUp());
}

// An exception on a page must not leave the screen covered.
Engine::Routine MainMenu::StartUp() {
    LetFadeCatchTouches(true);
    co_await Engine::EndOfFrame();
    SwitchLayoutPages(false);
    co_await Engine::Seconds(BeforeStartPage);
    Engine::Log::Contain("showing the start page", this, [this] {
        if (!startPage) return;
        ShowPage(*startPage);
        OnStartPage();
    });
    co_await Engine::Seconds(BeforeFadeIn);
    Engine::Log::Contain("opening the menu", this, [this] { FinishStartup(); });
    if (!FadeScreen::instance()) co_return;
    FadeScreen::instance()->FadeToZero(false);
    co_await Engine::Seconds(FadeScreen::inTime());
    LetFadeCatchTouches(false);
}

void MainMenu::SwitchLayoutPages(bool on) {
    for (const Engine::Ref<Engine::Object>& page : layoutBuildPages) {
        if (page) page->setActive(on);
    }
}

void MainMenu::FrameStep() {
    if (quit_.isEnabledAndOver()) {
        quit_.End();
        Engine::World::Current().Quit();
    }
    if (!Tutorial::isShowing && UserPressedMenuButton()) FollowBackKey();
}

void MainMenu::FollowBackKey() {
    if (pageStackCount() == 0) return;
    if (pageStackCount() > 1 || topDialog()) return Back();
    // A lone page that isn't the start page ignores the key.
    if (topPage() == startPage.get()) OnExit();
}

void MainMenu::OnExit() {
    if (neverEmpty) {
        // The first press opens a window of 2 s and returns before `exit` is raised. A press after
        // 1 s quits; one after 3 s counts as a first press again.
        if (doubleEscape && !secondPress_.isEnabledButNotOver()) {
            secondPress_.Begin(SecondPressWithin);
            return ShowExitSign();
        }
        secondPress_.End();
        QuitGame();
    }
    MenuManager::OnExit();
}

void MainMenu::QuitGame() {
    if (quit_.isEnabled()) return;
    FadeScreen* screen = FadeScreen::instance();
    if (SceneLoadManager* scenes = SceneLoadManager::instance()) {
        scenes->Quit();
        // With an extraDelay of 1 and no FadeScreen this waits 1 + 1 + 0.5 = 2.5 s. FrameStep
        // quits then; until that time further calls return early.
        return quit_.Begin(scenes->extraDelay + (screen ? screen->fadeOutTime : 1) + QuitAfterFade);
    }
    quit_.Begin(FadeScreen::outTime() + QuitAfterFade);
    if (screen) screen->FadeToOne(false);
    LetFadeCatchTouches(true);
}

} // namespace Olvex::Framework

/*
 * Steps through the pages in FrameStep while a coroutine loads the next scene. ShowNext covers the
 * screen and starts nextWatch_; when that is over, MoveNext switches to the next page and starts
 * pageWatch_, which leads back to ShowNext. An index equal to the number of pages means that all
 * are through, and the held scene may then take over.
 */
#include "framework/core/scenes/SplashScreen.h"

#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/time/Time.h"
#include "framework/core/Utility.h"
#include "framework/core/scenes/SplashPage.h"
#include "framework/ui/FadeScreen.h"

namespace Olvex::Framework {

using Engine::Scenes;

void SplashScreen::Created() { Utility::Activate(pages, false); }

void SplashScreen::Started() { Start(Open()); }

Engine::Routine SplashScreen::Open() {
    constexpr float TimeBeforeFirstPage = 0.1f;

    if (FadeScreen* screen = FadeScreen::instance()) screen->FullyVisible();
    Engine::Time::setScale(1);
    co_await Engine::EndOfFrame();
    co_await Engine::Seconds(TimeBeforeFirstPage);
    ShowNext();
    co_await Engine::Seconds(FadeScreen::inTime());
    if (!Scenes::CanLoad(sceneToLoad)) co_return;
    load_ = Scenes::LoadSlowly(sceneToLoad);
    load_->activationAllowed = isCompleted_; // already true if there were no pages to show
}

void SplashScreen::FrameStep() {
    if (current_ < std::ssize(pages)) {
        WatchPage();
    } else if (!isCompleted_) {
        isCompleted_ = true;
        OnCompleted();
    }
}

void SplashScreen::OnCompleted() {
    // If there is no load yet, Open passes isCompleted_ on when it creates one.
    if (load_) load_->activationAllowed = true;
    completed(*this);
}

bool SplashScreen::Escape() const { return Engine::Input::WentDown(Engine::KeyCode::Escape); }

// ---- Pages ----

SplashPage& SplashScreen::page() const { return *pages[static_cast<size_t>(current_)]; }

bool SplashScreen::isHeld() const {
    // Without a load there is nothing to wait for, so the last page isn't held.
    return stretch && current_ + 1 == std::ssize(pages) && load_ && load_->progress() < maxLoadProgress;
}

void SplashScreen::WatchPage() {
    if (nextWatch_.isEnabled()) {
        if (nextWatch_.isOver() || (fastEscape && Escape())) MoveNext();
        return;
    }
    // The watch is tested first: before the first page it isn't running, and page() would have no
    // valid index.
    if (!pageWatch_.isEnabled() || !page().isDone()) return;
    if (pageWatch_.isOver()) {
        ShowNext();
    } else if (pageWatch_.elapsedTime() > page().minDuration && Escape() && !isHeld()) {
        fastEscape ? MoveNext() : ShowNext();
    }
}

void SplashScreen::ShowNext() {
    constexpr float CoveredTime = 0.2f;

    // While the page is held, pageWatch_ stays over, so WatchPage tries again in the next frame.
    if (isHeld()) return;
    nextWatch_.Begin(CoveredTime + (current_ < 0 ? 0 : FadeScreen::outTime()));
    FadeScreen* screen = FadeScreen::instance();
    if (!screen) return;
    current_ < 0 ? screen->FullyVisible() : screen->FadeToOne(false);
}

void SplashScreen::MoveNext() {
    constexpr float ShortestTime = 0.1f;

    nextWatch_.End();
    if (current_ >= 0) page().object().setActive(false);
    do {
        ++current_;
    } while (current_ < std::ssize(pages) && page().skip());

    FadeScreen* screen = FadeScreen::instance();
    if (current_ == std::ssize(pages)) {
        if (screen) screen->FullyVisible();
        return;
    }
    const float fadeTime = screen ? screen->fadeOutTime : ShortestTime;
    // A page of 4 seconds with a fade of 1 runs for 3, so that the fade-out ends near the fourth
    // second. A page of 1 second gets 1.1 instead of 0, so the watch outlasts the fade.
    pageWatch_.Begin(std::max(page().maxDuration - fadeTime, screen ? fadeTime + ShortestTime : ShortestTime));
    if (screen) screen->FadeToZero(true);
    page().object().setActive(true);
}

} // namespace Olvex::Framework

/*
 * Runs a tutorial as a sequence of pages under its own time scale. Show resets the run and opens
 * the first page; a press of the target button, a touch in the spotlight or the end of the reading
 * time leads to ShowNext. That closes the page and either starts the pause before the next one or
 * ends the tutorial. The shared flag isShowing lets only one tutorial run at a time, so each way
 * out must pass through End.
 */
#include "framework/ui/tutorial/Tutorial.h"

#include "engine/canvas/controls/Button.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/ui/tutorial/RectMask.h"
#include "framework/ui/tutorial/TutorialPage.h"

namespace Olvex::Framework {

using Engine::Input;

namespace {

constexpr float SlowTimeScale = 0.9f; // below this time scale, reading times are in real time
constexpr float FirstFollow = 0.2f;   // real seconds
constexpr float FollowInterval = 1;

} // namespace

void Tutorial::Show() {
    if (isShowing || pages.empty()) return;
    object().setActive(true);
    // A fresh Run puts the index back to 0 and clears the timers, so the tutorial can be shown
    // again.
    run_ = Run();
    // Must be read before the tutorial's own scale is set, since End restores it.
    run_->savedTimeScale = Engine::Time::scale();
    Engine::Time::setScale(timeScale);
    isShowing = run_->showing = true;
    HidePanels();
    OpenPage();
}

void Tutorial::ShowNext() {
    if (!run_->page) return;
    ClosePage();
    if (++run_->index >= pages.size()) return End();
    // The next page is opened by FrameStep and not here, even if the interval is 0.
    run_->pause.Begin(interval, true);
}

TutorialPage* Tutorial::currentPage() const { return run_->page.get(); }

void Tutorial::FrameStep() {
    if (run_->pause.isEnabledAndOver()) {
        run_->pause.End();
        return OpenPage();
    }
    if (!run_->page) return;
    if (IsSpotlightTouched() || IsRead()) return ShowNext();
    if (run_->following.isOver()) FollowTarget();
}

void Tutorial::Destroyed() {
    // Without this, destroying a running tutorial would leave the time scale changed and isShowing
    // set, and Show would then ignore all tutorials.
    if (!run_->showing) return;
    End();
    if (run_->page) ClosePage();
}

void Tutorial::End() {
    isShowing = run_->showing = false;
    Engine::Time::setScale(run_->savedTimeScale);
}

// ---- Pages ----

void Tutorial::HidePanels() const {
    for (const auto& page : pages) {
        if (page->info) page->info->object().setActive(false);
    }
}

void Tutorial::OpenPage() {
    run_->page = pages[run_->index];
    TutorialPage& page = *run_->page;
    if (page.targetButton) {
        page.targetButton->clicked.Add(this, &Tutorial::ShowNext);
    } else if (!page.waitsForTouch()) {
        // Begun only for pages with neither button nor spotlight touch; for the others IsRead
        // stays false. At a time scale of 0.5, five seconds of game time would take ten real ones,
        // and at 0 they would never pass, hence the switch to real time.
        run_->reading.Begin(page.maxDuration, timeScale < SlowTimeScale);
    }
    if (page.targetMask) {
        // The colour has to be set first, as Mask copies it to the pieces. A page with a target
        // needs a mask.
        mask->maskColor.a = page.maskAlpha;
        mask->Mask(page.targetMask.get());
    }
    // The first update comes soon after opening, then one follows each second, so a target that
    // moves is caught up with.
    run_->following.Begin(FirstFollow, true);
    page.OnShow();
}

void Tutorial::ClosePage() {
    // The page is cleared first, so a call of ShowNext during the closing returns at once.
    TutorialPage& page = *std::exchange(run_->page, nullptr);
    run_->reading.End();
    if (page.targetButton) page.targetButton->clicked.Remove(this, &Tutorial::ShowNext);
    page.OnHide();
    if (mask) mask->Unmask();
}

void Tutorial::FollowTarget() {
    if (run_->page->targetMask) mask->Mask(run_->page->targetMask.get());
    run_->following.Begin(FollowInterval, true);
}

bool Tutorial::IsSpotlightTouched() const {
    if (!run_->page->waitsForTouch()) return false;
    const Engine::Rect& hole = mask->maskedRect();
    if (Input::WentDown(Engine::KeyCode::MouseLeft) && hole.Contains(Input::mousePosition())) return true;
    return std::ranges::any_of(Input::touches(), [&](const Engine::Touch& touch) {
        return touch.phase == Engine::TouchPhase::Began && hole.Contains(touch.position);
    });
}

bool Tutorial::IsRead() const {
    const TimeWatch& reading = run_->reading;
    // With the limits 0.1 and 5, a key held at 0.05 seconds has no effect, at 0.5 it ends the
    // page, and at 5 the page ends without one.
    if (!reading.isEnabled() || reading.elapsedTime() <= run_->page->minDuration) return false;
    return reading.isOver() || Input::anyHeld() || !Input::touches().empty();
}

} // namespace Olvex::Framework

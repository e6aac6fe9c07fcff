/*
 * Finds the tutorials below its object that haven't been seen and plays them in turn. Created
 * collects them in unseen_, and ShowIfAvailable picks those that can start now and hands them to
 * the routine ShowAll. The routine waits for a suitable moment before each one and for its end
 * afterwards, checking at intervals. isShowing_ is set while it runs and keeps a second routine
 * from starting.
 */
#include "framework/ui/tutorial/TutorialManager.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/time/Time.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/tutorial/Tutorial.h"

namespace Olvex::Framework {

namespace {

constexpr float JustShown = 0.4f;    // real seconds
constexpr float PollInterval = 0.2f; // seconds of game time

} // namespace

void TutorialManager::Created() {
    for (Tutorial* tutorial : object().FindAllBelow<Tutorial>()) {
        if (IsViewed(tutorial->tutorialId)) {
            tutorial->object().setActive(false);
        } else {
            unseen_.push_back(tutorial);
        }
    }
    if (unseen_.empty()) object().setActive(false);
}

void TutorialManager::Disabled() {
    // Otherwise the flag would stay set, and ShowIfAvailable would ignore every later call.
    if (!object().activeInTree()) isShowing_ = false; // deactivation has stopped the routine
}

bool TutorialManager::CanShow(const Tutorial& tutorial) {
    if (Engine::Time::scale() <= 0) return false;
    const MenuPage* page = tutorial.startPage.get();
    // A page opened within the last 0.4 seconds is accepted without looking at the menu; after
    // that it must be the top page with no dialog open.
    if (!page || Engine::Time::realNow() - page->lastShowTime() <= JustShown) return true;
    return page->menu && !page->menu->topDialog() && page->menu->topPage() == page;
}

void TutorialManager::ShowIfAvailable() {
    if (isShowing_) return;
    Tutorials available = FindAvailable();
    if (!available.empty()) Start(ShowAll(std::move(available)));
}

TutorialManager::Tutorials TutorialManager::FindAvailable() {
    Tutorials available;
    for (Engine::Ref<Tutorial>& tutorial : unseen_) {
        if (!tutorial || !CanShow(*tutorial)) continue;
        if (IsViewed(tutorial->tutorialId)) {
            // Seen since Created, for instance through ShowAll. The entry is emptied rather than
            // erased, so the loop stays valid and later searches skip it.
            std::exchange(tutorial, nullptr)->object().setActive(false);
        } else if (tutorial->IsAvailable()) {
            available.push_back(tutorial);
        }
    }
    return available;
}

Engine::Routine TutorialManager::ShowAll(Tutorials available) {
    isShowing_ = true;
    for (const Engine::Ref<Tutorial>& tutorial : available) {
        // Checked again for each tutorial, since the game may have changed while earlier ones ran.
        // IsAvailable isn't asked a second time.
        while (tutorial && (Tutorial::isShowing || !CanShow(*tutorial))) {
            co_await Engine::Seconds(PollInterval);
        }
        if (!tutorial) continue;
        tutorial->Show();
        SetAsViewed(tutorial->tutorialId);
        // The wait uses game time, so during a tutorial with a time scale of 0 it goes on only
        // after the old scale is restored.
        while (Tutorial::isShowing) {
            co_await Engine::Seconds(PollInterval);
        }
    }
    isShowing_ = false;
}

} // namespace Olvex::Framework

// Leads the player through a screen step by step.
#pragma once

#include <vector>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class MenuPage;
class RectMask;
class TutorialPage;

// Shows its pages one after another. Its object must stay active, even if a step opens another page of the menu.
class Tutorial : public Engine::Component {
public:
    static inline bool isShowing = false; // whether any tutorial is shown; the main menu then ignores the back key

    int tutorialId = 1;              // for remembering which tutorials the player has seen
    float timeScale = 1;             // during the tutorial
    float interval = 0;              // real seconds between two pages
    Engine::Ref<MenuPage> startPage; // TutorialManager waits until this page is open; may be none
    Engine::Ref<RectMask> mask;
    std::vector<Engine::Ref<TutorialPage>> pages;

    virtual bool IsAvailable() = 0;

    void Show();     // ignored while any tutorial is shown
    void ShowNext(); // ignored between two pages

    bool isRunning() const { return run_->showing; }
    TutorialPage* currentPage() const; // none between two pages

    void Created() override { HidePanels(); }
    void FrameStep() override;
    void Destroyed() override;

private:
    struct Run {
        bool showing = false;
        size_t index = 0;
        Engine::Ref<TutorialPage> page; // none between two pages
        float savedTimeScale = 1;
        TimeWatch pause;
        TimeWatch reading;
        TimeWatch following; // until the next update of the spotlight's position
    };

    void HidePanels() const;
    void OpenPage();
    void ClosePage();
    void End();
    void FollowTarget();
    bool IsSpotlightTouched() const;
    bool IsRead() const;

    Engine::Transient<Run> run_;
};

} // namespace Olvex::Framework

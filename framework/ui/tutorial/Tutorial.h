// A guided walk through a screen.
#pragma once

#include <vector>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class MenuPage;
class RectMask;
class TutorialPage;

// Shows its pages one after the other. Its object has to stay active, whichever page of the menu they lead to.
class Tutorial : public Engine::Component {
public:
    static inline bool isShowing = false; // any one; the main menu then ignores the back key

    int tutorialId = 1;              // in the manager's record of those that were seen
    float timeScale = 1;             // while it shows
    float interval = 0;              // real seconds between two pages
    Engine::Ref<MenuPage> startPage; // the manager waits for it; or none
    Engine::Ref<RectMask> mask;
    std::vector<Engine::Ref<TutorialPage>> pages;

    virtual bool IsAvailable() = 0;

    void Show();     // nothing while any one shows
    void ShowNext(); // nothing between two pages

    bool isRunning() const { return run_->showing; }
    TutorialPage* currentPage() const; // none between two

    void Created() override { HidePanels(); }
    void FrameStep() override;
    void Destroyed() override;

private:
    struct Run {
        bool showing = false;
        size_t index = 0;
        Engine::Ref<TutorialPage> page; // none between two
        float savedTimeScale = 1;
        TimeWatch pause;
        TimeWatch reading;
        TimeWatch following; // until the spotlight is put on its target again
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

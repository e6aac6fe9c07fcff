// Parts that the pages of units and of weapons share.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/database/IUIEntity.h"
#include "game/database/UpgradeTaskKind.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class UpgradeReduceMovieButton;

// Shows the item selected on its page. UpdateContent is called by the page's listener on the same object.
class SelectionPanel {
public:
    virtual void UpdateContent() = 0;

    static void UpdateAllOn(const Engine::Object& object); // calls UpdateContent on all panels of an active object

protected:
    ~SelectionPanel() = default;
};

// Shows the progress of a running upgrade, and what it costs to finish it at once. When its time is over, it updates
// the SelectionPanels on its object.
class TaskPanel : public Engine::Component {
public:
    Engine::Ref<Engine::Label> price;
    Engine::Ref<Engine::Label> state; // shows a word and the time left in turn
    Engine::Ref<Engine::Image> progress;
    Engine::Ref<UpgradeReduceMovieButton> reduceMovie; // may be none

    void Show(const std::shared_ptr<UpgradeTask>& task, UpgradeModeName mode); // `task` may be none
    std::shared_ptr<UpgradeTask> task() const; // none once the upgrade has been activated
    bool isDue() const;                        // its time is over, and the player can activate it

    void CloseReduceMovie();

    void FrameStep() override;

private:
    void Refresh();

    std::weak_ptr<UpgradeTask> task_;
    UpgradeModeName mode_ = UpgradeModeName::Upgrade;
    Framework::TimeWatch updateWatch_;
    int titleMode_ = 0; // counts the refreshes; after the first one it goes from 1 to 4 and begins again
};

} // namespace Olvex::Game

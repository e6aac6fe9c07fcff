// What the pages of units and of weapons have in common.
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

// Shows the item that is selected on its page. The page's listener on its object calls it.
class SelectionPanel {
public:
    virtual void UpdateContent() = 0;

    static void UpdateAllOn(const Engine::Object& object); // while that is active

protected:
    ~SelectionPanel() = default;
};

// Keeps up with a running upgrade: how far it is, and what it costs not to wait. When its time is over, the
// SelectionPanels on its object are updated.
class TaskPanel : public Engine::Component {
public:
    Engine::Ref<Engine::Label> price;
    Engine::Ref<Engine::Label> state; // a word and the time left, in turns
    Engine::Ref<Engine::Image> progress;
    Engine::Ref<UpgradeReduceMovieButton> reduceMovie; // may be none

    void Show(const std::shared_ptr<UpgradeTask>& task, UpgradeModeName mode); // or none
    std::shared_ptr<UpgradeTask> task() const;                                 // none as soon as it has ended
    bool isDue() const;                                                        // it waits to be activated

    void CloseReduceMovie();

    void FrameStep() override;

private:
    void Refresh();

    std::weak_ptr<UpgradeTask> task_;
    UpgradeModeName mode_ = UpgradeModeName::Upgrade;
    Framework::TimeWatch updateWatch_;
    int titleMode_ = 0; // refreshes so far; after the first it goes round from 1 to 4
};

} // namespace Olvex::Game

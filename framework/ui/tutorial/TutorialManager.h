// Shows each tutorial of a scene once.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Framework {

class Tutorial;

// Manages the tutorials that are active below it when it is created, and deactivates those that the player has seen.
// Derived classes store which tutorials he has seen. A tutorial counts as seen once it has started.
class TutorialManager : public Engine::Component {
public:
    void ShowIfAvailable(); // shows all that are available now, one after another; ignored while it does so
    bool isShowing() const { return isShowing_; }
    static bool CanShow(const Tutorial& tutorial); // the game runs, and the start page is on top or was just opened

    void Created() override;
    void Disabled() override;

protected:
    virtual void SetAsViewed(int tutorialId) = 0;
    virtual bool IsViewed(int tutorialId) const = 0;

private:
    using Tutorials = std::vector<Engine::Ref<Tutorial>>;

    Tutorials FindAvailable();
    Engine::Routine ShowAll(Tutorials available);

    Tutorials unseen_;
    bool isShowing_ = false;
};

} // namespace Olvex::Framework

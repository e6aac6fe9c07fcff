// Shows the tutorials of a scene, each once.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Framework {

class Tutorial;

// It has the tutorials that are active below it at its creation, and switches off those that were seen. A derived class
// keeps the record. A tutorial counts as seen as soon as it starts.
class TutorialManager : public Engine::Component {
public:
    void ShowIfAvailable(); // all that are due now, one after the other; nothing while it is at that
    bool isShowing() const { return isShowing_; }
    static bool CanShow(const Tutorial& tutorial); // the game runs, and its start page is on top or has just come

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

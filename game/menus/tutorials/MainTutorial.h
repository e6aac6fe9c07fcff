// Shows the tutorials of the main menu, each only once for a player.
#pragma once

#include "framework/ui/tutorial/TutorialManager.h"

namespace Olvex::Game {

class MainTutorial : public Framework::TutorialManager {
public:
    // The id under which the profile remembers that the tutorial was seen.
    static constexpr int GetId(int tutorial) { return 20'000 + tutorial; }

protected:
    void SetAsViewed(int tutorialId) override;
    bool IsViewed(int tutorialId) const override;
};

// Shows a tutorial that is due when the scene starts.
class CheckTutorialsOnStart : public Engine::Component {
public:
    Engine::Ref<Framework::TutorialManager> tutorials;

    void Started() override { tutorials->ShowIfAvailable(); }
};

} // namespace Olvex::Game

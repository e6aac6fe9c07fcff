// Shows the tutorials of the main menu, each once in a player's life.
#pragma once

#include "framework/ui/tutorial/TutorialManager.h"

namespace Olvex::Game {

class MainTutorial : public Framework::TutorialManager {
public:
    // Among the profile's unlocks, once it is seen.
    static constexpr int GetId(int tutorial) { return 20'000 + tutorial; }

protected:
    void SetAsViewed(int tutorialId) override;
    bool IsViewed(int tutorialId) const override;
};

// Asks for what is due, in the first frame of its object.
class CheckTutorialsOnStart : public Engine::Component {
public:
    Engine::Ref<Framework::TutorialManager> tutorials;

    void Started() override { tutorials->ShowIfAvailable(); }
};

} // namespace Olvex::Game

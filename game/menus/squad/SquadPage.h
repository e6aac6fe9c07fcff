// The page of the player's squad.
#pragma once

#include <vector>

#include "framework/ui/pages/StepsBack.h"
#include "game/widgets/FadePage.h"
#include "game/wire/service/Enumerations.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

// Shows one of three screens: the player's squad, his request to join one, or the choice for players without a squad.
class SquadPage : public FadePage, public Framework::StepsBack {
public:
    static constexpr int CardPoolTab = 2;
    static constexpr int InvasionTab = 6;

    Engine::Ref<Engine::Object> loaded, joinRequested, noSquad;
    Engine::Ref<Framework::TabPanel> tabs;
    // The page can't be left while one of these panels is open. The back key is for them; each has a StepsBack.
    std::vector<Engine::Ref<Engine::Object>> preventBacks;

    void RefreshPage(); // call it after each change of the player's membership

    // Tells the player why a squad has refused him. Does nothing for other states.
    static void TellRefusal(Zub::Service::JoinSquadState state);

    void Show(bool wasInStack) override;
    bool AllowBack() override;
    bool StepBack() override; // closes a panel, or goes back to the choice between joining and creating a squad
};

} // namespace Olvex::Game

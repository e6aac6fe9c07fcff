// The player's squad, or the ways to one.
#pragma once

#include <vector>

#include "framework/ui/pages/StepsBack.h"
#include "game/widgets/FadePage.h"
#include "game/wire/service/Enumerations.h"

namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

// It shows one of three screens, by what the player's record says.
class SquadPage : public FadePage, public Framework::StepsBack {
public:
    static constexpr int CardPoolTab = 2;
    static constexpr int InvasionTab = 6;

    Engine::Ref<Engine::Object> loaded, joinRequested, noSquad;
    Engine::Ref<Framework::TabPanel> tabs;
    std::vector<Engine::Ref<Engine::Object>> preventBacks; // panels that have to be closed before it can be left

    void RefreshPage(); // after each change of the player's membership

    // Why a squad has not taken the player; nothing for the other states.
    static void TellRefusal(Zub::Service::JoinSquadState state);

    void Show(bool wasInStack) override;
    bool AllowBack() override;
    bool StepBack() override; // from one of the ways to a squad to their choice
};

} // namespace Olvex::Game

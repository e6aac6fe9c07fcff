// The captions and panels of a battle's intro.
#pragma once

#include <memory>

#include "game/widgets/leagues/LeagueWidgets.h"

namespace Engine {
class Label;
}
namespace Olvex::Framework {
class Fading;
}

namespace Olvex::Game {

class RankIcon;
class SoldierIconLoader;
class UserData;

// The battle's director calls the operations when each is to appear or disappear.
class BattleHud : public Engine::Component {
public:
    // The panel that introduces a commander.
    struct OpponentData {
        Engine::Ref<Engine::Object> root;
        Engine::Ref<SoldierIconLoader> icon;
        Engine::Ref<Engine::Object> region; // always hidden
        Engine::Ref<LeagueIdDepended> league;
        Engine::Ref<RankIcon> rankIcon;
        Engine::Ref<Engine::Label> rankText;
        Engine::Ref<Engine::Label> name;

        // A commander without a league is shown in the player's league.
        void Show(const std::shared_ptr<UserData>& commander) const;
    };

    OpponentData opponent;
    OpponentData player;
    Engine::Ref<Framework::Fading> opponents; // fades both panels
    Engine::Ref<Engine::Object> vs;
    Engine::Ref<Engine::Object> fight; // needs a disabled FlashAnimation

    void ShowOpponent() const;
    void ShowVS() const;
    void ShowPlayer() const;
    void HideOpponents() const;
    void ShowFight() const; // not in battles with waves, which have a banner of their own
    void FlashOutFight() const;
    void HideFight() const;

    void Started() override;

private:
    void HidePanels() const;
};

} // namespace Olvex::Game

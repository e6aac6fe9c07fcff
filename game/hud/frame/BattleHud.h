// The captions of a battle's intro.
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

// The director says when each comes and goes.
class BattleHud : public Engine::Component {
public:
    // The panel that introduces one of the two commanders.
    struct OpponentData {
        Engine::Ref<Engine::Object> root;
        Engine::Ref<SoldierIconLoader> icon;
        Engine::Ref<Engine::Object> region; // never shown
        Engine::Ref<LeagueIdDepended> league;
        Engine::Ref<RankIcon> rankIcon;
        Engine::Ref<Engine::Label> rankText;
        Engine::Ref<Engine::Label> name;

        void Show(const std::shared_ptr<UserData>& commander) const; // without a league he is in the player's
    };

    OpponentData opponent;
    OpponentData player;
    Engine::Ref<Framework::Fading> opponents; // of both panels
    Engine::Ref<Engine::Object> vs;
    Engine::Ref<Engine::Object> fight; // with a FlashAnimation that is switched off

    void ShowOpponent() const;
    void ShowVS() const;
    void ShowPlayer() const;
    void HideOpponents() const;
    void ShowFight() const; // not before waves: they have their own banner
    void FlashOutFight() const;
    void HideFight() const;

    void Started() override;

private:
    void HidePanels() const;
};

} // namespace Olvex::Game

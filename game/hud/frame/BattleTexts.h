// Small texts about the battle. Each is written whenever its object is activated.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// Shows the opponent's name in the label of its object, or the player's if there is no opponent.
class OpponentName : public Engine::Component {
public:
    void Enabled() override;
};

// Tells in the label of its object who is being waited for: the opponent, or the friend in a mission for two.
class WaitForOpponentText : public Engine::Component {
public:
    void Enabled() override;
};

// Shows the player's winning streak in ranked battles, and in brackets the absolute streak, which a lost battle ends.
class WinStreakText : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // by default the label of its own object

    void Enabled() override;
};

} // namespace Olvex::Game

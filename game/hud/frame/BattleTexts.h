// Small texts about the battle. Each writes itself anew whenever it is switched on.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// Into the label of its object. Without an opponent it is the player's own.
class OpponentName : public Engine::Component {
public:
    void Enabled() override;
};

// Into the label of its object. In a mission for two it is the friend who is waited for.
class WaitForOpponentText : public Engine::Component {
public:
    void Enabled() override;
};

// The player's streak in ranked battles, and in brackets the one that counts for the rankings.
class WinStreakText : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // none: that of its own object

    void Enabled() override;
};

} // namespace Olvex::Game

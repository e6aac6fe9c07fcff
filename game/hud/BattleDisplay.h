// The HUD as the battle knows it.
#pragma once

#include "engine/objects/Component.h"
#include "game/battle/actors/Hud.h"

namespace Olvex::Game {

// It hands each question and each cue to the widget that it is meant for. A scene has one.
class BattleDisplay final : public Engine::Component, public Hud {
public:
    // ---- The player's aim ----
    Actor* selectedEnemy() const override;
    Engine::Vector3 target() const override;
    float lockPercent() const override;

    // ---- Buddies ----

    // ---- The intro's captions ----

    // ---- During the battle, and after ----

    // ---- The banner of a mission's waves ----

    void Created() override;
};

} // namespace Olvex::Game

// Replaces the HUD in Practice: a script or the keys do what the player's controls would do.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/flow/spawning/AutoUnitSpawner.h"
#include "game/database/equipment/WeaponType.h"

namespace Olvex::Game {
class GameWeapon;
class PlayerController;
} // namespace Olvex::Game

namespace Olvex::Content {

// Deploys the player's units at random, or when it is told to.
class PracticeArmy : public Game::AutoUnitSpawner {
public:
    void Deploy(); // deploys the first candidate for which there is enough energy

protected:
    bool fightForPlayer() const override { return true; }
    float GetAutoSelectDelay() override { return 4; }
    void SpawnReady() override { Spawn(); }
};

// Invisible. Picks the enemy nearest to the middle of the view, fires at him while the commander aims, and changes the
// weapon when it is empty. The keys F1 to F3 play the cards of the deck.
class PracticeHud : public Engine::Component, public Game::Hud {
public:
    static PracticeHud& Make(); // creates the input manager and the army, too; the map must exist already

    Game::Actor* selectedEnemy() const override { return enemy_.get(); }
    Engine::Vector3 target() const override;
    float lockPercent() const override { return lock_.isEnabled() ? lock_.percent() : 1; }

    // ---- Called by scripts ----
    void Pick(Game::Actor& enemy); // keeps this enemy until he is dead
    void SelectWeapon(Game::WeaponClassType type);
    void Reload();
    void PlayCard(int slot); // does nothing if the slot is empty or the last card was played too recently
    void Deploy() {
        if (army_) army_->Deploy();
    }

    void Created() override { current = this; }
    void FrameStep() override;

private:
    Game::GameWeapon* weapon() const; // in the commander's hands, or none
    void PickByView();
    void ReadKeys();
    void ChangeWeapon();
    void WorkTrigger();

    Engine::Ref<PracticeArmy> army_; // none in missions and invasions
    Engine::Ref<Game::PlayerController> commander_;
    Engine::Ref<Game::Actor> enemy_;
    bool isPinned_ = false; // whether the enemy was chosen by Pick
    Framework::TimeWatch lock_;
    Framework::TimeWatch cardWatch_; // runs until the next card can be played
};

} // namespace Olvex::Content

// What the player's controls will do, done for him: he only looks around, rises, ducks and changes his cover.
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

// Deploys the player's units, by chance unless it is asked to.
class PracticeArmy : public Game::AutoUnitSpawner {
public:
    void Deploy(); // the first candidate that he can afford

protected:
    bool fightForPlayer() const override { return true; }
    float GetAutoSelectDelay() override { return 4; }
    void SpawnReady() override { Spawn(); }
};

// It shows nothing. It picks the enemy nearest to the middle of the view, fires at him while the commander aims, and
// takes the next weapon when one is empty. F1 to F3 play the cards of the deck.
class PracticeHud : public Engine::Component, public Game::Hud {
public:
    static PracticeHud& Make(); // with the input manager and the army, for a map that has been built

    Game::Actor* selectedEnemy() const override { return enemy_.get(); }
    Engine::Vector3 target() const override;
    float lockPercent() const override { return lock_.isEnabled() ? lock_.percent() : 1; }

    // For a script.
    void Pick(Game::Actor& enemy); // until he is dead
    void SelectWeapon(Game::WeaponClassType type);
    void Reload();
    void PlayCard(int slot); // unless it is empty, or the last card was played too short a time ago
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
    bool isPinned_ = false; // by Pick
    Framework::TimeWatch lock_;
    Framework::TimeWatch cardWatch_; // until the next may be played
};

} // namespace Olvex::Content

// A player in battles without a simulation: the test says what happens, and the game's events report it.
#pragma once

#include <optional>

#include "framework/core/battle/HitEventArgs.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/equipment/WeaponType.h"
#include "tests/content/catalogue/NewPlayer.h"

class InBattle : public NewPlayer {
protected:
    using Actor = Olvex::Game::Actor;
    using ActorType = Olvex::Game::ActorType;
    using UnitActor = Olvex::Game::UnitActor;
    using UnitNames = Olvex::Game::UnitNames;

    static constexpr UnitNames Rifleman = UnitNames::DefenderRifleSoldier;
    static constexpr UnitNames Gunner = UnitNames::ShooterLMGSoldier;
    static constexpr UnitNames Sniper = UnitNames::ShooterSniperSoldier;
    static constexpr UnitNames Grenadier = UnitNames::ExplosiveGrenadeSoldier;
    static constexpr UnitNames Rusher = UnitNames::RusherShotgun;
    static constexpr UnitNames Drone = UnitNames::DefenderDrone; // mechanical, but no vehicle
    static constexpr UnitNames Tank = UnitNames::ExplosiveTank;

    struct Shot {
        ActorType by = ActorType::Player;
        std::optional<Olvex::Game::WeaponType> weapon = {}; // one of the catalogue's types
        Olvex::Framework::HitBone bone = Olvex::Framework::HitBone::Chest;
    };

    InBattle();

    void Begin(Olvex::Game::GameMode mode = Olvex::Game::GameMode::RankedBattle);
    void End(const Olvex::Game::GameBoardResults& results = {},
             Olvex::Game::BattleStatus status = Olvex::Game::BattleStatus::Normal);

    UnitActor& Deploy(UnitNames unit);
    UnitActor& DeployEnemy(UnitNames unit);
    // Without a shot: the unit dies without having been hit.
    void Kill(UnitActor& unit, const std::optional<Shot>& shot = {});
    Actor& MakeActor(ActorType type);

private:
    UnitActor& Spawn(UnitNames unit, const char* tag);

    Engine::Ref<Engine::Object> field_;
};

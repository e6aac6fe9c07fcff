// A player whose battles the test plays out: it says what happens, and the game's events tell of it.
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
    static constexpr UnitNames Drone = UnitNames::DefenderDrone; // a machine, but no vehicle
    static constexpr UnitNames Tank = UnitNames::ExplosiveTank;

    struct Shot {
        ActorType by = ActorType::Player;
        std::optional<Olvex::Game::WeaponType> weapon = {}; // one of the catalogue's
        Olvex::Framework::HitBone bone = Olvex::Framework::HitBone::Chest;
    };

    InBattle();

    void Begin(Olvex::Game::GameMode mode = Olvex::Game::GameMode::RankedBattle);
    void End(const Olvex::Game::GameBoardResults& results = {},
             Olvex::Game::BattleStatus status = Olvex::Game::BattleStatus::Normal);

    UnitActor& Deploy(UnitNames unit);
    UnitActor& DeployEnemy(UnitNames unit);
    void Kill(UnitActor& unit, const std::optional<Shot>& shot = {}); // without a shot it has never been hit
    Actor& MakeActor(ActorType type);

private:
    UnitActor& Spawn(UnitNames unit, const char* tag);

    Engine::Ref<Engine::Object> field_;
};

// Warcards that bring extra units to the side that plays them.
#pragma once

#include "engine/text/NumberText.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/database/army/Units.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {

// Nobody trains these units: they have the level that the side has reached with another kind.
template <UnitNames Unit, int Count, UnitNames Trained>
class UnitCard : public WarcardEntity {
public:
    std::string GetDescription() const override {
        const std::string level = Framework::Localization::GetText("SameLevelAs");
        return WarcardEntity::GetDescription() + ' ' +
               Engine::NumberText::Format(level, Units::instance()->GetUnit(Trained)->uiName());
    }

protected:
    void DoTheJob(bool player, float) override { SpawnExtraUnit(player, Unit, Count); }
};

// In their own namespace, since most of them are named like the class of their unit.
namespace UnitCards {

using RaTaTaTa = UnitCard<UnitNames::RaTaTaTa, 1, UnitNames::ShooterLMGSoldier>;
using RocketTurret = UnitCard<UnitNames::RocketTurret, 1, UnitNames::ExplosiveRpgSoldier>;
using VeteranParatroopers = UnitCard<UnitNames::VeteranParatrooper, 2, UnitNames::RusherParatrooper>;
using VeteranSnipers = UnitCard<UnitNames::VeteranSniper, 2, UnitNames::ShooterSniperSoldier>;
using VeteranSWATTeam = UnitCard<UnitNames::VeteranSWAT, 2, UnitNames::RusherShield>;
using Flamable = UnitCard<UnitNames::VeteranFlamable, 2, UnitNames::RusherFlamer>;
using GreatGrenadier = UnitCard<UnitNames::MinBoss, 1, UnitNames::ExplosiveGrenadeSoldier>;
using HeavyDrone = UnitCard<UnitNames::HeavyDrone, 1, UnitNames::DefenderDrone>;
using HeavyTurret = UnitCard<UnitNames::HeavyTurret, 1, UnitNames::DefenderAutoTirbar>;
using MrBigRocket = UnitCard<UnitNames::MrBigRocket, 1, UnitNames::ExplosiveKatyusha>;

} // namespace UnitCards

} // namespace Olvex::Game

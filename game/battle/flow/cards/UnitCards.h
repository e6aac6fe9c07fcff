// Warcards that bring extra units to the side that plays them.
#pragma once

#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {

template <UnitNames Unit, int Count>
class UnitCard : public WarcardEntity {
protected:
    void DoTheJob(bool player, float) override { SpawnExtraUnit(player, Unit, Count); }
};

// In their own namespace, since most of them are named like the class of their unit.
namespace UnitCards {

using RaTaTaTa = UnitCard<UnitNames::RaTaTaTa, 1>;
using RocketTurret = UnitCard<UnitNames::RocketTurret, 1>;
using VeteranParatroopers = UnitCard<UnitNames::VeteranParatrooper, 2>;
using VeteranSnipers = UnitCard<UnitNames::VeteranSniper, 2>;
using VeteranSWATTeam = UnitCard<UnitNames::VeteranSWAT, 2>;
using Flamable = UnitCard<UnitNames::VeteranFlamable, 2>;
using GreatGrenadier = UnitCard<UnitNames::MinBoss, 1>;
using HeavyDrone = UnitCard<UnitNames::HeavyDrone, 1>;
using HeavyTurret = UnitCard<UnitNames::HeavyTurret, 1>;
using MrBigRocket = UnitCard<UnitNames::MrBigRocket, 1>;

} // namespace UnitCards

} // namespace Olvex::Game

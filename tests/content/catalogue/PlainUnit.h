// A unit of any type, without a behaviour tree.
#pragma once

#include "game/battle/actors/units/UnitActor.h"

class PlainUnit : public Olvex::Game::UnitActor {
public:
    Olvex::Game::UnitNames kind{};

    Olvex::Game::UnitNames unitId() const override { return kind; }
    Olvex::Game::UnitFightMode fightMode() const override { return Olvex::Game::UnitFightMode::Soldier; }
    bool isAboutFiring() const override { return false; }
    void StopBattle() override {}
};

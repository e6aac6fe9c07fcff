// Tests the events of a battle.
#include "game/battle/flow/GameEvents.h"

#include <gtest/gtest.h>

#include "engine/objects/Object.h"

using namespace Olvex::Game;

namespace {

class Listener : public Engine::Component {
public:
    // Words are added in the order of arrival, so one comparison checks both which events came and
    // their order.
    std::string heard;

    void Created() override {
        GameEvents::barrelExploded.Add(this, &Listener::Barrel);
        GameEvents::dropBox.Add(this, &Listener::Box);
        GameEvents::freeze.Add(this, &Listener::Freeze);
    }

private:
    void Barrel() { heard += "barrel "; }
    void Box(bool player) { heard += player ? "my box " : "his box "; }
    void Freeze(bool) { heard += "freeze "; }
};

} // namespace

TEST(GameEvents, WhatCountsInABattleReachesNobodyOutsideOfIt) {
    auto& listener = Engine::Object::Make("Listener").Add<Listener>();
    // Running goes on and off again under the same subscriptions, so the state must be looked at
    // when an event is raised. The freeze passes in all three rounds.
    for (const bool isRunning : {false, true, false}) {
        BattleManager::battleEnable = isRunning;
        GameEvents::RaiseBarrelExploded();
        GameEvents::RaiseDropBox(true);
        GameEvents::RaiseFreeze(true);
        // The exchange empties the record, so a round sees nothing of the one before.
        EXPECT_EQ(std::exchange(listener.heard, ""), isRunning ? "barrel my box freeze " : "freeze ");
    }
}

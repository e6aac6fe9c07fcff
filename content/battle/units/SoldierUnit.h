// The builder for all units on foot.
#pragma once

#include "content/battle/soldiers/Walker.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/units/WalkerUnit.h"

namespace Olvex::Content {

// Turns a template into a soldier that can be pooled, with the figure and the weapon of the given unit. When he dies he
// falls as a ragdoll, and later sinks into the ground.
//
//     auto& soldier = SoldierUnit::Make<DefenderRifleSoldier>(root, UnitNames::DefenderRifleSoldier);
//     soldier.fireTime = {2, 4};
class SoldierUnit {
public:
    template <class Controller, class Locomotion = Game::WalkerLocomotion>
    static Controller& Make(Engine::Object& figure, Game::UnitNames id) {
        const auto walker =
            WalkerParts::Make<Game::UnitHealth, Game::WalkerInventory, Locomotion>(figure, FigureModel::Of(id));
        AddBody(walker, id);
        auto& controller = figure.Add<Controller>();
        Arm(controller, walker, id);
        return controller;
    }

    static void AddBody(const FigureParts& parts, Game::UnitNames id); // voice, skin, pool and death

    static void AddSkins(Engine::Object& figure, Game::UnitNames id); // all skins of the unit; the player chooses one

private:
    static void Arm(Game::WalkerUnit& controller, const WalkerParts& walker, Game::UnitNames id);
};

} // namespace Olvex::Content

// The common parts of commanders and soldier units.
#pragma once

#include "content/battle/soldiers/Figure.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/WalkerInventory.h"

namespace Olvex::Content {

// Gives a template a figure with everything that it needs to walk, aim and fire, on the player's layers. Weapons,
// sounds and the controller must be added after that.
//
//     const auto walker = WalkerParts::Make<UnitHealth, WalkerInventory>(figure, FigureModel::Of(id));
//     walker.AddRagdoll();
//     figure.Add<DefenderRifleSoldier>().targets = walker.AimPoints();
struct WalkerParts : FigureParts {
    template <class Health, class Inventory, class Locomotion = Game::WalkerLocomotion>
    static WalkerParts Make(Engine::Object& figure, const FigureModel& model);

    Game::WalkerInventory& inventory;
    Game::WalkerLocomotion& locomotion;

private:
    static Skeleton MakeBody(Engine::Object& figure, const FigureModel& model);
    static void AddAnimatorManager(Engine::Object& figure);
    static void AddInput(const Skeleton& skeleton);
    void Finish() const;
};

// The input must be added before the locomotion: when enabled, it resets the run mode that the locomotion then sets.
template <class Health, class Inventory, class Locomotion>
WalkerParts WalkerParts::Make(Engine::Object& figure, const FigureModel& model) {
    const Skeleton skeleton = MakeBody(figure, model);
    auto& health = figure.Add<Health>();
    AddAnimatorManager(figure);
    auto& inventory = figure.Add<Inventory>();
    AddInput(skeleton);
    const WalkerParts parts{{skeleton, health}, inventory, figure.Add<Locomotion>()};
    parts.Finish();
    return parts;
}

} // namespace Olvex::Content

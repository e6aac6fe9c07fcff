// What commanders and soldier units have in common.
#pragma once

#include "content/battle/soldiers/Figure.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/WalkerInventory.h"

namespace Olvex::Content {

// A figure in a template that is being built, on the player's layers: skeleton, hit zones, and on its root all that it
// needs to walk, aim and fire. Its weapons, its sounds and its controller are added after that.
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

// The input comes before the locomotion: being switched on, it clears the run mode that the other sets.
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

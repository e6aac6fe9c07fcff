// What commanders and soldier units have in common.
#pragma once

#include <vector>

#include "content/models/figures/FigureModel.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/WalkerInventory.h"

namespace Olvex::Content {

// A figure in a template that is being built, on the player's layers: skeleton, hit zones, and on its root all that it
// needs to walk, aim and fire. Its weapons, its sounds and its controller are added after that.
//
//     const auto walker = WalkerParts::Make<UnitHealth, WalkerInventory>(figure, FigureModel::Of(id));
//     walker.AddRagdoll();
//     figure.Add<DefenderRifleSoldier>().targets = walker.AimPoints();
struct WalkerParts {
    template <class Health, class Inventory, class Locomotion = Game::WalkerLocomotion>
    static WalkerParts Make(Engine::Object& figure, const FigureModel& model);

    Skeleton skeleton;
    Framework::Health& health;        // a shot in the head counts by half more
    Game::WalkerInventory& inventory; // one group that equips by itself, with a disarm slot for each weapon class
    Game::WalkerLocomotion& locomotion;

    std::vector<Game::Actor::ActorTarget> AimPoints() const; // chest, head and neck
    void AddRagdoll() const; // a body and a joint for each hit zone, and the AnimatorRagdoller
    void ShowHits() const;   // by the arsenal's pooled effects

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
    const WalkerParts parts{skeleton, health, inventory, figure.Add<Locomotion>()};
    parts.Finish();
    return parts;
}

} // namespace Olvex::Content

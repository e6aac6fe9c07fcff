// The common parts of all human figures, whether they walk, ride or fly.
#pragma once

#include <vector>

#include "content/models/figures/FigureModel.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/Actor.h"

namespace Engine {
class AnimatorController;
}
namespace Olvex::Game {
class WalkerInventory;
}

namespace Olvex::Content {

// Gives a template its human parts, on the player's layers: skeleton, hit zones, animator, poser and health.
struct FigureParts {
    using States = Engine::Ref<Engine::AnimatorController>;

    template <class Health>
    static FigureParts Make(Engine::Object& figure, const FigureModel& model, const States& states) {
        const FigureParts parts{MakeBody(figure, model, states), figure.Add<Health>()};
        parts.CountHeadShots();
        return parts;
    }

    Skeleton skeleton;
    Framework::Health& health;

    std::vector<Game::Actor::ActorTarget> AimPoints() const; // chest, head and neck
    void AddRagdoll() const; // a rigid body and a joint for each hit zone, and the AnimatorRagdoller
    void ShowHits() const;   // with the arsenal's pooled effects
    // Adds a group of weapons, of which the figure takes one into its hand by itself. The others hang on its back and
    // hips.
    void AddSlots(Game::WalkerInventory& inventory) const;

protected:
    static Skeleton MakeBody(Engine::Object& figure, const FigureModel& model, const States& states);
    void CountHeadShots() const; // head shots do half more damage
};

} // namespace Olvex::Content

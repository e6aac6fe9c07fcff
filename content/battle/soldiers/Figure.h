// What all who have a human body have in common, whether they walk, ride or fly.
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

// A figure in a template that is being built, on the player's layers: skeleton, hit zones, animator, poser and health.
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
    void AddRagdoll() const; // a body and a joint for each hit zone, and the AnimatorRagdoller
    void ShowHits() const;   // by the arsenal's pooled effects
    // One group that equips by itself, with a disarm slot for each weapon class.
    void AddSlots(Game::WalkerInventory& inventory) const;

protected:
    static Skeleton MakeBody(Engine::Object& figure, const FigureModel& model, const States& states);
    void CountHeadShots() const; // by half more
};

} // namespace Olvex::Content

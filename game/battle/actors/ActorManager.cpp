#include "game/battle/actors/ActorManager.h"

#include "framework/core/battle/Health.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Game {

namespace ArrayUtil = Framework::ArrayUtil;

ActorManager::~ActorManager() {
    if (instance_ == this) instance_ = nullptr;
}

const ActorManager::Actors& ActorManager::ActorsOf(ActorType type) {
    static const Actors none;
    return instance_ ? instance_->actors_.at(static_cast<size_t>(type)) : none;
}

bool ActorManager::IsAlive(const Engine::Ref<Actor>& actor) {
    return actor && actor->health() && !actor->health()->isDead();
}

void ActorManager::Register(Framework::Controller& controller) {
    auto* actor = dynamic_cast<Actor*>(&controller);
    if (!actor) return;
    Actors& side = actors_.at(static_cast<size_t>(actor->actorType()));
    if (!ArrayUtil::Contains(side, actor)) side.push_back(actor);
}

bool ActorManager::UnRegister(Framework::Controller& controller) {
    if (auto* actor = dynamic_cast<Actor*>(&controller)) {
        ArrayUtil::Remove(actors_.at(static_cast<size_t>(actor->actorType())), actor);
    }
    return false;
}

} // namespace Olvex::Game

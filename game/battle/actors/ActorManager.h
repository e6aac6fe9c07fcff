// The actors of the running battle, by side.
#pragma once

#include <array>
#include <ranges>
#include <vector>

#include "framework/core/battle/IControllerManager.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

// Actors find their way here by themselves once a manager is registered with Global. The latest manager answers;
// without one there are no actors.
class ActorManager : public Framework::IControllerManager {
    using Actors = std::vector<Engine::Ref<Actor>>;

    static const Actors& ActorsOf(ActorType type);
    static bool IsAlive(const Engine::Ref<Actor>& actor);

public:
    ActorManager() { instance_ = this; }
    ActorManager(const ActorManager&) = delete;
    ActorManager& operator=(const ActorManager&) = delete;
    ~ActorManager() override;

    // The living units of a side. A view of the list itself: nobody may join or leave while it is walked.
    static auto FriendsAlive(bool fightForPlayer) {
        return ActorsOf(fightForPlayer ? ActorType::PlayerFriend : ActorType::EnemyFriend) |
               std::views::filter(&IsAlive);
    }
    static auto PlayerFriendsAlive() { return FriendsAlive(true); }

    void Register(Framework::Controller& controller) override;
    bool UnRegister(Framework::Controller& controller) override; // always false

private:
    static inline ActorManager* instance_ = nullptr;

    std::array<Actors, 5> actors_; // by ActorType
};

} // namespace Olvex::Game

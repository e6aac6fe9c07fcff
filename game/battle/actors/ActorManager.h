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
    static bool IsAlive(const Engine::Ref<Actor>& actor);

public:
    using Actors = std::vector<Engine::Ref<Actor>>;

    ActorManager() { instance_ = this; }
    ActorManager(const ActorManager&) = delete;
    ActorManager& operator=(const ActorManager&) = delete;
    ~ActorManager() override;

    // ---- The two commanders ----
    static uint16_t mainPlayerId();
    static void setMainPlayerId(uint16_t id);
    static Actor* mainPlayer(); // or none
    static uint16_t mainEnemyId();
    static void setMainEnemyId(uint16_t id);
    static Actor* mainEnemy(); // or none

    // ---- All, also the dead ----
    static const Actors& ActorsOf(ActorType type);
    static const Actors& Players() { return ActorsOf(ActorType::Player); }
    static const Actors& Enemies() { return ActorsOf(ActorType::Enemy); }
    static const Actors& PlayerFriends() { return ActorsOf(ActorType::PlayerFriend); }
    static const Actors& EnemyFriends() { return ActorsOf(ActorType::EnemyFriend); }
    static const Actors& Others() { return ActorsOf(ActorType::None); }
    static const Actors& Friends(bool fightForPlayer) { return fightForPlayer ? PlayerFriends() : EnemyFriends(); }
    static Actor* GetActor(uint16_t id); // or none

    // ---- The living. Views of the lists themselves: nobody may join or leave while one is walked. ----
    static auto Alive(const Actors& actors) { return actors | std::views::filter(&IsAlive); }
    static auto PlayersAlive() { return Alive(Players()); }
    static auto EnemiesAlive() { return Alive(Enemies()); }
    static auto PlayerFriendsAlive() { return Alive(PlayerFriends()); }
    static auto EnemyFriendsAlive() { return Alive(EnemyFriends()); }
    static auto OthersAlive() { return Alive(Others()); }
    static auto FriendsAlive(bool fightForPlayer) { return Alive(Friends(fightForPlayer)); }

    static int GetAliveCount(const Actors& actors);
    static int playerAliveCount() { return GetAliveCount(Players()); }
    static int enemyAliveCount() { return GetAliveCount(Enemies()); }
    static int playerFriendAliveCount() { return GetAliveCount(PlayerFriends()); }
    static int enemyFriendAliveCount() { return GetAliveCount(EnemyFriends()); }
    static int otherAliveCount() { return GetAliveCount(Others()); }
    static int FriendAliveCount(bool fightForPlayer) { return GetAliveCount(Friends(fightForPlayer)); }

    // Or none.
    static Actor* GetRandomAlivePlayer();
    static Actor* GetRandomAliveEnemy();
    static Actor* GetRandomAliveFriend(bool fightForPlayer);
    static Actor* GetRandomAlivePlayerFriend() { return GetRandomAliveFriend(true); }
    static Actor* GetRandomAliveEnemyFriend() { return GetRandomAliveFriend(false); }

    static void Clear(); // between battles

    void Register(Framework::Controller& controller) override;
    bool UnRegister(Framework::Controller& controller) override; // always false

private:
    static inline ActorManager* instance_ = nullptr;

    std::array<Actors, 5> actors_; // by ActorType
};

using AliveActors = decltype(ActorManager::PlayersAlive());

} // namespace Olvex::Game

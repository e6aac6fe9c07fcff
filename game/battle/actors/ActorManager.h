// The actors of the running battle, by side.
#pragma once

#include <array>
#include <ranges>
#include <vector>

#include "framework/core/battle/IControllerManager.h"
#include "game/battle/actors/Actor.h"

namespace Olvex::Game {

// Actors register themselves once a manager is registered with Global. The static operations use the latest manager;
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
    static uint16_t mainPlayerId() { return mainPlayer_.id; }
    static void setMainPlayerId(uint16_t id) { mainPlayer_ = {id}; }
    static Actor* mainPlayer() { return mainPlayer_.FindIn(Players()); } // or none
    static uint16_t mainEnemyId() { return mainEnemy_.id; }
    static void setMainEnemyId(uint16_t id) { mainEnemy_ = {id}; }
    static Actor* mainEnemy() { return mainEnemy_.FindIn(Enemies()); } // or none

    // ---- All, also the dead ----
    static const Actors& ActorsOf(ActorType type);
    static const Actors& Players() { return ActorsOf(ActorType::Player); }
    static const Actors& Enemies() { return ActorsOf(ActorType::Enemy); }
    static const Actors& PlayerFriends() { return ActorsOf(ActorType::PlayerFriend); }
    static const Actors& EnemyFriends() { return ActorsOf(ActorType::EnemyFriend); }
    static const Actors& Others() { return ActorsOf(ActorType::None); }
    static const Actors& Friends(bool fightForPlayer) { return fightForPlayer ? PlayerFriends() : EnemyFriends(); }

    // None if nobody has the id. Commanders are searched before units.
    static Actor* GetActor(uint16_t id);
    static Actor* GetActor(uint16_t id, const Actors& actors);

    // All actors of class T, in the list's order.
    template <class T>
    static std::vector<T*> GetActor(const Actors& actors, bool alivesOnly);
    template <class T>
    static std::vector<T*> GetPlayerFriends(bool alivesOnly) {
        return GetActor<T>(PlayerFriends(), alivesOnly);
    }
    template <class T>
    static std::vector<T*> GetEnemyFriends(bool alivesOnly) {
        return GetActor<T>(EnemyFriends(), alivesOnly);
    }
    template <class T>
    static std::vector<T*> GetOthers(bool alivesOnly) {
        return GetActor<T>(Others(), alivesOnly);
    }

    // Sorts the list itself, nearest first, and stores the distance in each actor.
    static void Sort(ActorType type, const Engine::Vector3& relativeTo, bool horizontal);

    // ---- The living. These are views of the lists: add and remove no actors while walking one. ----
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

    // None if nobody in the list is alive.
    static Actor* GetRandomAlive(const Actors& actors);
    static Actor* GetRandomAlivePlayer() { return GetRandomAlive(Players()); }
    static Actor* GetRandomAliveEnemy() { return GetRandomAlive(Enemies()); }
    static Actor* GetRandomAliveFriend(bool fightForPlayer) { return GetRandomAlive(Friends(fightForPlayer)); }
    static Actor* GetRandomAlivePlayerFriend() { return GetRandomAliveFriend(true); }
    static Actor* GetRandomAliveEnemyFriend() { return GetRandomAliveFriend(false); }

    // ---- Clearing the field ----
    static void KillAll(Actors actors, bool silent); // by a hit from nobody
    static void KillAllEnemies(bool silent);         // commanders and units
    static void KillAllEnemyFriends(bool silent) { KillAll(EnemyFriends(), silent); }
    static void KillAllFriends(bool silent) { KillAll(PlayerFriends(), silent); }

    // Removes dead units and opposing commanders until `maxDeadBody` are left. If only one is dead, it stays.
    using GoesFirst = bool (*)(const Actor& a, const Actor& b);
    static void CleanScene(int maxDeadBody, GoesFirst goesFirst);
    static void CleanSceneRelativeToDeadTime(int maxDeadBody); // the longest dead go
    static void CleanSceneRelativeToPlayer(int maxDeadBody);   // the farthest go

    static void Clear(); // between battles

    void Register(Framework::Controller& controller) override;
    bool UnRegister(Framework::Controller& controller) override; // always false

private:
    // A commander's id, and his actor once that has been found in the lists.
    struct Main {
        uint16_t id;
        Engine::Ref<Actor> actor;

        Actor* FindIn(const Actors& actors);
    };

    static inline ActorManager* instance_ = nullptr;
    static inline Main mainPlayer_{};
    static inline Main mainEnemy_{};

    std::array<Actors, 5> actors_; // by ActorType
};

template <class T>
std::vector<T*> ActorManager::GetActor(const Actors& actors, bool alivesOnly) {
    std::vector<T*> found;
    for (const Engine::Ref<Actor>& actor : actors) {
        T* wanted = dynamic_cast<T*>(actor.get());
        if (wanted && (!alivesOnly || IsAlive(actor))) found.push_back(wanted);
    }
    return found;
}

using AliveActors = decltype(ActorManager::PlayersAlive());

} // namespace Olvex::Game

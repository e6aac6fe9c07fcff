// What a computer-led commander notices of the battle.
#pragma once

#include <functional>
#include <vector>

#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

class GrenadeBullet;
class OpponentController;

// His tree asks in every frame, so grenades, the closest units and hunters are looked at in turn, each every 0.6
// seconds. What it measures, over the ground, it leaves in the `distance` of the measured. Every commander's figure
// carries one: without an OpponentController beside it, it does nothing.
class OpponentSensor : public Engine::Component {
public:
    using Units = std::vector<UnitActor*>;

    std::vector<Engine::Ref<UnitActor>> closestEnemies; // three at most, the nearest first

    GrenadeBullet* GetClosestGrenade(); // of those on the ground, whoever threw it; or none
    float distanceToOpponent() const;   // along the field only

    // ---- Living units. An extra one also counts for its sub-category. Sorted: the nearest first. ----

    Units GetEnemies(UnitCategory category, bool sort) const { return GetUnits(category, enemies(), sort); }
    Units GetFriends(UnitCategory category, bool sort) const { return GetUnits(category, friends(), sort); }
    Units GetUnits(UnitCategory category, AliveActors actors, bool sort) const;
    int GetEnemyCount(UnitCategory category) const { return GetUnitCount(category, enemies()); }
    int GetFriendCount(UnitCategory category) const { return GetUnitCount(category, friends()); }
    static int GetUnitCount(UnitCategory category, AliveActors actors);

    // The enemies that are worth an explosive: those that use some, and machines.
    Units GetExpWeaponTargetUnits(bool sort) const;
    int GetExpWeaponTargetCount() const;

    // ---- Hunters: the units that have locked on to him, in the order in which they did ----

    const std::vector<Engine::Ref<UnitActor>>& GetAllHunters() const { return hunters_; }
    // The first for which a test holds, or none: `GetHunter(&UnitActor::isSniper)`.
    template <class Test>
    UnitActor* GetHunter(Test test) const;
    template <class Test>
    Units GetHunters(Test test) const; // sorted

    void Started() override;

private:
    AliveActors enemies() const;
    AliveActors friends() const;
    template <class List>
    void SortByDistance(List& list) const;
    Units Sorted(Units units) const;

    Engine::Routine Watch();
    void RefreshGrenades();
    void RefreshClosestEnemies();
    void RefreshHunters();
    bool IsStillHunting(const UnitActor* hunter) const;
    void OnGrenadeGrounded(GrenadeBullet& grenade);
    void OnTargeted(Actor& hunter, bool isTargeted);

    Engine::Ref<OpponentController> controller_;
    std::vector<Engine::Ref<GrenadeBullet>> grenades_; // the nearest first
    std::vector<Engine::Ref<UnitActor>> hunters_;
};

template <class Test>
UnitActor* OpponentSensor::GetHunter(Test test) const {
    for (const Engine::Ref<UnitActor>& hunter : hunters_) {
        if (hunter && std::invoke(test, *hunter)) return hunter.get();
    }
    return nullptr;
}

template <class Test>
OpponentSensor::Units OpponentSensor::GetHunters(Test test) const {
    Units found;
    for (const Engine::Ref<UnitActor>& hunter : hunters_) {
        if (hunter && std::invoke(test, *hunter)) found.push_back(hunter.get());
    }
    return Sorted(std::move(found));
}

} // namespace Olvex::Game

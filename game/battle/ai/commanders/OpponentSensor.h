// What a computer-led commander knows of the battle around him.
#pragma once

#include <functional>
#include <vector>

#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"

namespace Olvex::Game {

class GrenadeBullet;
class OpponentController;

// The commander's behaviour tree asks the sensor in every frame. To save time, the sensor updates grenades, the closest
// units and hunters in turn, each every 0.6 seconds. It stores horizontal distances in the `distance` of what it has
// measured. Every commander's figure has a sensor, which does nothing without an OpponentController beside it.
class OpponentSensor : public Engine::Component {
public:
    using Units = std::vector<UnitActor*>;

    std::vector<Engine::Ref<UnitActor>> closestEnemies; // three at most, the nearest first

    static constexpr float GrenadeReach = 3; // metres

    GrenadeBullet* GetClosestGrenade(); // the closest on the ground, whoever threw it; or none
    GrenadeBullet* GetGrenadeAtFeet();  // the same, if he is within its reach
    float distanceToOpponent() const;   // only along the field: how far to the side he is does not count

    // ---- Living units. Extra ones also count for their sub-category. If sorted, the nearest first. ----

    Units GetEnemies(UnitCategory category, bool sort) const { return GetUnits(category, enemies(), sort); }
    Units GetFriends(UnitCategory category, bool sort) const { return GetUnits(category, friends(), sort); }
    Units GetUnits(UnitCategory category, AliveActors actors, bool sort) const;
    int GetEnemyCount(UnitCategory category) const { return GetUnitCount(category, enemies()); }
    int GetFriendCount(UnitCategory category) const { return GetUnitCount(category, friends()); }
    static int GetUnitCount(UnitCategory category, AliveActors actors);

    // The enemies that are worth an explosive: those that use some, and machines.
    Units GetExpWeaponTargetUnits(bool sort) const;
    int GetExpWeaponTargetCount() const;

    // ---- Hunters: the units that aim at him, in the order in which they began ----

    const std::vector<Engine::Ref<UnitActor>>& GetAllHunters() const { return hunters_; }
    // The first for which a test holds, or none: `GetHunter(&UnitActor::isSniper)`.
    template <class Test>
    UnitActor* GetHunter(Test test) const;
    template <class Test>
    Units GetHunters(Test test) const; // the nearest first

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

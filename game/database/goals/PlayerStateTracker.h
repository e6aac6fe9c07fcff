// Counts the player's statistics in a battle.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Weapons {
struct WeaponShootEventArgs;
}

namespace Olvex::Game {

class UnitActor;

// Belongs in the battle's scene, and only listens to events. Ranked battles also change the use counts, by which the
// favourite unit and weapon are found.
class PlayerStateTracker : public Engine::Component {
public:
    void Started() override;

private:
    void OnBattleStarted();
    void OnBattleEnded();
    void OnUnitSpawned(UnitActor& unit);
    void OnUnitKilled(UnitActor& unit);
    void OnPlayerShot(const Framework::Weapons::WeaponShootEventArgs&) { ++totalShot_; }
    void OnPlayerBulletHitTarget() { ++successShot_; }

    // Shots and hits of the player's commander in this battle. A single shot can hit several times.
    int totalShot_ = 0;
    int successShot_ = 0;
};

} // namespace Olvex::Game

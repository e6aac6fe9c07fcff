// Keeps the player's statistics while he fights.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Weapons {
struct WeaponShootEventArgs;
}

namespace Olvex::Game {

class UnitActor;

// It stands in the battle's scene and only listens. Ranked battles also move the scores of use, by which the favourite
// unit and weapon are told.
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

    // Of the player's commander, in this battle. A shot may hit several times.
    int totalShot_ = 0;
    int successShot_ = 0;
};

} // namespace Olvex::Game

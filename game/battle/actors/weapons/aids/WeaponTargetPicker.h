// Helps the player's side to aim.
#pragma once

#include "engine/math/Curve.h"
#include "game/battle/actors/ActorManager.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

// Belongs on a weapon. Chooses an enemy's aim point in a cone before the muzzle as the weapon's target, and keeps it
// for as long as it can. Commanders and decoys come before units, and in each group the one that joined last.
class WeaponTargetPicker : public Engine::Component {
public:
    float minAngle = 1;    // degrees off the muzzle's line, at the far end
    float maxAngle = 10;   // at the near end
    float minDistance = 0; // horizontal metres, like maxDistance
    float maxDistance = 300;
    bool alwaysAsist = false; // else only while the weapon fires
    Engine::Curve lerp;       // from the wide angle (0) to the narrow one (1), over the distance (0 to 1)

    bool IsInRange(const Engine::Vector3& point) const; // whether the point is in this frame's cone

    void Started() override;
    void FrameStep() override;

private:
    void Assist();
    void Search(const ActorManager::Actors& actors);

    Engine::Ref<Framework::Weapons::Weapon> weapon_;
    std::optional<Actor::ActorTarget> aimPoint_;
    Engine::Vector3 spawnPosition_;
    Engine::Vector3 forward_;
};

} // namespace Olvex::Game

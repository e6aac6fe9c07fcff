// The settings of an explosion.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/objects/LayerMask.h"
#include "engine/physics/Body.h"

namespace Olvex::Framework::Dynamics {

// Belongs on the explosion, or on whatever causes explosions with other settings: a weapon, a mortar, a barrel.
class ExplosionParams : public Engine::Component {
public:
    // Each explosion overwrites these two with its own constants.
    float radius = 2;
    float falloffThickness = 2; // width of the outer shell in which the strength falls to 0

    float damage = 100;
    float force = 0; // the push on bodies
    Engine::ForceMode forceMode = Engine::ForceMode::Force;
    Engine::LayerMask affectedLayer{0x0FFF'FFFF};
    bool raycast = false;                      // colliders between the explosion and an object protect the object
    Engine::LayerMask blockLayer{0x0FFF'FFFF}; // the layers whose colliders protect others

    // These lists contain tags of objects.
    std::vector<std::string> ignoreExplosion;        // neither hit nor pushed
    std::vector<std::string> ignoreRaycast{"Glass"}; // aren't protected by colliders in between
    std::vector<std::string> ignoreForce;            // hit, but not pushed

    void ValuesEdited() override { falloffThickness = std::max(std::min(falloffThickness, radius), 0.0f); }
};

} // namespace Olvex::Framework::Dynamics

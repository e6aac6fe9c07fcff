// The numbers of a blast.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/objects/LayerMask.h"
#include "engine/physics/Body.h"

namespace Olvex::Framework::Dynamics {

// Stands on a blast, or on whatever sets one off and has numbers of its own: a weapon, a mortar, a barrel.
class ExplosionParams : public Engine::Component {
public:
    // Every blast that goes off writes its own over these two.
    float radius = 2;
    float falloffThickness = 2; // of the outer shell, in which its strength falls to 0

    float damage = 100;
    float force = 0; // on bodies
    Engine::ForceMode forceMode = Engine::ForceMode::Force;
    Engine::LayerMask affectedLayer{0x0FFF'FFFF};
    bool raycast = false;                      // what stands between shields
    Engine::LayerMask blockLayer{0x0FFF'FFFF}; // if it is on these layers

    // Tags.
    std::vector<std::string> ignoreExplosion;        // neither hit nor pushed
    std::vector<std::string> ignoreRaycast{"Glass"}; // never shielded
    std::vector<std::string> ignoreForce;            // not pushed

    void ValuesEdited() override { falloffThickness = std::max(std::min(falloffThickness, radius), 0.0f); }
};

} // namespace Olvex::Framework::Dynamics

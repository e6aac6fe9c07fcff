// Turns a thrown bullet into its direction of flight.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Weapons {

class Bullet;

// Belongs on the bullet's object or on its model.
class BulletDirection : public Engine::Component {
public:
    Engine::Ref<Bullet> bullet;
    float updateInterval = 0.1f; // seconds

    void Enabled() override;
    void FrameStep() override;

private:
    Engine::Vector3 lastPosition_;
    TimeWatch intervalWatch_;
};

} // namespace Olvex::Framework::Weapons

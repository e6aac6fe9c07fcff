// Hits with the details from the physics engine.
#pragma once

#include "engine/physics/Contact.h"
#include "engine/physics/RayHit.h"
#include "framework/core/battle/HitEventArgs.h"

namespace Olvex::Framework {

// Copy accepts any kind of hit, but takes over raycastHit only from a hit of this class or one
// derived from it.
class RaycastHitEventArgs : public HitEventArgs {
public:
    using HitEventArgs::HitEventArgs;
    void Copy(const HitEventArgs& other) override;
    // Creates the derived class, since a clone made by the base would lose raycastHit.
    std::unique_ptr<HitEventArgs> Clone() const override { return std::make_unique<RaycastHitEventArgs>(*this); }

    Engine::RayHit raycastHit;
};

class CollisionHitEventArgs : public HitEventArgs {
public:
    using HitEventArgs::HitEventArgs;
    void Copy(const HitEventArgs& other) override;
    std::unique_ptr<HitEventArgs> Clone() const override { return std::make_unique<CollisionHitEventArgs>(*this); }

    Engine::Contact collisionInfo;
};

} // namespace Olvex::Framework

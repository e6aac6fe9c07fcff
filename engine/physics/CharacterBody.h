#pragma once

#include "engine/physics/CapsuleCollider.h"

namespace Engine {

// An upright capsule that walks: it slides along what is in its way and isn't pushed about.
class CharacterBody : public CapsuleCollider {
public:
    // Whether moving bodies bump into it.
    bool detectsCollisions() const { return detectsCollisions_; }
    void setDetectsCollisions(bool on);

    // Moves for the length of this frame, with gravity; the height of `velocity` is ignored. True on the ground.
    bool SimpleMove(const Vector3& velocity);

    void Enabled() override;

private:
    bool Advance(Vector3& way, Vector3& normal); // until something is in the way: what is left, and its surface

    bool detectsCollisions_ = true;
    bool grounded_ = false;
    float fallSpeed_ = 0;
};

} // namespace Engine

// An upright capsule that walks: it slides along what is in its way and isn't pushed about.
#pragma once

#include "engine/physics/CapsuleCollider.h"

namespace Engine {

class CharacterBody : public CapsuleCollider {
public:
    // Whether moving bodies collide with it.
    bool detectsCollisions() const { return detectsCollisions_; }
    void setDetectsCollisions(bool on);

    // Moves for the length of this frame, with gravity; the y of `velocity` is ignored. Returns whether it is on the
    // ground.
    bool SimpleMove(const Vector3& velocity);

    void Enabled() override;

private:
    bool Advance(Vector3& way, Vector3& normal); // until blocked; then `way` is the rest, `normal` the obstacle's

    bool detectsCollisions_ = true;
    bool grounded_ = false;
    float fallSpeed_ = 0;
};

} // namespace Engine

// The shapes that bodies, rays and triggers meet.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "engine/math/Box.h"
#include "engine/objects/Component.h"
#include "engine/objects/Place.h"

class btCollisionShape;

namespace Engine {

class Body;
class Simulation;
struct ColliderPart;

// It is there while it runs. It is a part of the body on its object, else of the nearest body above.
class Collider : public Component, private PlaceWatcher {
public:
    // A trigger holds nothing up: it reports what enters, stays and leaves. On a body that is not Discrete it misses
    // nothing on its way: it enters the nearest first, and during each such report the body stands where the two met.
    // It stays there if the report switches the trigger off.
    bool trigger() const { return trigger_; }
    void setTrigger(bool on);

    Body* body() const;             // none when it belongs to none
    virtual Box bounds() const = 0; // in the world, as it stands now

    void Enabled() override;
    void Disabled() override;

protected:
    void Reshape(); // its form has changed
    // How far it can move until something solid is in the way; false when nothing is.
    bool Sweep(const Vector3& direction, float& distance, Vector3& normal) const;

private:
    friend class Simulation;

    virtual Vector3 shapeCenter() const = 0; // on its object
    // Wrapped: without hollows, for triggers and parts of bodies.
    virtual std::shared_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool wrapped) const = 0;
    void PlaceMoved() override;

    bool trigger_ = false;
    Transient<std::shared_ptr<ColliderPart>> part_;
};

} // namespace Engine

// The base class of all colliders: the shapes that things bump into and that rays hit.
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

// Exists for the physics only while it is enabled. Belongs to the body on its object, or else to the nearest one above.
class Collider : public Component, private PlaceWatcher {
public:
    // A trigger stops nothing, but reports what enters, stays and leaves. Unless its body's detection is Discrete, it
    // also reports what it has passed since the last step, the nearest first. During such a report the body stands
    // where the two met, and it stays there if the report switches the trigger off.
    bool trigger() const { return trigger_; }
    void setTrigger(bool on);

    Body* body() const;             // none if it belongs to no body
    virtual Box bounds() const = 0; // in world space, as it stands now

    void Enabled() override;
    void Disabled() override;

protected:
    void Reshape(); // call this when the shape has changed
    // How far the collider can move until something solid is in the way; false when nothing is.
    bool Sweep(const Vector3& direction, float& distance, Vector3& normal) const;

private:
    friend class Simulation;

    virtual Vector3 shapeCenter() const = 0; // in the object's space
    // `wrapped`: as a convex hull, for triggers and parts of bodies.
    virtual std::shared_ptr<btCollisionShape> MakeShape(const Vector3& scale, bool wrapped) const = 0;
    void PlaceMoved() override;

    bool trigger_ = false;
    Transient<std::shared_ptr<ColliderPart>> part_;
};

} // namespace Engine

// Holds two bodies together.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Engine {

class Body;
class Simulation;
struct JointPart;

// Ties the body on its object to another one at a point, as one bone to the next. The limits count from how the two
// stood to each other when the joint was created. While one of the bodies is kinematic the joint does nothing.
class BodyJoint : public Component {
public:
    Ref<Body> other;
    Vector3 anchor;                // in the object's space
    Vector3 axis = Vector3::Right; // in the object's space, along the bone
    float swing = 40;              // degrees that the axis may lean to any side
    float twist = 20;              // degrees that it may turn about the axis to either side

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    friend class Simulation;

    Ref<Body> own_;
    Vector3 restPosition_; // of its object, in the other's space
    Quaternion restRotation_;
    Transient<std::shared_ptr<JointPart>> part_;
};

} // namespace Engine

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

// Ties the body on its object to another one at a point, as a bone is tied to the next. It turns about the rest that
// the two have to each other when the joint is created. While one of them is kinematic it does nothing.
class BodyJoint : public Component {
public:
    Ref<Body> other;
    Vector3 anchor;                // on its object
    Vector3 axis = Vector3::Right; // on its object, along the bone
    float swing = 40;              // degrees that the axis may lean to any side
    float twist = 20;              // degrees that it may turn about the axis to either side

    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    friend class Simulation;

    Ref<Body> own_;
    Vector3 restPosition_; // of its object, seen from the other
    Quaternion restRotation_;
    Transient<std::shared_ptr<JointPart>> part_;
};

} // namespace Engine

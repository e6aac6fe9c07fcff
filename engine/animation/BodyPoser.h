// Inverse kinematics: makes a body aim, look, reach and stand, after its animation has moved it.
#pragma once

#include <array>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"

namespace Engine {

// The numbers are stored, so they must not change.
enum class LimbName { LeftFoot = 0, RightFoot = 1, LeftHand = 2, RightHand = 3 };

// Bones are child objects. All weights go from 0 (as animated) to 1. A target is an object, or a position in the world
// if there is no object.
class BodyPoser final : public Component {
public:
    struct Target {
        Ref<Object> object;
        Vector3 position;
        Quaternion rotation;
    };

    // Turns the bones, from the lowest up, until the z axis of `pointer` (such as a weapon) points at the target.
    struct Aim {
        Target target;
        float weight = 0;
        Ref<Object> pointer;
        std::vector<Ref<Object>> bones;
    };

    struct LookBone {
        Ref<Object> bone;
        Vector3 forward = Vector3::Forward; // in the bone's own space
    };
    struct Look {
        Target target;
        float weight = 0;
        float bodyWeight = 0.5f;
        float headWeight = 1;
        float eyesWeight = 1;
        float clampWeight = 0.5f;    // limits the angle: 0 looks in any direction, 1 only straight ahead
        std::vector<LookBone> spine; // from the lowest up
        LookBone head;
        std::vector<LookBone> eyes;
    };

    // An arm or a leg. It stays in the plane in which it is bent. A straight limb bends as elbows and knees do,
    // provided that it hangs along the y axis of `upper` and faces along its z axis.
    struct Limb {
        Target target;
        float positionWeight = 0;
        float rotationWeight = 0;
        Ref<Object> upper; // at the shoulder or the hip
        Ref<Object> lower; // at the elbow or the knee
        Ref<Object> end;   // the hand or the foot
    };

    Aim aim;
    Look look;
    std::array<Limb, 4> limbs;
    Limb& limb(LimbName name) { return limbs[static_cast<size_t>(name)]; }

    // Raised once a frame, when the bones are where they will be drawn.
    Event<> posed;

    void Enabled() override;
    void Disabled() override;

private:
    // A bone's rotation by the animation, and after the last pass.
    struct TurnedBone {
        Ref<Object> bone;
        Quaternion animated;
        Quaternion turned;
    };

    static void RunStage();
    void PoseBody();
    void AimAtTarget();
    void LookAtTarget();
    void Reach(Limb& limb, const Vector3& hinge);
    void TurnToSee(const LookBone& bone, float share);
    void Turn(Object& bone, const Quaternion& rotation);
    void Forget(); // undoes the last pass

    Transient<std::vector<TurnedBone>> turned_;
};

} // namespace Engine

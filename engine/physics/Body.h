// A component that makes its object move by the laws of physics.
#pragma once

#include <memory>
#include <optional>

#include "engine/base/Transient.h"
#include "engine/math/Quaternion.h"
#include "engine/objects/Component.h"
#include "engine/objects/Place.h"

namespace Engine {

class Simulation;
struct BodyPart;

// Force and Acceleration act for the length of one physics step, Impulse and VelocityChange in full at once.
// Acceleration and VelocityChange ignore the mass.
enum class ForceMode : uint8_t { Force, Acceleration, Impulse, VelocityChange };

// How a body is stopped that is fast enough to pass through a thing within one physics step. Discrete: it stops when
// its middle reaches the thing, so it may sink in halfway; all others: as soon as it touches. With all but Discrete,
// triggers also notice what they have flown past within the step.
enum class Detection : uint8_t { Discrete, Continuous, ContinuousDynamic, Speculative };

// Directions in which a body can't move or turn, as a set of bits.
enum class Freeze : uint8_t {
    Nothing = 0,
    MoveX = 1,
    MoveY = 2,
    MoveZ = 4,
    Moves = 7,
    TurnX = 8,
    TurnY = 16,
    TurnZ = 32,
    Turns = 56,
    All = 63
};
constexpr Freeze operator|(Freeze a, Freeze b) {
    return static_cast<Freeze>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(Freeze all, Freeze one) { return (static_cast<int>(all) & static_cast<int>(one)) != 0; }

// A body moves as one with the colliders on its object, and with those further down that have no body of their own.
class Body : public Component, private PlaceWatcher {
public:
    // A kinematic body goes where its object is put and pushes others away; no force moves it.
    bool kinematic() const { return kinematic_; }
    void setKinematic(bool on);
    bool gravity() const { return gravity_; }
    void setGravity(bool on);
    float mass() const { return mass_; }
    void setMass(float kilograms);
    float drag() const { return drag_; } // how fast it loses speed: 0.1 is about a tenth in a second
    void setDrag(float drag);
    float angularDrag() const { return angularDrag_; }
    void setAngularDrag(float drag);
    Freeze frozen() const { return frozen_; }
    void setFrozen(Freeze frozen);
    Detection detection() const { return detection_; }
    void setDetection(Detection detection);
    Vector3 massCenter() const; // in the object's space; the middle of the colliders unless it was set
    void setMassCenter(const Vector3& center);

    const Vector3& velocity() const { return velocity_; }
    void setVelocity(const Vector3& velocity);
    const Vector3& angularVelocity() const { return angularVelocity_; } // radians a second, about each axis
    void setAngularVelocity(const Vector3& velocity);

    void AddForce(const Vector3& force, ForceMode mode = ForceMode::Force);
    void AddLocalForce(const Vector3& force, ForceMode mode = ForceMode::Force); // along the object's own axes
    void AddForceAt(const Vector3& force, const Vector3& point, ForceMode mode = ForceMode::Force);
    void AddTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);
    void AddLocalTorque(const Vector3& torque, ForceMode mode = ForceMode::Force);
    // Pushes away from the centre, more weakly towards the radius (0: equally strong everywhere). `lift` lowers the
    // centre, so that the push goes more upwards.
    void AddExplosionForce(float force, const Vector3& center, float radius, float lift = 0,
                           ForceMode mode = ForceMode::Force);

    // Puts the object there in the next physics step.
    void MoveTo(const Vector3& position);
    void TurnTo(const Quaternion& rotation);

    void Enabled() override;
    void Disabled() override;

private:
    friend class Simulation;

    // Changes that wait for the next physics step.
    struct Pending {
        std::optional<Vector3> position;
        std::optional<Quaternion> rotation;
        Vector3 turn; // angular impulse
    };

    void PlaceMoved() override;
    void Rebuild();
    void Wake();

    bool kinematic_ = false;
    bool gravity_ = true;
    Freeze frozen_ = Freeze::Nothing;
    Detection detection_ = Detection::Discrete;
    float mass_ = 1;
    float drag_ = 0;
    float angularDrag_ = 0.05f;
    std::optional<Vector3> massCenter_;
    Vector3 velocity_;
    Vector3 angularVelocity_;
    Transient<Pending> pending_;
    Transient<std::shared_ptr<BodyPart>> part_;
};

} // namespace Engine

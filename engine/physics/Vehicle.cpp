/*
 * Runs a body on wheels by means of Bullet's raycast vehicle. Step copies the wheels' settings
 * into Bullet, has it feel for the ground with rays and push the body, then writes back how far
 * each wheel was raised and has rolled. The wheel at index i of wheels_ is Bullet's wheel i, so
 * both lists must keep the same order and length.
 */
#include "engine/physics/Vehicle.h"

#include <btBulletDynamicsCommon.h>

#include "engine/objects/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/BulletWorld.h"
#include "engine/physics/Meeting.h"
#include "engine/physics/RayHit.h"
#include "engine/physics/Wheel.h"

namespace Engine {

namespace {

constexpr float Stiffness = 25; // four wheels sink about 10 cm

btVector3 Convert(const Vector3& vector) { return {vector.x, vector.y, vector.z}; }
Vector3 Convert(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }

// Finds the ground under a wheel.
struct Feeler : btVehicleRaycaster {
    Feeler(const BulletWorld& world, const BodyPart& body) : world(world), body(body) {}

    void* castRay(const btVector3& from, const btVector3& to, btVehicleRaycasterResult& result) override {
        const Vector3 way = Convert(to - from);
        RayHit hit;
        hit.distance = way.length();
        // The question takes one of the body's solids, so a body without solids finds no ground.
        if (body.solids.empty()) return nullptr;
        const Question question{{}, false, body.solids.front()};
        if (!world.CastRay(Convert(from), way.normalized(), question, hit)) return nullptr;
        result.m_hitPointInWorld = Convert(hit.point);
        result.m_hitNormalInWorld = Convert(hit.normal);
        // Bullet wants a share of the ray: a hit after 0.4 m of a 0.8 m ray gives 0.5.
        result.m_distFraction = hit.distance / way.length();
        return this; // any pointer but null means ground
    }

    const BulletWorld& world;
    const BodyPart& body;
};

btRaycastVehicle::btVehicleTuning TuningFor(const Body& body) {
    btRaycastVehicle::btVehicleTuning tuning;
    tuning.m_suspensionStiffness = Stiffness;
    // Damping is given as a share of the critical value, 2 * sqrt(stiffness). For 25 that is 10,
    // so compression gets 3 and the rebound 5.
    tuning.m_suspensionCompression = 0.3f * 2 * std::sqrt(Stiffness);
    tuning.m_suspensionDamping = 0.5f * 2 * std::sqrt(Stiffness);
    tuning.m_maxSuspensionForce = body.mass() * 100;
    tuning.m_frictionSlip = 2;
    return tuning;
}

} // namespace

struct Vehicle::Inner {
    Inner(const BulletWorld& world, const BodyPart& body)
        : feeler(world, body),
          tuning(TuningFor(body.body)),
          vehicle(tuning, static_cast<btRigidBody*>(body.object.get()), &feeler) {
        // The axes for right, up and forward: x, y and z.
        vehicle.setCoordinateSystem(0, 1, 2);
    }

    // The vehicle is built from the tuning and keeps a pointer to the feeler, so both must be
    // declared before it.
    Feeler feeler;
    btRaycastVehicle::btVehicleTuning tuning;
    btRaycastVehicle vehicle;
};

Vehicle::Vehicle(const BulletWorld& world, const BodyPart& body, std::vector<Wheel*> wheels)
    : inner_(std::make_unique<Inner>(world, body)), body_(body), wheels_(std::move(wheels)) {
    for (const Wheel* wheel : wheels_) {
        // Step overwrites the zero position, the travel and the radius. The directions stay: in
        // the body's space the suspension points down and the axle along -x.
        inner_->vehicle.addWheel({0, 0, 0}, {0, -1, 0}, {-1, 0, 0}, wheel->travel, wheel->radius, inner_->tuning, true);
    }
}

Vehicle::~Vehicle() = default;

bool Vehicle::Has(const Wheel& wheel) const {
    return std::find(wheels_.begin(), wheels_.end(), &wheel) != wheels_.end();
}

void Vehicle::Step(float seconds) {
    const Pose toBody = body_.pose.Inverse();
    for (size_t i = 0; i < wheels_.size(); ++i) {
        const Wheel& wheel = *wheels_[i];
        btWheelInfo& info = inner_->vehicle.getWheelInfo(static_cast<int>(i));
        // Torque is divided by the radius below, so it must not be 0.
        const float radius = Math::Max(wheel.radius, 0.01f);
        // The suspension starts one travel above the wheel's free place, so at full length it ends
        // exactly at that place.
        info.m_chassisConnectionPointCS =
            Convert(toBody * (wheel.place().position() + wheel.place().up() * wheel.travel));
        info.m_suspensionRestLength1 = wheel.travel;
        info.m_maxSuspensionTravelCm = wheel.travel * 100;
        info.m_wheelsRadius = radius;
        info.m_steering = wheel.steerAngle * Math::RadiansPerDegree;
        // Torque over radius is force: 200 Nm on a wheel of 0.5 m push with 400 N.
        info.m_engineForce = wheel.motorTorque / radius;
        // Bullet takes the brake as an impulse for one step, hence the factor of time.
        info.m_brake = wheel.brakeTorque / radius * seconds;
        // A sleeping body would leave at the check below and could never drive off, so a motor
        // wakes it.
        if (wheel.motorTorque != 0) body_.object->activate();
    }
    if (!body_.object->isActive()) return;
    inner_->vehicle.updateVehicle(seconds);
    for (size_t i = 0; i < wheels_.size(); ++i) {
        const btWheelInfo& info = inner_->vehicle.getWheelInfo(static_cast<int>(i));
        // With a travel of 0.3 and a suspension pressed to 0.2, the wheel is raised by 0.1.
        wheels_[i]->raised_ = wheels_[i]->travel - info.m_raycastInfo.m_suspensionLength;
        wheels_[i]->rolled_ = std::fmod(info.m_rotation * Math::DegreesPerRadian, 360.0f);
    }
}

} // namespace Engine

// A moving body on wheels.
#pragma once

#include <memory>
#include <vector>

namespace Engine {

class BulletWorld;
class Wheel;
struct BodyPart;

class Vehicle {
public:
    Vehicle(const BulletWorld& world, const BodyPart& body, std::vector<Wheel*> wheels);
    ~Vehicle();

    bool Has(const Wheel& wheel) const;

    // Applies the wheels' forces to the body in a physics step, and moves the wheels with the ground.
    void Step(float seconds);

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
    const BodyPart& body_;
    std::vector<Wheel*> wheels_;
};

} // namespace Engine

/*
 * Puts a truck on a stage whose tyres can be shot flat with clicks. The wheels of the model each
 * get a collider and a PuncturableWheel, and all of them point to one chassis on the model. A
 * single hidden puff serves them all as the prefab for a puncture, so chassis and puff must exist
 * before the wheels are set up.
 */
#include "content/models/Model.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/Machines.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/presentation/modules/vehicles/PuncturableWheel.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules::Vehicles;
using Olvex::Game::UnitNames;

namespace Olvex::Content {

namespace {

constexpr UnitNames Truck = UnitNames::ExplosiveKatyusha;

Object& MakePuff() {
    Object& puff = Object::Make("Puff");
    // Switched off before its parts are added, as it's a pattern and not a puff in the scene. Its
    // life is as long as the smoke.
    puff.setActive(false);
    puff.Add<CacheLifeTime>().lifeTime = Effects::Duration(Effect::LaunchSmoke);
    Effects::Add(puff, Effect::LaunchSmoke, 0.6f);
    return puff;
}

void MakeWheel(Object& wheel, PuncturableChassis& chassis, Object& puff) {
    const Vector3 at = wheel.place().localPosition();
    wheel.Add<SphereCollider>().setRadius(Machines::WheelRadiusOf(Truck));
    wheel.Add<EventManager>();
    auto& tyre = wheel.Add<PuncturableWheel>();
    tyre.chassis = &chassis;
    tyre.punctureHitType = HitType::Bullet;
    tyre.puncturePrefab = &puff;
    // The side of the wheel decides the direction: right at x > 0, else left. A wheel with both x
    // and z above 0 also gets the rotation 1.2, 0, -2 below.
    tyre.puncturePrefabDirection = at.x > 0 ? Vector3::Right : Vector3::Left;
    tyre.punctureHeight = 0.12f;
    tyre.punctureRotation = {at.z > 0 ? 1.2f : -1.2f, 0, at.x > 0 ? -2.0f : 2.0f}; // tilts the truck to this tyre
}

// A collider between the wheels, so that a shot from one side can't hit the wheels on the other.
void AddBody(Object& model) {
    const Box bounds = Machines::BoundsOf(Truck);
    auto& body = model.MakeChild("Body").Add<BoxCollider>();
    body.setCenter(bounds.center);
    // At 0.6 of the width, a fifth remains free on each side for the wheels.
    body.setSize(Vector3::Scale(bounds.size(), {0.6f, 1, 1}));
}

class NewTruck : public Component {
public:
    void FrameStep() override {
        if (Input::WentDown(KeyCode::Space)) Scenes::Load("Showroom");
    }
};

} // namespace

void BuildTruck() {
    Object& eye = MakeStage({6.4f, 2.6f, -5.6f}, {0, 1.1f, 0.2f}, 46).object();
    eye.Add<ClickShots>();
    eye.Add<NewTruck>();
    MakeCaption("A truck whose tyres can be shot flat",
                "Two clicks on a tyre let its air out. The space bar brings a new truck.");

    Object& truck = Object::Make("Truck");
    truck.place().setEulerAngles({0, 20, 0});
    Object& model = Machines::Add(truck, Truck);
    auto& chassis = model.Add<PuncturableChassis>();
    chassis.punctureSmoothing.smoothTime = 0.4f;
    AddBody(model);
    Object& puff = MakePuff();
    for (Object* wheel : Machines::PartsOf(model, "Wheel")) MakeWheel(*wheel, chassis, puff);
}

} // namespace Olvex::Content

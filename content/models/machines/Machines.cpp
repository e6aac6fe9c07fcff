/*
 * Finds a machine in one table by its unit id and hands out what its rig function builds: a model
 * in the scene, a wreck, the mesh of one part or its measures. Those requests go through RiggedOf,
 * which passes the row's function to Rig::Shared, while Has and Ids read the table alone. Wreck
 * meshes are kept between calls, one for each id. A new machine needs a row here and its function
 * in Fittings.h.
 */
#include "content/models/machines/Machines.h"

#include "content/models/Rows.h"
#include "content/models/machines/Fittings.h"
#include "content/models/machines/Wreck.h"

using namespace Engine;

namespace Olvex::Content::Machines {

using Game::UnitNames;

namespace {

struct Machine {
    UnitNames id;
    void (*rig)(Rig&);
    Vector3 tilt; // how its wreck is turned
};

// clang-format off
constexpr Machine Rows[] = {
    {UnitNames::ShooterHelicopter,  RigAttackHelicopter,    {-4, 0, 24}},
    {UnitNames::ShooterPredator,    RigArmouredCar,         {3, 0, -6}},
    {UnitNames::ShooterRobot,       RigRobot,               {14, 0, 16}},
    {UnitNames::DefenderDrone,      RigDrone,               {10, 0, 18}},
    {UnitNames::DefenderAutoTirbar, RigGunCar,              {4, 0, 10}},
    {UnitNames::DefenderHelicopter, RigTransportHelicopter, {4, 0, 18}},
    {UnitNames::DefenderToyota,     RigPickup,              {4, 0, 6}},
    {UnitNames::ExplosiveKatyusha,  RigRocketTruck,         {3, 0, -6}},
    {UnitNames::ExplosiveTank,      RigTank,                {2, 0, 3}},
    {UnitNames::RusherWheely,       RigWheely,              {0, 0, 12}},
    {UnitNames::Turret,             RigTurret,              {10, 0, 20}},
    {UnitNames::HeavyDrone,         RigHeavyDrone,          {6, 0, -16}},
    {UnitNames::HeavyTurret,        RigHeavyTurret,         {8, 0, -14}},
    {UnitNames::MrBigRocket,        RigMissileCarrier,      {-2, 0, 5}},
    {UnitNames::RocketTurret,       RigRocketTurret,        {-8, 0, 18}},
};
// clang-format on

const Rigged& RiggedOf(UnitNames id) { return Rig::Shared(NeedRow(Rows, id, "machine").rig); }

} // namespace

bool Has(UnitNames id) { return FindRow(Rows, id); }

std::vector<UnitNames> Ids() { return IdsOf(Rows); }

Object& Add(Object& parent, UnitNames id) { return RiggedOf(id).Make(parent); }

Object& AddWreck(Object& parent, UnitNames id) {
    static std::map<UnitNames, Ref<Mesh>> made;
    Ref<Mesh>& mesh = made[id];
    // `mesh` refers to the map's own entry, so this assignment fills the cache. Later wrecks of
    // the same id share that mesh, and a changed tilt has no effect on one already made.
    if (!mesh) mesh = MakeWreck(RiggedOf(id), NeedRow(Rows, id, "machine").tilt);
    return Show(parent.MakeChild("Wreck"), mesh, Finish::Solid, Renderer::Shadow::Moving).object();
}

// The first part has the plain name and later ones a number from 2: with one part found, size() +
// 1 asks for "Muzzle2". The search ends at the first name that is missing, so a gap hides whatever
// follows. Empty if there is no such part.
std::vector<Object*> PartsOf(const Object& model, const std::string& name) {
    std::vector<Object*> parts;
    for (Object* part = model.FindNamed(name); part; part = model.FindNamed(name + std::to_string(parts.size() + 1))) {
        parts.push_back(part);
    }
    return parts;
}

// Null if the machine has no part of that name, so check before use.
Ref<Mesh> MeshOf(UnitNames id, const std::string& part) {
    const std::vector<Rigged::Part>& parts = RiggedOf(id).parts;
    const auto found = std::ranges::find(parts, part, &Rigged::Part::name);
    return found != parts.end() ? found->mesh : nullptr;
}

Box BoundsOf(UnitNames id) { return RiggedOf(id).bounds; }
float WheelRadiusOf(UnitNames id) { return RiggedOf(id).wheelRadius; }

} // namespace Olvex::Content::Machines

/*
 * Gives the map its ground and obstacles, using boxes measured from the scenery's props.
 * BuildField makes two separate objects: one carries the NavigationSurface and whatever touches
 * the walkers' floor, the other holds the rest. AddSolid and AddFuelBarrel put single props under
 * a parent that the caller chooses. Static colliders go through MakeSolid, which ties the layer to
 * the surface that a hit shows, while the barrel takes only a box and gets its effects from its
 * health and its explosive parts.
 */
#include "content/battle/maps/Terrain.h"

#include "content/arsenal/Blasts.h"
#include "content/arsenal/Layers.h"
#include "content/arsenal/Surface.h"
#include "content/models/machines/BattleProps.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/BoxCollider.h"
#include "framework/core/battle/HealthRegenerator.h"
#include "framework/gameplay/explosions/ExplosiveObject.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/props/Props.h"

namespace Olvex::Content {

using namespace Engine;
using Arsenal::Stock;
using Game::BattleScene;

namespace {

// Walkers only use the field's floor, which reaches to the ends of the alleys. The outer one catches what flies
// further.
constexpr Box FieldFloor = Box::FromCorners({-19, -1, -32}, {19, 0, 32});
// Its top is 2 cm lower than the field's floor. Where the two overlap, whatever falls therefore
// meets the field's floor first.
constexpr Box OuterFloor = Box::FromCorners({-100, -1, -100}, {100, -0.02f, 100});

constexpr float BarrelHealth = 100;
constexpr float BarrelDamage = 300; // kills a rifleman of any rank
constexpr float BarrelBurnTime = 3; // seconds from half its health, when it begins to burn, to the explosion

void AddBox(Object& object, const Box& box) {
    auto& collider = object.Add<BoxCollider>();
    collider.setCenter(box.center);
    collider.setSize(box.size());
}

// The layer also decides the surface: Ground gives the hit effect of ground, and any other layer
// that of stone.
void MakeSolid(Object& object, const Box& box, int layer) {
    object.setLayer(layer);
    AddBox(object, box);
    Arsenal::AddSurface(object, layer == Layer::Ground ? Stock::HitGround : Stock::HitStone);
}

// A slab whose top is the slope of the ramp.
void AddSlope(Object& ramp, const Box& box) {
    // The ramp climbs along z, from the lower edge of its box to the upper one. A box 3 m high and
    // 4 m long gets a slab 5 m long, the diagonal of its side.
    const Vector3 size = box.size();
    const Vector3 rise(0, size.y, size.z);
    Object& slope = ramp.MakeChild("Slope");
    slope.place().setLocalPosition(box.center);
    slope.place().setLocalRotation(Quaternion::LookRotation(rise));
    constexpr float Thickness = 0.6f;
    // The slab's centre is half its thickness below the origin, so that its upper face, not its
    // middle, runs through the centre of the box.
    MakeSolid(slope, {{0, -Thickness / 2, 0}, {size.x, Thickness, rise.length()}}, Layer::Ground);
}

// Two boxes overlap if their centres are closer than half the sum of their sizes, on x as well as
// on z. The floor is centred on the origin, so the prop's centre is already the distance. A prop 2
// m wide beside the 38 m wide floor counts up to x = 20. One that only touches the edge doesn't.
bool StandsOnField(const Box& footprint) {
    const Vector3 reach = (footprint.size() + FieldFloor.size()) / 2;
    return std::abs(footprint.center.x) < reach.x && std::abs(footprint.center.z) < reach.z;
}

} // namespace

Object& BuildField(BattleScene map) {
    Object& field = Object::Make("Field");
    field.Add<NavigationSurface>();
    MakeSolid(field.MakeChild("Floor"), FieldFloor, Layer::Ground);
    // Not a child of the field, so that neither this floor nor the solids on it become part of the
    // navigation mesh. Callers only get the field back.
    Object& outskirts = Object::Make("Outskirts");
    MakeSolid(outskirts.MakeChild("Floor"), OuterFloor, Layer::Ground);

    for (const PlacedProp& prop : Scenery::SolidsOf(map)) {
        // A prop that reaches over the edge of the floor belongs to the field as a whole, so that
        // walkers go around it.
        Object& parent = StandsOnField(Scenery::FootprintOf(map, prop)) ? field : outskirts;
        Object& solid = parent.MakeChild(std::string(prop.name));
        solid.place().Set(prop.position, Quaternion::Euler(0, prop.heading, 0));
        // BoxOf knows the prop only by its name, so the box has the unscaled size and the object's
        // scale must do the rest.
        solid.place().setLocalScale(Vector3::One * prop.scale);
        MakeSolid(solid, Scenery::BoxOf(map, prop.name), Layer::Collision);
    }
    return field;
}

void AddSolid(Object& parent, BattleScene map, const PlacedProp& prop) {
    Object& object = Scenery::Add(parent, map, prop);
    const Box box = Scenery::BoxOf(map, prop.name);
    // Returns before the box is added, since a full box would turn the ramp into a wall.
    if (prop.name == Props::Ramp) return AddSlope(object, box);
    MakeSolid(object, box, prop.name == Props::Terrace ? Layer::Ground : Layer::Collision);
}

void AddFuelBarrel(Object& parent, const Vector3& position) {
    const Box bounds = BattleProps::BoundsOf(BattleProp::FuelBarrel);
    Object& barrel = parent.MakeChild("FuelBarrel");
    barrel.place().setLocalPosition(position);
    BattleProps::Add(barrel, BattleProp::FuelBarrel);
    AddBox(barrel, bounds);
    Object& middle = barrel.MakeChild("Middle");
    middle.place().setLocalPosition(bounds.center);
    Object& lid = barrel.MakeChild("Lid");
    // On the barrel's own axis, at the top of the model. The fire burns here, while the middle is
    // the point to aim at.
    lid.place().setLocalPosition(Vector3::Up * bounds.max().y);

    barrel.Add<Framework::EventManager>();
    auto& health = barrel.Add<Game::ExplosiveHealth>();
    health.maxHealth = health.initialHealth = BarrelHealth;
    health.hitParticles = {&Arsenal::TemplateOf(Stock::HitMetal)};
    barrel.Add<Framework::HealthRegenerator>();
    Arsenal::AddBlastParams(barrel, BarrelDamage).raycast = false; // also hurts people behind walls, to drive them out
    Arsenal::AddDebris(barrel);

    auto& explosive = barrel.Add<Framework::Dynamics::ExplosiveObject>();
    explosive.expPrefab = &Arsenal::TemplateOf(Stock::LargeBlast);
    explosive.firePrefab = &Arsenal::TemplateOf(Stock::Fire);
    explosive.firePositions = {&lid};
    explosive.fireHealthThreshold = BarrelHealth / 2;
    // The fire has to use up the second half of the health in the burn time: 50 points in 3
    // seconds, about 16.7 per second.
    explosive.fireDamageSpeed = BarrelHealth / 2 / BarrelBurnTime;
    barrel.Add<Game::ExplosiveActor>().targets = {{.target = &middle}};
}

} // namespace Olvex::Content

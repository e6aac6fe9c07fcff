/*
 * Registers the builders of the units that rush at the enemy. For a soldier, Register lets
 * SoldierUnit make the figure with its controller, and then the Equip overload for that
 * controller's class adds the special gear, such as a shield, a parachute or a second revolver.
 * The wheely is a machine, so BuildWheely puts it together from a MachineUnit and adds its loads,
 * warhead and alarm. The small components in between act later, during the battle: they tip the
 * dropped shield, fold the parachute, raise dust and set off the blast.
 */
#include "content/battle/units/Rushers.h"

#include "content/Templates.h"
#include "content/arsenal/Blasts.h"
#include "content/arsenal/Noise.h"
#include "content/battle/soldiers/WalkerStates.h"
#include "content/battle/units/MachineUnit.h"
#include "content/battle/units/SoldierUnit.h"
#include "content/battle/units/UnitRows.h"
#include "content/battle/weapons/UnitWeapons.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/BattleProps.h"
#include "content/models/machines/Machines.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/time/Time.h"
#include "framework/gameplay/explosions/Explosive.h"
#include "framework/io/SaveUtil.h"
#include "framework/ui/Hierarchy.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/machines/TankController.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/props/Props.h"
#include "game/battle/ai/rushers/RusherDoubleRevolver.h"
#include "game/battle/ai/rushers/RusherFlamer.h"
#include "game/battle/ai/rushers/RusherParatrooper.h"
#include "game/battle/ai/rushers/RusherShield.h"
#include "game/battle/ai/rushers/RusherShotgun.h"
#include "game/battle/ai/rushers/RusherSucide.h"
#include "game/battle/ai/rushers/RusherWheely.h"
#include "game/presentation/bodies/DestroyBody.h"
#include "game/presentation/bodies/Leftovers.h"
#include "game/presentation/bodies/Wrecks.h"
#include "game/presentation/sounds/MachineSounds.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Arsenal::Stock;
using Framework::Dynamics::Explosion;
using Game::UnitNames;

// Chosen for a kind that has no closer overload, through the conversion to its base class.
void Equip(Game::HoppingRusher&) {} // needs nothing but figure and weapon

// ---- The gunslinger ----

void AddRevolverShots(Motion motion, Clip& clip) {
    constexpr int Left = 0, Right = 1;
    if (motion != Motion::Kick) return;
    // The shots are tied to moments of the Kick clip, first the right hand and then the left.
    // Other motions pass through unchanged.
    clip.Call(Moments::RevolverShots[0], &Game::RusherDoubleRevolver::Shoot, Right);
    clip.Call(Moments::RevolverShots[1], &Game::RusherDoubleRevolver::Shoot, Left);
}

void Equip(Game::RusherDoubleRevolver& gunslinger) {
    Object& figure = gunslinger.object();
    const Skeleton skeleton(figure);
    // Both revolvers are built straight onto the bones of the hands below, so there is no single
    // weapon to name here.
    gunslinger.weaponPrefab = nullptr;
    gunslinger.leftWeapon = &UnitWeapons::BuildInto(skeleton[Bone::LeftProp], UnitWeapon::Revolver);
    gunslinger.rightWeapon = &UnitWeapons::BuildInto(skeleton[Bone::Hold], UnitWeapon::Revolver);
    figure.Need<Animator>().setController(MakeWalkerStates(Stance::Revolvers, AddRevolverShots));
}

// ---- The flame trooper ----

void Equip(Game::RusherFlamer& flamer) {
    Object& figure = flamer.object();
    Arsenal::AddBlastParams(figure, flamer.explosionDamage.min);
    flamer.explosionPrefab = &Arsenal::TemplateOf(Stock::LargeBlast);
    flamer.explosionPos = &ChildAt(figure, "Tanks", {0, 1.1f, -0.2f});
}

// ---- The shield trooper ----

// Tips the dropped shield over, since it would remain standing on its edge.
class Topple : public Component {
public:
    // Lets a shield that is enabled again be pushed once more.
    void Enabled() override { isPushed_ = false; }
    void PhysicsStep() override {
        constexpr float Spin = 3;
        auto& body = object().Need<Body>();
        // The order of the conditions matters. While the shield is carried its body is kinematic,
        // so the exchange isn't reached and the flag stays false. The first step after the release
        // sets the flag and gives the push, and later steps find it set and leave the body to
        // physics.
        if (!body.kinematic() && !std::exchange(isPushed_, true)) body.setAngularVelocity(place().right() * Spin);
    }

private:
    bool isPushed_ = false;
};

Object& AddShield(Object& hand) {
    const WeaponModel& model = WeaponModel::Of(UnitWeapon::Shield);
    Object& shield = hand.MakeChild("Shield");
    shield.setLayer(Game::Layer::PlayerBodyExplosion);
    model.Make(shield);

    shield.Add<Framework::EventManager>();
    auto& body = shield.Add<Body>();
    // While it is carried the shield has to follow the hand and not gravity. Topple waits for the
    // end of this state.
    body.setKinematic(true);
    body.setMass(8);
    auto& plate = shield.Add<BoxCollider>();
    plate.setCenter(model.body->bounds().center);
    plate.setSize(model.body->bounds().size());

    shield.Add<Framework::Health>().hitParticles = {&Arsenal::TemplateOf(Stock::HitMetal)};
    shield.Add<Game::DummyActor>();
    shield.Add<Topple>();
    auto& remains = shield.Add<Game::DestroyBody>();
    remains.delay = 3; // as long as the trooper's own body stays
    remains.moveToGround = true;
    return shield;
}

void Equip(Game::RusherShield& trooper) {
    trooper.shield = &AddShield(Skeleton(trooper.object())[Bone::LeftProp]);
    trooper.shooterController = WalkerStatesOf(Stance::Rifle);
}

// ---- The paratrooper ----

// Restarts the effects of its object, where its parent is at that moment.
class Puff : public Component {
public:
    void Play() {
        // Switching off first makes the effects start afresh even if the last puff is still
        // active.
        object().setActive(false);
        object().setActive(true);
    }
    void Disabled() override { object().setActive(false); } // otherwise it would play when its parent is reused
};

constexpr float FoldingTime = 1.5f; // seconds

// Folds the parachute once it is released. It can't fade out, since its material has no transparency.
class Canopy : public Component {
public:
    void FrameStep() override {
        // The parent is the parachute object, and its parent is whatever carries it. As long as
        // there is one, the canopy stays open.
        if (object().parent()->parent()) return;
        // The limit keeps the scale above zero. Halfway, at 0.5, width and height are both 0.75;
        // at 0.98 the width is down to about 0.04 and the height to 0.51.
        folded_ = std::min(folded_ + Time::frameTime() / FoldingTime, 0.98f);
        const float width = 1 - folded_ * folded_;
        place().setLocalScale({width, 1 - folded_ / 2, width});
    }

private:
    float folded_ = 0;
};

void BuildParachute() {
    Object& object = Object::Make("Parachute");
    auto& parachute = object.Add<Game::Parachute>();
    parachute.child = &BattleProps::Add(object, BattleProp::Parachute);
    parachute.child->Add<Canopy>();
    // This makes -50 a second, and so -75 over the 1.5 seconds of folding.
    parachute.rotateSpeed = -75 / FoldingTime; // tilts backwards until it is folded
    Arsenal::AddNoise(object, "Flight/Parachute");
}

void Equip(Game::RusherParatrooper& trooper) {
    Object& figure = trooper.object();
    trooper.parachutePrefab = &Templates::at("Parachute");
    trooper.parachutePosition = &ChildAt(figure, "Harness", {0, 1.42f, -0.02f});

    Object& dust = Effects::Add(figure, Effect::Dust, 0.6f);
    // It has to wait for the landing; left active, it would play as soon as the trooper appears.
    dust.setActive(false);
    Arsenal::AddNoise(dust, "Step/Land");
    trooper.landed.Wire(&dust.Add<Puff>(), &Puff::Play);
}

// ---- The wheely ----

// The blast always counts as one of the unit's own side, whoever shot the unit.
class Warhead : public Framework::Dynamics::Explosive {
public:
    // Source, tag and user data are taken from this unit's own actor and object, so whoever caused
    // the explosion doesn't enter into it. The parameters are those that BuildWheely adds to the
    // same object.
    void SpawnExplosionPrefab(const Place& position) override {
        const auto& unit = object().Need<Game::UnitActor>();
        Explosion::SetOff(*expPrefab, position.position(), {},
                          {.hitter = &object(),
                           .source = unit.GetHitSource(),
                           .tag = object().tag(),
                           .params = Find<Framework::Dynamics::ExplosionParams>(),
                           .userData = unit.entity()});
    }
};

void AddLoad(Object& load) {
    Framework::Hierarchy built;
    // The load is recorded before WheelyExplosiveStuff is added, so the saved text describes the
    // load without that component.
    built.Copy(load, true);
    auto& stuff = load.Add<Game::WheelyExplosiveStuff>();
    stuff.root = &load;
    stuff.hData = Framework::IO::SaveUtil::SaveToXmlContent(built);
}

void AddAlarm(Object& root) {
    auto& alarm = root.Add<Game::WheelyAlarmSound>();
    alarm.source = &Arsenal::AddSource(root.MakeChild("Alarm"));
    alarm.clips = Sounds::TakesOf("Machine/Beep");
    alarm.distance = {2, 20};
    alarm.soundInterval = {0.12f, 0.8f};
}

void BuildWheely(Object& root) {
    const MachineUnit wheely(root, UnitNames::RusherWheely);
    // At 4.5 m and 520 degrees a second the wheely turns in a circle of about half a metre radius.
    // Raising the speed alone widens that circle. This call must also come before the Need calls
    // below, which expect the parts of a driving machine on the root.
    wheely.Drive(4.5f, 520).breakFactor = 14;
    // The wheely must turn very sharply. It drives close to the corners of walls and slows down there: with a wider
    // turn it would circle for ever.
    auto& driver = root.Need<Game::VehicleLocomotion>();
    driver.lookAhead = 1;
    driver.rotateDistance = 0.45f;
    driver.maxPlaneDistance = 0.7f;
    driver.minTorque = 0.3f;
    driver.stopDistance = 1.4f; // near enough to explode
    for (Object* load : Machines::PartsOf(wheely.model, "Load")) AddLoad(*load);
    Effects::Add(root, Effect::WheelDust, 0.6f).place().setLocalPosition({0, 0.1f, -0.6f});

    Arsenal::AddBlastParams(root, 0);
    auto& warhead = root.Add<Warhead>();
    warhead.expPrefab = &Arsenal::TemplateOf(Stock::LargeBlast);
    warhead.expPositions = {&ChildAt(root, "Warhead", {0, 0.7f, 0.4f})};
    warhead.destroyDelay = -1;                                 // VehicleDestroyBody destroys the object
    root.Need<Game::VehicleDestroyBody>().explosion = nullptr; // the warhead has already exploded
    wheely.Add<Game::RusherWheely>();
    AddAlarm(root);
}

// The compiler picks the Equip overload by the class of the controller, so a veteran or invader
// gets the gear of its nearest base class that has one. A new overload must stand above this
// template. Further down it wouldn't be found from here, and the kind would silently get the gear
// of a more general class.
template <class Kind>
void Register(UnitNames id) {
    RegisterUnit(id, [id](Object& figure) { Equip(SoldierUnit::Make<Kind>(figure, id)); });
}

} // namespace

void RegisterRushers() {
    Register<Game::RusherShotgun>(UnitNames::RusherShotgun);
    Register<Game::RusherParatrooper>(UnitNames::RusherParatrooper);
    Register<Game::RusherShield>(UnitNames::RusherShield);
    Register<Game::RusherDoubleRevolver>(UnitNames::RusherDoubleRevolver);
    Register<Game::RusherFlamer>(UnitNames::RusherFlamer);
    RegisterUnit(UnitNames::RusherWheely, BuildWheely);

    Register<Game::VeteranParatrooper>(UnitNames::VeteranParatrooper);
    Register<Game::VeteranSWAT>(UnitNames::VeteranSWAT);
    Register<Game::VeteranFlamable>(UnitNames::VeteranFlamable);

    Register<Game::InvaderRusherShotgun>(UnitNames::ISISRusherShotgun);
    Register<Game::InvaderRusherSuicide>(UnitNames::ISISRusherSuicide);

    // Equip looks the parachute up by this name when it fits out a paratrooper, so the two strings
    // must agree.
    Templates::Register("Parachute", &BuildParachute);
}

} // namespace Olvex::Content

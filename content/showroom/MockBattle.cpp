/*
 * Stages an endless battle from fixed tables. Build makes the field and the camera, then turns
 * each Role into an actor: Enter places it, a puppet or machine gives it a body, and a Gunner or
 * Runner moves it. Gunners loop through aiming, a burst and a rest, and reuse a few sleeping shots
 * and effects instead of making new ones. The components get their goals and seeds after they are
 * added, so their Started methods must run later than that. Actors don't react to each other; what
 * looks like a fight comes from the chosen places and goals.
 */
#include "content/showroom/MockBattle.h"

#include "content/models/Model.h"
#include "content/models/effects/Effects.h"
#include "content/models/effects/Lines.h"
#include "content/models/figures/Puppet.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/Scenery.h"
#include "content/scenes/SceneParts.h"
#include "engine/objects/Routine.h"
#include "engine/time/Time.h"

using namespace Engine;
using Olvex::Game::BattleScene;
using Olvex::Game::UnitNames;

namespace Olvex::Content::MockBattle {

namespace {

// ---- The cast ----

enum class Act { Fire, Kneel, Run, Advance };

struct Role {
    UnitNames id;
    bool opponent;
    Act act;
    Vector3 position;
    Vector3 goal; // what the unit fires at, or the point where it turns back
};

constexpr bool Own = false, Foe = true;
// Both the commander and the camera are placed from this point, so moving it keeps the view over
// the shoulder.
constexpr Vector3 Commander{-3.3f, 0, -1.5f};

// clang-format off
constexpr Role Soldiers[] = {
    {UnitNames::ShooterSniperSoldier,   Own, Act::Kneel,   {-6.6f, 0, 2.6f},     {-4, 2.6f, 17}},
    {UnitNames::RusherShotgun,          Own, Act::Run,     {-8.4f, 0, -1},       {-7.6f, 0, 9}},
    {UnitNames::DefenderRifleSoldier,   Own, Act::Fire,    {-9.5f, 0, -5},       {-5.5f, 1, 10}},
    {UnitNames::ShooterLMGSoldier,      Own, Act::Fire,    {5.5f, 0, -5},        {4.5f, 1, 4}},
    {UnitNames::ExplosiveRpgSoldier,    Own, Act::Fire,    {10, 0, -1.5f},       {5, 1, 20}},
    {UnitNames::DefenderRifleSoldier,   Own, Act::Fire,    {-4.5f, 0, -5},       {-10.5f, 1, 4}},
    {UnitNames::RusherParatrooper,      Own, Act::Run,     {8, 0, -8},           {7.4f, 0, 2}},
    {UnitNames::DefenderRifleSoldier,   Foe, Act::Fire,    {4.2f, 0, 5},         {-3, 0.8f, -0.9f}},
    {UnitNames::ShooterLMGSoldier,      Foe, Act::Fire,    {-1.3f, 0, 11},       {-5, 0.8f, -0.3f}},
    {UnitNames::DefenderRifleSoldier,   Foe, Act::Fire,    {0.6f, 0, 11},        {-2.4f, 0.9f, -0.3f}},
    {UnitNames::DefenderShotgunSoldier, Foe, Act::Fire,    {-5.5f, 0, 11},       {-6.6f, 0, 1}},
    {UnitNames::ExplosiveRpgSoldier,    Foe, Act::Fire,    {4.5f, 0, 11},        {5.5f, 1, -4}},
    {UnitNames::ShooterSniperSoldier,   Foe, Act::Fire,    {-4, 1.4f, 17.4f},    {-4.5f, 1, -4}},
    {UnitNames::DefenderRifleSoldier,   Foe, Act::Fire,    {9.5f, 0, 5},         {10, 1, -0.3f}},
    {UnitNames::DefenderRifleSoldier,   Foe, Act::Fire,    {-10.5f, 0, 5},       {-9.5f, 1, -4}},
    {UnitNames::RusherShield,           Foe, Act::Advance, {2, 0, 10},           {0.4f, 0, 3}},
    {UnitNames::RusherShotgun,          Foe, Act::Run,     {2.4f, 0, 15},        {1.6f, 0, 2}},
    {UnitNames::RusherFlamer,           Foe, Act::Advance, {7.4f, 0, 14},        {6.8f, 0, 6}},
    {UnitNames::RusherParatrooper,      Foe, Act::Run,     {-3.2f, 0, 15},       {-2.8f, 0, 4}},
};

// AddVehicle doesn't read the act, so every machine fires. Those placed above the ground also
// hover.
constexpr Role Vehicles[] = {
    {UnitNames::ExplosiveTank,      Foe, Act::Fire, {2.2f, 0, 18.4f},  {-9, 1, -4}},
    {UnitNames::DefenderToyota,     Foe, Act::Fire, {8.6f, 0, 17},     {-2, 0.6f, -0.3f}},
    {UnitNames::ShooterHelicopter,  Foe, Act::Fire, {5.4f, 6.2f, 15},  {-8, 0, 2}},
    {UnitNames::DefenderDrone,      Own, Act::Fire, {-6, 3.7f, 5.5f},  {0, 1, 10}},
    {UnitNames::DefenderAutoTirbar, Own, Act::Fire, {0.6f, 0, -3},     {4.5f, 0.8f, 3.8f}},
};
// clang-format on

constexpr Vector3 WreckPlace{-8.6f, 0, 22};
constexpr Vector3 BlastPlaces[] = {{-7.6f, 0, 15.5f}, {7, 0, 8.4f}, {-1, 0, 22}};

// ---- Their acts ----

void Replay(Object& effect, const Vector3& position, const Quaternion& rotation) {
    // Going off and on again restarts the effect, so one object can serve many times. It is moved
    // while it is off, so nothing shows on the way.
    effect.setActive(false);
    effect.place().Set(position, rotation);
    effect.setActive(true);
}

// The holder is put to sleep before the effect is added, so that nothing plays until the first
// Replay.
Object& MakeAsleep(Effect id, float size = 1) {
    Object& holder = Object::Make(std::string(Effects::NameOf(id)));
    holder.setActive(false);
    Effects::Add(holder, id, size);
    return holder;
}

// A bullet that flies to its goal and raises dust there.
class Shot : public Component {
public:
    static constexpr float Speed = 40; // slower than in the game, so that the eye can follow

    Vector3 goal;
    Ref<Object> dust;

    void FrameStep() override {
        place().setPosition(Vector3::MoveTowards(place().position(), goal, Speed * Time::frameTime()));
        // MoveTowards doesn't overshoot but ends on the goal itself, which is why an exact
        // comparison works here.
        if (place().position() != goal) return;
        // The dust faces back along the flight, towards the shooter.
        Replay(*dust, goal, Quaternion::LookRotation(-place().forward()));
        object().setActive(false);
    }
};

// Fires in bursts. The seed gives each unit a rhythm of its own.
class Gunner : public Component {
public:
    Vector3 goal;
    bool opponent = false;
    int seed = 0;

    void Started() override {
        flash_ = &MakeAsleep(Effect::MuzzleFlash, 1.3f);
        // All four shots share this one dust effect, so a new hit restarts it at the new place.
        const Ref<Object> dust = &MakeAsleep(Effect::HitGround);
        for (Ref<Shot>& shot : shots_) {
            Object& bullet = Object::Make("Shot");
            // A shot sleeps until Fire gives it a goal; awake, it would fly off at once.
            bullet.setActive(false);
            Effects::AddTracer(bullet, opponent);
            shot = &bullet.Add<Shot>();
            shot->dust = dust;
        }
        Start(Fight());
    }

protected:
    // Subclasses say where the muzzle is and may add gestures. Fight calls Rise before a burst,
    // Kick with each shot and Rest after the burst.
    virtual Vector3 muzzle() const = 0;
    virtual void Rise() {}
    virtual void Kick() {}
    virtual void Rest() {}

private:
    Routine Fight() {
        while (true) {
            Rise();
            co_await Seconds(0.6 + 0.3 * Noise(++seed));
            // The length is drawn once, though Fire moves the seed on: 14 to 22 shots, and a seed
            // of 5001 gives 14 + 6 = 20. This takes a seed that isn't negative.
            for (int left = 14 + seed % 9; left > 0; --left) {
                Fire();
                co_await Seconds(0.12);
            }
            Rest();
            co_await Seconds(1.3 + 0.4 * Noise(++seed));
        }
    }

    void Fire() {
        // At 0.12 seconds a shot, the same one comes round after about 0.48 seconds, enough for
        // some 19 units of flight. If it is still under way, it starts again from the muzzle.
        Shot& shot = *shots_[fired_++ % shots_.size()];
        // A shot uses up two noise values, for seed and seed + 1, so a step of 2 gives the next
        // one fresh values. The scatter is wider to the side than up and down.
        seed += 2;
        shot.goal = goal + Vector3(Noise(seed) * 0.4f, Noise(seed + 1) * 0.15f, 0);
        // Aims at the scattered goal, so the shot points along its real path and the dust can be
        // turned by it.
        const Quaternion way = Quaternion::LookRotation(shot.goal - muzzle());
        Replay(shot.object(), muzzle(), way);
        Replay(*flash_, muzzle(), way);
        Kick();
    }

    Ref<Object> flash_;
    std::array<Ref<Shot>, 4> shots_; // used in turn, so no more are in the air at once
    size_t fired_ = 0;
};

class Rifleman : public Gunner {
public:
    Motion aim = Motion::Aim;

private:
    Puppet& puppet() const { return *object().Find<Puppet>(); }
    Vector3 muzzle() const override { return puppet().muzzle(); }
    void Rise() override { puppet().Play(aim); }
    void Kick() override { puppet().Fire(); }
    // From one rest to the next the seed grows by an even number, so a unit keeps its way of
    // resting: one that starts with 4405 has an even seed here and reloads each time.
    void Rest() override { puppet().Play(seed % 2 ? Motion::Duck : Motion::DuckReload); }
};

// Needs a part named "Muzzle" in the machine. It is looked up for every shot, so a hovering
// machine fires from where it is just then.
class MachineGun : public Gunner {
    Vector3 muzzle() const override { return object().FindNamed("Muzzle")->place().position(); }
};

// Runs to and fro, with a rest at each end.
class Runner : public Component {
public:
    Vector3 goal;
    bool runs = true;

    void Started() override { Start(Run()); }

private:
    Routine Run() {
        const Ref<Puppet> puppet = object().Find<Puppet>();
        // Swapping the ends after each leg sends the runner back. A leg of 10 units takes about
        // 2.5 seconds at a run, then comes the rest of 1.5.
        for (Vector3 start = place().position();; std::swap(start, goal)) {
            puppet->Play(runs ? Motion::Run : Motion::Walk);
            while (place().position() != goal) {
                Step();
                co_await NextFrame();
            }
            puppet->Play(Motion::AimKneel);
            co_await Seconds(1.5);
        }
    }

    void Step() {
        const Vector3 here = place().position();
        // The loop in Run calls this only while the goal isn't reached, so the direction is never
        // zero.
        const Quaternion way = Quaternion::LookRotation(goal - here);
        // Turning takes place on the move: at 540 degrees a second, an about-turn is done in a
        // third of a second.
        place().Set(Vector3::MoveTowards(here, goal, (runs ? 4 : 1.4f) * Time::frameTime()),
                    Quaternion::RotateTowards(place().rotation(), way, 540 * Time::frameTime()));
    }
};

class Hovering : public Component {
public:
    void Started() override {
        middle_ = place().position();
        heading_ = place().eulerAngles().y;
    }

    void FrameStep() override {
        age_ += Time::frameTime();
        const float sway = std::sin(age_ * 0.7f);
        // Worked out from the remembered middle and the age, not from the last position, so errors
        // don't add up to a drift. A sway to and fro takes about 9 seconds and a rise and fall
        // about 5, so the path doesn't look like a plain loop.
        place().Set(middle_ + Vector3(sway * 0.8f, std::sin(age_ * 1.3f) * 0.25f, 0),
                    Quaternion::Euler(10, heading_, sway * 7));
    }

private:
    Vector3 middle_;
    float heading_ = 0;
    float age_ = 0;
};

class Barrage : public Component {
public:
    void Started() override { Start(Shell()); }

private:
    Routine Shell() {
        const Ref<Object> blast = &MakeAsleep(Effect::LargeBlast, 0.8f);
        for (size_t round = 0;; ++round) {
            co_await Seconds(2.2);
            // A single blast goes round the places in turn, one every 3.2 seconds; round 3 is back
            // at the first place.
            Replay(*blast, BlastPlaces[round % std::size(BlastPlaces)], Quaternion::Identity);
            co_await Seconds(1);
        }
    }
};

// ---- The stage ----

Object& Enter(const Role& role) {
    Object& actor = Object::Make("Actor");
    actor.setTag(role.opponent ? "Opponent" : "Player");
    actor.place().setPosition(role.position);
    // Looks at the goal's direction but at its own height, so that an actor with a high or low
    // goal still stands upright.
    actor.place().LookAt({role.goal.x, role.position.y, role.goal.z});
    return actor;
}

template <class Kind>
Kind& Arm(Object& actor, const Role& role) {
    Kind& gunner = actor.Add<Kind>();
    gunner.goal = role.goal;
    gunner.opponent = role.opponent;
    // The place gives the seed, so a unit has the same rhythm in every run. At {-9.5, 0, -5} it is
    // -95 - 500 + 5000 = 4405; the 5000 keeps it positive for units behind the middle.
    gunner.seed = static_cast<int>(role.position.x * 10 + role.position.z * 100) + 5000;
    return gunner;
}

void AddSoldier(const Role& role) {
    Object& actor = Enter(role);
    Puppet::Make(actor, FigureModel::Of(role.id));
    // Units that run or advance get a Runner instead of a Gunner, so they never fire.
    if (role.act == Act::Fire || role.act == Act::Kneel) {
        Arm<Rifleman>(actor, role).aim = role.act == Act::Kneel ? Motion::AimKneel : Motion::Aim;
        return;
    }
    auto& runner = actor.Add<Runner>();
    runner.goal = role.goal;
    runner.runs = role.act == Act::Run;
}

void AddVehicle(const Role& role) {
    Object& actor = Enter(role);
    Machines::Add(actor, role.id);
    Arm<MachineGun>(actor, role);
    if (role.position.y > 0) actor.Add<Hovering>();
}

void AddCommander() {
    // The id can stay empty, as Enter and Arm don't read it and the figure is named below.
    const Role role{{}, Own, Act::Fire, Commander, {-0.6f, 1.1f, 10}};
    Object& actor = Enter(role);
    Puppet::Make(actor, FigureModel::Of(UnitNames::DefenderRifleSoldier));
    Arm<Rifleman>(actor, role);
}

void AddBurningWreck() {
    Object& wreck = Object::Make("Wreck");
    wreck.place().Set(WreckPlace, Quaternion::Euler(0, 130, 0));
    Machines::AddWreck(wreck, UnitNames::DefenderToyota);
    Effects::Add(wreck, Effect::Fire, 1.8f);
    Effects::Add(wreck, Effect::Smoke, 2.2f);
}

} // namespace

Object& BuildField(BattleScene map) {
    Object& scenery = Scenery::Build(map);
    for (const PlacedProp& cover : Scenery::CoversForShow()) Scenery::Add(scenery, map, cover);
    return scenery;
}

Camera& MakeCamera() {
    Camera& camera = MakeMainCamera();
    camera.fieldOfView = 45;
    camera.far = 300;
    return camera;
}

Object& Build(BattleScene map) {
    Object& scenery = BuildField(map);
    // Puts the camera at {-2.68, 1.95, -4.5}: behind the commander, a little to the side and
    // above.
    MakeCamera().place().Set(Commander + Vector3(0.62f, 1.95f, -3), Quaternion::Euler(-1, 11, 0));
    AddCommander();
    for (const Role& role : Soldiers) AddSoldier(role);
    for (const Role& role : Vehicles) AddVehicle(role);
    AddBurningWreck();
    Object::Make("Barrage").Add<Barrage>();
    return scenery;
}

} // namespace Olvex::Content::MockBattle

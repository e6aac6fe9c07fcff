/*
 * Sets up two turrets that practise on a steel plate and turn on the soldier while he is inside
 * their marked ground. A behaviour tree picks an aim point and writes it to the weapon's target,
 * directors turn the turret and barrel after it, and the tree fires once the barrel is close
 * enough. Both trees share one key, so the turrets take turns at shooting. Death stops a turret's
 * tree until Comeback restores its health.
 */
#include "content/showroom/range/Turrets.h"

#include "content/arsenal/Surface.h"
#include "content/arsenal/WeaponParts.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/effects/Lines.h"
#include "content/models/machines/Machines.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Range.h"
#include "content/sounds/Sounds.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/time/Random.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/Controller.h"
#include "framework/gameplay/ai/BehaviorTreeFor.h"
#include "framework/gameplay/explosions/Explosive.h"
#include "framework/gameplay/weapons/aiming/LookAtWeaponTarget.h"
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"
#include "framework/presentation/modules/Area.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Weapons;
using Olvex::Content::Arsenal::Stock;
using Olvex::Framework::AI::BehaviorResult;

namespace Olvex::Content::Range {

namespace {

// Listed in order round the rectangle, because AddBorder draws a side from each corner to the
// next. The sides must run along x or z for its blocks to fit.
constexpr Vector3 Corners[] = {{13, 0, 5}, {13, 0, 24}, {24, 0, 24}, {24, 0, 5}};
constexpr Vector3 Plate{19, 1.3f, 31};

// Holds the conditions and actions that SentryBTree calls by member pointer. Its references are
// filled in from outside and are used without null checks.
class Sentry : public Controller {
public:
    Ref<Weapon> weapon;
    Ref<Object> muzzle;
    Ref<Object> warningRay;
    Ref<Shooter> intruder;
    Ref<Modules::Area> ground;
    std::shared_ptr<AI::AccessKey> turn; // shared by both turrets: only its holder fires

    void FrameStep() override {
        // A dead turret doesn't think. The tree goes on by itself after Comeback has reset the
        // health.
        if (!health()->isDead()) behavior()->Update();
    }

    bool SeesIntruder() { return ground->IsInside(intruder->place().position()); }
    bool IsLoaded() { return !weapon->isReloading(); }

    bool IsOnTarget(const AI::BehaviorParameterCollection& parameters) {
        // Measures from the barrel's present direction, which lags behind the target because the
        // directors turn smoothly. Until a target is set the plate stands in for it.
        const Vector3 way = weapon->target.value_or(Plate) - muzzle->place().position();
        return Vector3::Angle(muzzle->place().forward(), way) < parameters.Get<float>("degrees");
    }

    BehaviorResult AimAtPlate() { return AimAt(Plate); }

    BehaviorResult LookAround(bool begin) {
        // Picks a random point once, at the beginning, 10 m towards the middle of the yard. Later
        // calls leave it alone, so the turret doesn't jitter while the tree holds the action for
        // its minimum time.
        return begin ? AimAt(place().position() + Vector3(-10, 2, Random::Range(-12.0f, 12.0f)))
                     : BehaviorResult::Success;
    }

    BehaviorResult Track() {
        warningRay->setActive(true);
        AimAt(intruder->place().position() + Vector3::Up * 1.1f);
        // Stays running so that the aim follows the soldier at each update. The Fight state ends
        // it from outside, through the check beside it.
        return BehaviorResult::Running;
    }

    BehaviorResult FireBurst(bool begin) {
        // Pulls the trigger once, then reports Running for as long as the weapon is still firing.
        if (begin) weapon->StartFire();
        return weapon->isFiring() ? BehaviorResult::Running : BehaviorResult::Success;
    }

    BehaviorResult Wait() { return BehaviorResult::Success; }
    // Runs when FireBurst is reset, for example because the soldier has left in the middle of a
    // burst. The forced stop cuts off the rest of that burst.
    void HoldFire() {
        weapon->StopFire();
        weapon->ForceStopFire();
    }
    void LoseTrack() { warningRay->setActive(false); }

protected:
    void Initialize() override;
    void HandleDie(EventManager::Sender) override { behavior()->Reset(); } // releases the key to the other turret

private:
    // Succeeds at once, as it just stores the point. Whoever needs the barrel to have arrived must
    // check IsOnTarget.
    BehaviorResult AimAt(const Vector3& point) {
        weapon->target = point;
        return BehaviorResult::Success;
    }
};

class SentryBTree : public AI::BehaviorTreeFor<Sentry> {
public:
    explicit SentryBTree(std::shared_ptr<AI::AccessKey> turn) : turn_(std::move(turn)) {}

    std::string_view name() const override { return "SentryBTree"; }
    std::string_view defaultState() const override { return "Practise"; }

protected:
    // Practise looks for the soldier first and otherwise drills or looks around, with the drill
    // weighted 4. A volley needs a loaded gun, an aim within 12 degrees and the key, and then
    // fires two bursts. Fight reuses that volley by name beside the tracking, and AwaitTurn keeps
    // the branch from failing when the volley can't start, which would break the whole engagement.
    // When StillSeesIntruder fails, Engage ends and the state goes back to Practise.
    States CreateTree() override {
        // Checks ten times a second instead of in each frame. Aim points change at this pace too,
        // and the directors' smoothing hides the steps.
        updateTimeInterval = 0.1f;
        // clang-format off
        return {
            State("Practise").Of({
                If("SeesIntruder", &My::SeesIntruder).Then(GoTo("Fight")),
                Random("Pastime").Of({
                    Sequence("Drill").Weight(4).Of({
                        Do("AimAtPlate", &My::AimAtPlate).AtLeast(1),
                        Sequence("Volley").StartsIf(&My::IsLoaded).Of({
                            Check("IsOnTarget", &My::IsOnTarget).With("degrees", 12.0f),
                            Holding("Turn", turn_).Then(
                                Loop("Bursts").Times(2).Of({
                                    Do("FireBurst", &My::FireBurst).AtLeast(0.6f).OnReset(&My::HoldFire),
                                })),
                            Do("CoolDown", &My::Wait).AtLeast(1.2f), // time for the other turret to take the key
                        }),
                    }),
                    Do("LookAround", &My::LookAround).AtLeast(2),
                }),
            }),
            State("Fight").AtLeast(1).Of({
                Concurrent("Engage").FailsOnOne().BreaksOnCondition().Of({
                    Check("StillSeesIntruder", &My::SeesIntruder),
                    Do("Track", &My::Track).OnReset(&My::LoseTrack),
                    Priority("FireOrWait").ResumesRunningChild().Of({
                        Again("Volley"),
                        Do("AwaitTurn", &My::Wait),
                    }),
                }),
                GoTo("Practise"),
            }),
        };
        // clang-format on
    }

private:
    // The same key object as in the other turret's tree. A copy of the key itself would let both
    // fire at once.
    std::shared_ptr<AI::AccessKey> turn_;
};

// Reads `turn`, so MakeTurrets must have assigned it before this runs. Each turret gets a tree of
// its own.
void Sentry::Initialize() {
    const auto tree = AI::BehaviorTree::Make<SentryBTree>(turn);
    tree->controller = this;
    setBehavior(tree);
}

Weapon& AddGun(Object& turret, Object& muzzle) {
    auto& weapon = turret.Add<Weapon>();
    // Target::HandleDie compares this source, so what the turrets destroy doesn't count for the
    // player.
    weapon.source = HitSource::Enemy;
    weapon.directBullets = Weapon::BulletDirectType::SpawnDirection; // along the barrel, so they miss whoever runs
    WeaponProjectile& slot = weapon.projectiles.emplace_back();
    slot.type = ProjectileType::Raycast;
    slot.spawnPoint = &muzzle;
    slot.bulletPrefab = &Arsenal::TemplateOf(Stock::FoeTracer);
    // The soldier has to be named here for the shots to hit him.
    slot.layerMask = Layer::Solid | LayerMask::Of(Layer::Player);
    slot.initialSpeed = 50;
    slot.instantHitDamage = 6;
    slot.automatic = 4;
    slot.fireInterval = 0.08f;
    slot.accuracy = 0.4f;
    slot.spread = {1, 1};
    slot.infinitClip = true;
    slot.clipSize = 32;
    Arsenal::AddFlash(weapon, muzzle, Arsenal::Flash::Shot, 1.4f);
    Sounds::Of(UnitWeapon::MachineGun).AddTo(turret);
    return weapon;
}

// Splits the aim between two parts: "Turret" turns sideways without limit, and "Gun" tilts between
// -30 and 40 degrees. The model must have parts with both names, since the results of the search
// are dereferenced unchecked.
void AddDirectors(Object& model, Weapon& weapon) {
    auto& yaw = model.FindNamed("Turret")->Add<WeaponDirector>();
    yaw.pitchEnable = false;
    yaw.yawLimit = {-180, 180};
    auto& pitch = model.FindNamed("Gun")->Add<WeaponDirector>();
    pitch.yawEnable = false;
    pitch.pitchLimit = {-30, 40};
    yaw.weapon = pitch.weapon = &weapon;
    yaw.smoothing = pitch.smoothing = 6;
}

Object& AddWarningRay(Object& muzzle, Weapon& weapon) {
    Object& ray = muzzle.MakeChild("Ray");
    // Hidden until Track shows it, and LoseTrack hides it again.
    ray.setActive(false);
    LineRenderer& line = Effects::AddLine(ray, Effects::Line::Laser);
    line.setPoint(1, {0, 0, 9});
    // The far end, 9 m out, is transparent, so the ray fades instead of stopping short.
    line.endColor.a = 0;
    ray.Add<LookAtWeaponTarget>().weapon = &weapon;
    return ray;
}

Sentry& MakeTurret(Game::UnitNames kind, const Vector3& position) {
    Object& object = Object::Make("Sentry");
    object.setTag("Opponent");
    object.setLayer(Layer::OppBodyExplosion);
    object.place().setPosition(position);
    Target::Add(object, {{0, 0.85f, 0}, {1.1f, 1.7f, 1.1f}}, 300, Stock::HitMetal).points = 100;
    auto& explosive = object.Add<Dynamics::Explosive>();
    explosive.expPrefab = &Arsenal::TemplateOf(Stock::LargeBlast);
    // Comeback revives this same object, so it has to outlive its explosion.
    explosive.destroyDelay = -1;

    auto& comeback = object.Add<Comeback>();
    comeback.delay = 10;
    comeback.whole = &Machines::Add(object, kind);
    comeback.wreck = &Machines::AddWreck(object, kind);
    // Attached to the wreck, so the fire appears and vanishes with it.
    Effects::Add(*comeback.wreck, Effect::Fire);

    auto& sentry = object.Add<Sentry>();
    // The order matters from here on: the gun needs the muzzle, and the ray and the directors need
    // the gun. The muzzle belongs to the whole model, so the ray is hidden too while the wreck is
    // shown.
    sentry.muzzle = comeback.whole->FindNamed("Muzzle");
    sentry.weapon = &AddGun(object, *sentry.muzzle);
    sentry.warningRay = &AddWarningRay(*sentry.muzzle, *sentry.weapon);
    AddDirectors(*comeback.whole, *sentry.weapon);
    return sentry;
}

void AddBorder(Model& m) {
    for (size_t i = 0; i < std::size(Corners); ++i) {
        // The remainder leads from the last corner back to the first and closes the border.
        const Vector3 from = Corners[i], side = Corners[(i + 1) % std::size(Corners)] - from;
        for (int metre = 0; metre < static_cast<int>(side.length()); ++metre) {
            const Vector3 size = side.x == 0 ? Vector3(0.3f, 0.04f, 1) : Vector3(1, 0.04f, 0.3f);
            // One block per metre, centred on the half metre, in alternating colours. The side
            // from z = 5 to 24 gets 19 blocks, at 5.5 to 23.5.
            m.Block(from + side.normalized() * (metre + 0.5f), size, metre % 2 ? Palette::Rubber : Palette::Hazard);
        }
    }
}

Modules::Area& MakeGround() {
    Object& object = Object::Make("Turrets' ground");
    Show(object, Model::Shared("Range/Border", AddBorder));
    // The area is given no corners directly. They are child objects, placed before it is added.
    for (const Vector3& corner : Corners) object.MakeChild("Corner").place().setPosition(corner);
    return object.Add<Modules::Area>();
}

void MakePlate() {
    const auto addPlate = [](Model& m) {
        m.Block({}, {2.4f, 1.8f, 0.12f}, Palette::Steel(0.8f), 0.03f);
        m.Block({}, {0.7f, 0.7f, 0.14f}, Palette::Hazard);
        // The posts reach 1.3 m below the plate's centre, which is the height of `Plate`, so they
        // stand on the ground. With their outer edges at 1.4 m, they explain the collider's width
        // of 2.8.
        m.Mirror([&] { m.Block({1.3f, -0.15f, 0}, {0.2f, 2.3f, 0.3f}, Palette::Gunmetal, 0.03f); });
    };
    Object& object = Object::Make("Steel plate");
    object.setLayer(Layer::Collision);
    object.place().setPosition(Plate);
    Show(object, Model::Shared("Range/Plate", addPlate), Finish::Solid, Renderer::Shadow::Still);
    object.Add<BoxCollider>().setSize({2.8f, 1.8f, 0.2f});
    AddSurface(object, Stock::HitMetal);
}

} // namespace

void MakeTurrets(Shooter& shooter) {
    // One key for both turrets, made before the loop so that they share it.
    const auto turn = std::make_shared<AI::TimeLimitAccessKey>("Turn", 0.3f);
    Modules::Area& ground = MakeGround();
    for (Sentry* sentry : {&MakeTurret(Game::UnitNames::Turret, {16, 0, 17}),
                           &MakeTurret(Game::UnitNames::HeavyTurret, {21.5f, 0, 15})}) {
        // Both turrets exist before the first pass of this loop. These fields must be set before
        // Initialize or FrameStep runs, since the tree uses them from its first update.
        sentry->intruder = &shooter;
        sentry->ground = &ground;
        sentry->turn = turn;
    }
    MakePlate();
    MakeSign({"TURRETS", "Cross the line, and they shoot back", {15.5f, 0, 4}, 35, 4.2f});
}

} // namespace Olvex::Content::Range

// Tests what happens to bodies, wrecks and other things after a death.
#include "engine/animation/BodyPoser.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/CharacterBody.h"
#include "engine/physics/Contact.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/commanders/HumanTargets.h"
#include "game/battle/actors/looks/RagdollKiller.h"
#include "game/battle/actors/looks/RocketDirectionalTarget.h"
#include "game/presentation/bodies/BoneLinks.h"
#include "game/presentation/bodies/DestroyBody.h"
#include "game/presentation/bodies/Leftovers.h"
#include "game/presentation/bodies/Smoke.h"
#include "game/presentation/bodies/Wrecks.h"
#include "tests/framework/Rehearsal.h"
#include "tests/framework/core/battle/Dummy.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Game;
using namespace Rehearsal;

namespace {

// Creates a template with events and health, and a pool with one copy.
Object& Pooled(const std::function<void(Object&)>& build) {
    // Events, health and pooling are added before build runs, so the components that build adds
    // can find them.
    Object& original = Templates::Make([&] {
        Object& root = Object::Make();
        root.Add<EventManager>();
        root.Add<Health>();
        root.Add<CacheBehavior>();
        build(root);
    });
    // With a single copy in the pool, a later Spawn returns the object of the previous life, once
    // that has gone back. Tests of several lives depend on it.
    Object::Make("Pool").Add<CacheGroup>().Add(original, 1);
    return original;
}

// Lets a frame pass after taking the copy, so its components have begun to work when the test uses
// it. The heading is in degrees around the y axis.
Object& Spawn(Object& original, const Vector3& position = {}, float heading = 0) {
    Object& copy = *CacheManager::Spawn(&original, position, Quaternion::Euler(0, heading, 0));
    Frame();
    return copy;
}

// Raises the event of a death directly, without taking any health, so only what listens to the
// event reacts.
void Kill(Object& object) { object.Need<EventManager>().RaiseDie(nullptr); }
bool IsInPool(const Object& object) { return *object.Need<CacheBehavior>().isCached; }

void Hurt(Object& object, float damage) {
    HitEventArgs hit;
    hit.setDamage(damage);
    object.Need<EventManager>().RaiseHit(nullptr, hit);
}

// The center is the middle of the block: one of height 1 at y = -0.5 has its upper face at 0.
void MakeBlock(const Vector3& center, const Vector3& size) {
    Object& block = MakeAt(center);
    block.setLayer(Layer::Ground);
    block.Add<BoxCollider>().setSize(size);
}

// Does nothing and serves only to make explosions countable.
class Blast : public Component {};
Object& BlastTemplate() {
    return Templates::Make([] { Object::Make().Add<Blast>(); });
}
size_t Blasts() { return World::Current().FindAll<Blast>().size(); }

} // namespace

TEST(DestroyBody, ABodyLiesSinksAndComesBackWholeInEveryLife) {
    Object& original = Pooled([](Object& body) {
        body.Add<CharacterBody>();
        body.Add<NavigationAgent>();
        body.MakeChild("Zone").Add<BoxCollider>();
        // Off from the start, so it must stay off when the colliders of a body are restored for
        // its next life.
        body.MakeChild("Spare").Add<BoxCollider>().setEnabled(false);
        body.Add<DestroyBody>().moveToGround = true;
    });
    // Pairs a starting height with the depth that the body is expected to sink. The second round
    // gets the same copy again, so its first checks also show that the death of the first round
    // was undone.
    for (const auto& [height, depth] : {std::pair{4.0f, 0.15f}, {0.5f, 0.5f}}) {
        Object& body = Spawn(original, {0, height, 0});
        const auto& zone = body.Child("Zone")->Need<BoxCollider>();
        EXPECT_TRUE(zone.enabled() && body.Need<NavigationAgent>().enabled() && body.Need<CharacterBody>().enabled());
        EXPECT_FALSE(body.Child("Spare")->Need<BoxCollider>().enabled());

        Kill(body);
        Pass(1.9);
        // Movement ends soon after the death, but the collider stays on while the body lies, so it
        // can still be hit.
        EXPECT_FALSE(body.Need<NavigationAgent>().enabled() || body.Need<CharacterBody>().enabled());
        EXPECT_TRUE(zone.enabled());
        Pass(0.55);
        EXPECT_FALSE(zone.enabled() || IsInPool(body));
        // At 1.9 + 0.55 = 2.45 seconds about 85 percent of the way is done. For a depth of 0.5
        // this is 0.425, give or take 0.05.
        EXPECT_NEAR(height - body.place().position().y, depth * 0.85f, depth * 0.1f);
        Pass(0.2);
        EXPECT_TRUE(IsInPool(body));
    }
}

TEST(DestroyBody, TheCollidersOfARagdollDoNotComeBackWithTheLiving) {
    Object& figure = MakeDummy(MakeDummyController());
    auto& corpse = figure.MakeChild("Corpse").Add<MeshCollider>();
    // These colliders belong to the ragdoll alone: on while the figure is dead, off while it
    // lives. Restoring every collider after the sinking would wrongly leave them on.
    figure.Need<AnimatorRagdoller>().extraMeshColliders = {&corpse};
    figure.Add<RagdollKiller>();
    auto& remains = figure.Add<DestroyBody>();
    remains.moveToGround = true;
    // The figure isn't from a pool, so it is only switched off at the end, and the test can bring
    // it back itself.
    remains.destroyOnEnd = false;
    Frame();

    Kill(figure);
    Pass(1);
    EXPECT_TRUE(corpse.enabled());
    Pass(2);
    ASSERT_FALSE(figure.active());

    // Plays the part of the pool: the event resets the components, and switching the object on
    // begins the next life.
    figure.Need<EventManager>().RaiseCached(nullptr, {});
    figure.setActive(true);
    EXPECT_FALSE(corpse.enabled());
    EXPECT_TRUE(figure.Child("hips")->Need<BoxCollider>().enabled());
}

TEST(DestroyBody, OneThatIsKeptIsOnlySwitchedOff) {
    for (const bool sinks : {false, true}) {
        Object& body = Spawn(Pooled([&](Object& root) {
            auto& remains = root.Add<DestroyBody>();
            remains.moveToGround = sinks;
            remains.destroyOnEnd = false;
        }));
        Kill(body);
        Pass(3);
        EXPECT_FALSE(body.active() || IsInPool(body));
    }
}

TEST(Wrecks, AFlyerFallsToItsSideSmokingAndBurstsOnceOnTheGroundOrOnAWall) {
    Object& smoke = Pooled([](Object& root) {
        root.Add<ParticleSystem>();
        // Gives the smoke one second after its flyer is gone, in which the last puffs can vanish.
        root.Add<CacheLifeTime>().lifeTime = 1;
    });
    Object& original = Pooled([&](Object& root) {
        root.Add<Body>().setKinematic(true);
        root.Add<BoxCollider>();
        auto& wreck = root.Add<FlyerDestroyBody>();
        wreck.explosion = &BlastTemplate();
        wreck.smock = &smoke;
    });

    Object& flyer = Spawn(original, {0, 8, 0}, -90);
    // The collider is off while the flyer lives, so nothing can stop it before its death.
    EXPECT_FALSE(flyer.Need<BoxCollider>().enabled());
    Kill(flyer);
    Pass(2);
    // In two seconds it has moved 7.5 along negative x and dropped 3.75, from 8 to 4.25.
    EXPECT_TRUE(Near(flyer.place().position(), {-7.5f, 4.25f, 0}, 0.1f));
    const ParticleSystem& trail = *World::Current().FindAll<ParticleSystem>().at(0);
    EXPECT_TRUE(trail.emitting && trail.running());
    EXPECT_TRUE(Near(trail.place().position(), flyer.place().position()));
    Pass(1.8);
    EXPECT_EQ(Blasts(), 1u);
    // Falling must leave no trace in the pooled copy, so the body is kinematic again for the next
    // life.
    EXPECT_TRUE(IsInPool(flyer) && flyer.Need<Body>().kinematic());
    // The smoke stops emitting with the burst but isn't removed with the wreck; it goes back to
    // its own pool a second later.
    EXPECT_FALSE(trail.emitting);
    Pass(1);
    EXPECT_TRUE(IsInPool(trail.object()));

    // A wall from x = -4.5 to -3.5, across the path of the fall.
    MakeBlock({-4, 20, 0}, {1, 20, 20});
    ASSERT_EQ(&Spawn(original, {0, 20, 0}, -90), &flyer);
    Pass(1);
    // Alive, the flyer stays where it was spawned, so nothing of the earlier fall is still
    // running.
    EXPECT_TRUE(Near(flyer.place().position(), {0, 20, 0}));
    Kill(flyer);
    // From a height of 20 the ground is out of reach in 1.2 seconds, as the first fall dropped
    // only 3.75 in two. The burst therefore comes from the wall.
    Pass(1.2);
    EXPECT_EQ(Blasts(), 2u);
    EXPECT_TRUE(IsInPool(flyer));
}

TEST(Wrecks, AVehicleBurstsAtItsDeathOrAtItsEnd) {
    for (const bool late : {false, true}) {
        // Explosions of the earlier round remain in the world, so only the difference is compared.
        const size_t before = Blasts();
        Object& car = Spawn(Pooled([&](Object& root) {
            auto& wreck = root.Add<VehicleDestroyBody>();
            wreck.explosion = &BlastTemplate();
            wreck.explodeOnDestroy = late;
        }));
        Kill(car);
        // Checked without letting time pass: the early burst happens within the event itself, the
        // late one only when the car goes.
        EXPECT_EQ(Blasts() - before, late ? 0u : 1u);
        Pass(0.2);
        EXPECT_EQ(Blasts() - before, 1u);
        EXPECT_TRUE(IsInPool(car));
    }
}

TEST(RagdollKiller, OnlyTheDeadWhoHangArePushedAndAllAreHeldStillInTheEnd) {
    Physics::setGravity(Vector3::Zero); // so that he stays at the height where he dies
    MakeBlock({0, -0.5f, 0}, {200, 1, 200});
    // The height of the neck decides: 0.5 is too low and 2.5 too high for one who hangs, and only
    // 1.2 leads to a push.
    for (const auto& [neckHeight, pushed] : {std::pair{0.5f, false}, {1.2f, true}, {2.5f, false}}) {
        Object& figure = MakeDummy(MakeDummyController());
        // Puts the figures at x = 5, 12 and 25, far enough apart not to touch each other.
        figure.place().setPosition({neckHeight * 10, 0, 0});
        Object& hips = *figure.Child("hips");
        auto& bones = figure.Add<HumanTargets>();
        bones.chest = &hips;
        bones.neck = &figure.MakeChild("Neck");
        bones.neck->place().setLocalPosition({0, neckHeight, 0});
        figure.Add<RagdollKiller>().delay = 0.5f;
        const auto& ragdoller = figure.Need<AnimatorRagdoller>();
        Pass(2);

        Kill(figure);
        // Shorter than the delay of 0.5 seconds, so the animation still has the figure.
        Pass(0.4);
        EXPECT_FALSE(ragdoller.isRagdolled());
        Pass(1.1);
        EXPECT_TRUE(ragdoller.isRagdolled());
        // The ragdoll is loose by now but not yet pushed; the push falls into the next 0.2
        // seconds.
        EXPECT_LT(hips.Need<Body>().velocity().z, 1);
        Pass(0.2);
        EXPECT_EQ(hips.Need<Body>().velocity().z > 5, pushed) << neckHeight;

        // The last stage must work without a neck as well.
        bones.neck = nullptr;
        Pass(3.5);
        // Without gravity a pushed body would drift on, so a velocity of zero shows that it was
        // stopped on purpose.
        EXPECT_TRUE(Near(hips.Need<Body>().velocity(), {}));
        figure.Need<EventManager>().RaiseCached(nullptr, {});
        EXPECT_TRUE(figure.Need<Animator>().enabled());
    }
}

TEST(RocketDirectionalTarget, ItAppearsOverItsTargetFollowsAndBlinksOut) {
    Object& object = Object::Make();
    Object& shown = object.MakeChild();
    auto& marker = object.Add<RocketDirectionalTarget>([&](auto& added) { added.indicator = &shown; });
    marker.setTarget({4, 0, 2});
    EXPECT_FALSE(shown.active());
    marker.Activate();
    // The marker hangs 10 above its target and jumps there when it first appears.
    EXPECT_TRUE(Near(object.place().position(), {4, 10, 2}));
    Frame(0.1);
    marker.setTarget({8, 0, 2});
    marker.Activate();
    // While it is shown, it glides instead of jumping: this step covers half the way from 4 to 8.
    EXPECT_TRUE(Near(object.place().position(), {6, 10, 2}));

    marker.Deactivate();
    std::string seen;
    // One sample for each frame of 0.125 seconds. The marker is seen five times with gaps between
    // and then stays hidden.
    for (int i = 0; i < 12; ++i, Frame(0.125)) seen += shown.active() ? '#' : '.';
    EXPECT_EQ(seen, "#.#.#.#.#...");

    marker.Activate();
    marker.Deactivate();
    // A new activation must end the blinking that is under way, or the marker would be hidden
    // after the two seconds.
    marker.Activate();
    Pass(2);
    EXPECT_TRUE(shown.active());
}

TEST(BoneLinks, ASecondSkeletonFollowsTheBonesThatBothHave) {
    // The link has to work both with a BodyPoser on the figure and without one.
    for (const bool posed : {false, true}) {
        Object& figure = Object::Make();
        if (posed) figure.Add<BodyPoser>();
        Object& arm = figure.MakeChild("Root").MakeChild("Chest").MakeChild("Arm");
        Object& coat = figure.MakeChild("Coat");
        Object& sleeve = coat.MakeChild("Root").MakeChild("Chest").MakeChild("Arm");
        coat.Add<LinkTransform>();
        // The paths start below Root. Neither skeleton has a "Tail", so that entry must be passed
        // over without keeping "Chest/Arm" from being linked.
        coat.Add<LinkTransformFinder>().childPath = {"Tail", "Chest/Arm"};
        arm.place().setLocalPosition({1, 2, 3});
        Frame();
        EXPECT_TRUE(Near(sleeve.place().localPosition(), {1, 2, 3}));
    }
}

TEST(BoneLinks, AFollowerLeavesItsSoldierUntilHeDies) {
    Object& figure = MakeAt({5, 0, 0});
    figure.Add<EventManager>();
    figure.Add<BodyPoser>();
    Object& hand = figure.MakeChild();
    auto& follower = figure.MakeChild().Add<BippedIkSyncPosition>();
    follower.target = &hand;
    // The second round shows that Resync works again after a death has put the follower back.
    for (const float height : {1.0f, 2.0f}) {
        follower.Resync();
        hand.place().setLocalPosition({0, height, 0});
        Frame();
        // While the soldier lives, the follower has no parent and copies the world position of the
        // hand, here 5 from the figure and the height from the hand.
        EXPECT_FALSE(follower.object().parent());
        EXPECT_TRUE(Near(follower.place().position(), {5, height, 0}));
        Kill(figure);
        Frame();
        EXPECT_EQ(follower.object().parent(), &figure);
        EXPECT_TRUE(Near(follower.place().localPosition(), {}));
    }
}

TEST(Leftovers, AParachuteThatIsLeftBehindFadesSinksAndGoes) {
    const Ref<Object> canopy = &Object::Make().MakeChild();
    auto& cloth = canopy->Add<MeshRenderer>();
    cloth.setMaterial(Assets::Create<Material>());
    canopy->Add<Parachute>();
    // Nothing may begin while the canopy still has a parent; the times below count from its
    // release.
    Pass(20);
    canopy->setParent(nullptr);
    Pass(1);
    EXPECT_NEAR(cloth.material()->color().a, 0.5f, 0.02f);
    Pass(13.9);
    // After 1 + 13.9 = 14.9 seconds at half a unit per second it has sunk 7.45. Shortly after 15
    // seconds it is destroyed, and the Ref turns null.
    EXPECT_NEAR(canopy->place().position().y, -7.45f, 0.02f);
    Pass(0.2);
    EXPECT_FALSE(canopy);
}

TEST(Leftovers, AFadingEffectGoesBackAfterSixSecondsAndIsAsStrongNextTime) {
    Object& original = Pooled([](Object& root) {
        root.Add<ParticleSystem>().rate = 40;
        root.Add<ParticleFadeout>();
    });
    // The second life gets the same copy, so the faded rate must have been set back to 40.
    for (int life = 0; life < 2; ++life) {
        Object& effect = Spawn(original);
        Pass(1.5);
        EXPECT_EQ(effect.Need<ParticleSystem>().rate, 40);
        Pass(1.5);
        // Three seconds into its life the effect emits at half its rate, 20 instead of 40.
        EXPECT_NEAR(effect.Need<ParticleSystem>().rate, 20, 0.5);
        Pass(2.9);
        EXPECT_FALSE(IsInPool(effect));
        Pass(0.2);
        EXPECT_TRUE(IsInPool(effect));
    }
}

TEST(Leftovers, ContactsBrakeOnlyAfterASecondAndDragEndsAtABoneWithoutBody) {
    Physics::setGravity(Vector3::Zero);
    Object& thrown = Object::Make();
    auto& body = thrown.Add<Body>();
    auto& brake = thrown.Add<StopOnCollide>();
    body.setVelocity({10, 0, 0});
    // A contact in the first second is ignored. Only the later one brakes, to a hundredth of the
    // speed: 10 becomes 0.1, whereas two brakings would leave 0.001.
    brake.ContactBegan({});
    Pass(1.1);
    brake.ContactBegan({});
    EXPECT_NEAR(body.velocity().x, 0.1f, 0.001f);

    const auto& near = thrown.MakeChild().Add<Body>();
    // Its parent has no body, and the walk down the bones ends there, so the drag of this one
    // stays 0.
    const auto& beyond = thrown.MakeChild().MakeChild().Add<Body>();
    thrown.Add<RagdollMass>().Set();
    EXPECT_EQ(near.drag(), 1);
    EXPECT_EQ(beyond.drag(), 0);
}

TEST(Smoke, ADamagedMachineSmokesByItsLossUntilItsNextLife) {
    Object& original =
        Pooled([](Object& root) { root.Add<DamageSmock>().smock = &root.MakeChild().Add<ParticleSystem>(); });
    Object& tank = Spawn(original);
    const auto& smoke = *tank.FindBelow<ParticleSystem>(true);
    Hurt(tank, 40);
    EXPECT_FALSE(smoke.running());
    Hurt(tank, 20);
    EXPECT_TRUE(smoke.running());
    // The hits add up to a loss of 0.6, and 10 * 0.6 * 0.6 gives 3.6. A full loss gives the 10
    // that is expected below.
    EXPECT_NEAR(smoke.rate, 3.6f, 0.001f);

    CacheManager::DestroyCache(&tank);
    // Even with a threshold of 0 the new life must not smoke before it is hurt, so the loss of the
    // former life has to be forgotten.
    Spawn(original).Need<DamageSmock>().startPercent = 0;
    EXPECT_FALSE(smoke.running());
    Hurt(tank, 100);
    EXPECT_EQ(smoke.rate, 10);
}

TEST(Smoke, ASmokerDrawsAndBreathesOutUntilHeDies) {
    Object& smoker = Spawn(Pooled([](Object& root) {
        auto& cigarette = root.MakeChild().Add<CigaretteSmock>();
        cigarette.smock = &root.MakeChild().Add<ParticleSystem>();
        cigarette.breath = &root.MakeChild().Add<ParticleSystem>();
        // Equal limits take chance out of the interval, so the pattern below is fixed.
        cigarette.interval = {2, 2};
    }));
    const auto& cigarette = *smoker.FindBelow<CigaretteSmock>();
    std::string seen;
    // Samples are taken in the middle of each second, away from the changes.
    Pass(0.5);
    for (int second = 0; second < 12; ++second, Pass(1)) {
        // The ninth sample would start a third round of two seconds of smoke, a pause and a
        // breath. The death comes just before it, and the frame lets it take effect, so only dots
        // follow.
        if (second == 8) Hurt(smoker, 100), Frame();
        seen += cigarette.breath->emitting ? 'B' : cigarette.smock->emitting ? 's' : '.';
    }
    EXPECT_EQ(seen, "ss.Bss.B....");
}

// Tests explosions, and things that burn and explode.
#include <gtest/gtest.h>

#include "engine/developer/DeveloperScreen.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthRegenerator.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/ExplosionGUIIndicator.h"
#include "framework/gameplay/explosions/ExplosionSpread.h"
#include "framework/gameplay/explosions/ExplosiveObject.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;

namespace {

// Has no behaviour of its own: it marks an object, so that the tests can find and count fires by
// their type.
class Fire : public Component {};

// Shortens the call for blasts that are not turned. Without a position the blast is at the origin,
// from which MakeTargetAt measures its distances.
Object& SetOff(Object& blast, const ExplosionCause& cause = {}, const Vector3& position = Vector3::Zero) {
    return Explosion::SetOff(blast, position, Quaternion::Identity, cause);
}

// A cube of 1 m whose nearest face has this distance from the origin.
Target& MakeTargetAt(float distance, const Vector3& side = Vector3::Forward, const char* tag = "Opponent") {
    // The centre lies half an edge beyond the nearest face: a distance of 1.5 puts it 2 m away. A
    // negative distance puts the origin inside the cube: -0.2 gives a centre at 0.3 and a cube
    // from -0.2 to 0.8. This needs a side of length 1 along an axis.
    return MakeTarget(side * (distance + 0.5f), Vector3::One, tag);
}

// Returns the template from which the tests spawn their barrels; it is not used as a barrel
// itself. The blast and the fire are templates too, which the barrel refers to as its prefabs.
Object& Barrel() {
    Object& blast = Blast(1);
    Object& fire = Pooled([](Object& object) { object.Add<Fire>(); });
    return Pooled(
        [&](Object& object) {
            object.Add<BoxCollider>();
            ExplosiveObject& barrel = object.Add<ExplosiveObject>();
            barrel.expPrefab = &blast;
            barrel.firePrefab = &fire;
            // In health per second: a barrel that starts to burn at 40 lasts 40 / 20 = 2 seconds.
            barrel.fireDamageSpeed = 20;
            barrel.destroyDelay = 1;
            barrel.explodedObjects = {&object.MakeChild("wreck")};
            object.Add<Health>();
            // At 100 a second this would outrun the fire, which takes 20. The burning test expects
            // the health neither to rise from 60 nor to be saved from 40, so it fails if a barrel
            // regenerates.
            object.Add<HealthRegenerator>().regenerateSpeed = 100;
            object.Add<ExplosionParams>().damage = 150;
        },
        1);
}

} // namespace

// The damage is whole up to 1 m and then falls in a straight line to zero at 2 m: 80 * (2 - 1.25)
// = 60, 80 * (2 - 1.5) = 40 and 80 * (2 - 1.875) = 10.
TEST(Explosion, ReachesTwoMetresWhateverItsNumbersSayAndWeakensOverTheSecond) {
    ExplosionParams& params = Object::Make().Add<ExplosionParams>();
    params.radius = 10;
    params.damage = 80;
    const struct {
        Target& target;
        float damage;
        PainDegree pain;
        // Points from the target's nearest face back to the blast. It is zero if the blast is
        // inside the target.
        Vector3 normal;
    } cases[] = {
        {MakeTargetAt(-0.2f), 80, PainDegree::Huge, Vector3::Zero},
        {MakeTargetAt(0.5f), 80, PainDegree::Huge, Vector3::Back},
        {MakeTargetAt(1.25f, Vector3::Up, "Player"), 60, PainDegree::Large, Vector3::Down},
        {MakeTargetAt(1.5f), 40, PainDegree::Medium, Vector3::Back},
        {MakeTargetAt(1.875f), 10, PainDegree::Small, Vector3::Back},
    };
    // A radius of 10 would still reach this one, so it shows that the limit of 2 m holds for the
    // search as well.
    Target& beyond = MakeTargetAt(2.1f);
    SetOff(Blast(), {.source = HitSource::Player, .tag = "Player", .params = &params});
    for (const auto& each : cases) {
        ASSERT_EQ(each.target.hits.size(), 1u);
        const HitEventArgs& hit = each.target.hits[0];
        EXPECT_EQ(std::tuple(hit.damage(), hit.pain, hit.normal), std::tuple(each.damage, each.pain, each.normal));
        EXPECT_EQ(std::tuple(hit.hitType(), hit.source, hit.tag),
                  std::tuple(HitType::Explosion, HitSource::Player, "Player"));
    }
    EXPECT_TRUE(beyond.hits.empty());
    // The limits are written into the caller's own component, not into a copy.
    EXPECT_EQ(std::pair(params.radius, params.falloffThickness), std::pair(2.0f, 1.0f));
}

TEST(Explosion, SparesWhatIsIgnoredShieldedOrItsOwn) {
    Object& blast = Pooled([](Object& object) {
        // An Explosion goes off as soon as it is added to an active object. The template must
        // therefore be inactive before it gets one, or it would explode here, before its own
        // colliders are set.
        object.setActive(false);
        ExplosionParams& params = object.Add<ExplosionParams>();
        params.raycast = true;
        params.ignoreExplosion = {"Player"};
        object.Add<Target>();
        object.Add<Explosion>().selfColliders = {&object.Add<SphereCollider>()};
    });
    // Stands between the blast and the two targets at 1 m in front, which matters because this
    // blast uses rays.
    Target& wall = MakeWall(0.7f);
    Target& hidden = MakeTargetAt(1);
    // Has the same place as the hidden target and differs only in its tag, yet it must be hit
    // behind the wall.
    Target& glass = MakeTargetAt(1, Vector3::Forward, "Glass");
    Target& comrade = MakeTargetAt(1, Vector3::Left, "Player");
    Target& otherLayer = MakeTargetAt(1, Vector3::Right);
    // Nothing stands between this target and the blast, so only its layer can spare it.
    otherLayer.object().setLayer(30);
    const Object& own = SetOff(blast);
    for (const Target* hit : {&wall, &glass}) EXPECT_EQ(hit->hits.size(), 1u);
    for (const Target* spared : {&hidden, &comrade, &otherLayer, own.Find<Target>()}) EXPECT_TRUE(spared->hits.empty());
    // The blast's own collider must be running when SetOff returns, whatever was done to it to
    // keep it out of the way.
    EXPECT_TRUE(own.Find<Collider>()->running());
}

// The force weakens like the damage: at 1.5 m it is 10 * (2 - 1.5) = 5. The expected velocities
// equal the impulses, which takes bodies with a mass of 1.
TEST(Explosion, PushesBodiesOutwards) {
    ExplosionParams& params = Object::Make().Add<ExplosionParams>();
    params.force = 10;
    params.forceMode = ForceMode::Impulse;
    params.ignoreForce = {"Player"};
    const Body& far = MakeTargetAt(1.5f, Vector3::Left).object().Add<Body>();
    // The blast is inside this cube, so there is no face to push against. The body is driven from
    // the blast towards its own centre at z = 0.3, with the whole force.
    const Body& around = MakeTargetAt(-0.2f).object().Add<Body>();
    const Body& firm = MakeTargetAt(1, Vector3::Right, "Player").object().Add<Body>();
    SetOff(Blast(), {.tag = {}, .params = &params});
    EXPECT_EQ(far.velocity(), Vector3(-5, 0, 0));
    EXPECT_EQ(around.velocity(), Vector3(0, 0, 10));
    EXPECT_EQ(firm.velocity(), Vector3::Zero);
}

// The cause must count from the blast's first moment, since the hit happens within SetOff. If it
// came later, the damage would be that of the blast's own component, not the 7 of the hitter's.
TEST(Explosion, KeepsWhatItIsToldBeforeItIsCreatedAndForgetsItInItsPool) {
    Object& hitter = Object::Make();
    ExplosionParams& params = hitter.Add<ExplosionParams>();
    params.damage = 7;
    Object& unpooled = Templates::Make([] {
        Object& object = Object::Make();
        object.setActive(false);
        object.Add<ExplosionParams>();
        object.Add<Explosion>();
    });
    Object& pooled = Blast();
    Target& target = MakeTargetAt(0.5f);
    // The pooled blast comes twice, so that its second round can reuse the object that the first
    // one gave back.
    for (Object* blast : {&unpooled, &pooled, &pooled}) {
        CacheManager::DestroyCache(&SetOff(*blast, {&hitter, nullptr, HitSource::Player, "Player", &params}));
        EXPECT_EQ(target.hits.back().damage(), 7);
        EXPECT_EQ(target.hits.back().hitter, &hitter);
    }
    // Spawned without a cause, the blast must fall back on its own numbers and name itself as the
    // hitter. Anything kept from the rounds before would show here as a damage of 7 or as the old
    // hitter.
    const Object* unconfigured = CacheManager::Spawn(&pooled, {}, {});
    EXPECT_EQ(target.hits.size(), 4u);
    EXPECT_EQ(target.hits.back().damage(), 100);
    EXPECT_EQ(target.hits.back().hitter, unconfigured);
    EXPECT_EQ(target.hits.back().source, HitSource::None);
    EXPECT_EQ(target.hits.back().tag, "Untagged");
}

// The crate has two colliders, so one blast can find it twice. The first hit sends it back to its
// pool; after that, neither the second collider may count as a hit nor the force reach its body.
TEST(Explosion, LeavesAloneWhatItsHitHasSentBackToAPool) {
    class Crate : public Component {
    public:
        int hits = 0;

        void Created() override { Find<EventManager>()->hit.Add(this, &Crate::HandleHit); }
        void HandleHit(EventManager::Sender, HitEventArgs&) {
            ++hits;
            CacheManager::DestroyCache(&object());
        }
    };
    Object& crates = Pooled([](Object& object) {
        object.Add<Crate>();
        object.Add<Body>();
        object.Add<BoxCollider>();
        object.Add<SphereCollider>();
    });
    // The reference stays usable after the hit, because a pooled object is put aside and not
    // destroyed.
    const Object& crate = *CacheManager::Spawn(&crates, {0, 0, 1}, {});
    Object& blast = Blast();
    ExplosionParams& params = Object::Make().Add<ExplosionParams>();
    params.force = 100;
    SetOff(blast, {.tag = {}, .params = &params});
    EXPECT_EQ(crate.Find<Crate>()->hits, 1);
    EXPECT_EQ(crate.Find<Body>()->velocity(), Vector3::Zero) << "it would begin its next life in flight";
}

TEST(Explosion, WithoutNumbersHitsNothing) {
    Target& target = MakeTargetAt(0.5f);
    // The object is active, so the explosion runs during this call and its messages are in the log
    // right after it.
    Object::Make().Add<Explosion>();
    const std::string log = TakeLog();
    EXPECT_NE(log.find("Explosion needs a ExplosionParams component"), log.npos);
    EXPECT_NE(log.find("ExceptionParams is null"), log.npos);
    EXPECT_TRUE(target.hits.empty());
}

// The second life shows that the first leaves nothing behind: the collider must run again, the
// wreck must be hidden again and the burning must take its full time once more.
TEST(ExplosiveObject, BurnsDownBlowsUpLeavesAWreckAndDoesSoAgainFromItsPool) {
    Object& barrels = Barrel();
    for (size_t life = 1; life <= 2; ++life) {
        Object& barrel = *CacheManager::Spawn(&barrels, {}, {});
        EXPECT_TRUE(barrel.Find<Collider>()->running());
        Health& health = barrel.Need<Health>();
        health.setCurrentHealth(60);
        // At 60 the barrel must not burn at all. At 20 a second, 5 seconds of fire would have used
        // up the 60 health.
        Play(5);
        EXPECT_EQ(health.currentHealth(), 60);
        EXPECT_TRUE(Active<Fire>().empty());

        health.setCurrentHealth(40);
        // After 1.9 of the 2 seconds, 40 - 1.9 * 20 = 2 health is left, so the barrel burns but
        // still stands.
        Play(1.9);
        EXPECT_EQ(barrel.FindAllBelow<Fire>().size(), 1u);
        // The blasts are not cleared away between the lives, so the second life starts with one
        // that is still active.
        EXPECT_EQ(Active<Explosion>().size(), life - 1);
        EXPECT_FALSE(barrel.Child("wreck")->active());
        Play(0.2);
        EXPECT_EQ(Active<Explosion>().size(), life);
        EXPECT_TRUE(Active<Fire>().empty());
        EXPECT_TRUE(barrel.Child("wreck")->activeInTree());
        EXPECT_FALSE(barrel.Find<Collider>()->running());
        // The explosion came 2 seconds after the fire began and the removal follows 1 second
        // later. By now 3.1 seconds have passed.
        Play(1);
        EXPECT_FALSE(barrel.active());
    }
    EXPECT_EQ(TakeLog(), "");
}

// The target's face at z = 5 is 1 m from the last barrel and 2.5 m from the one before. Only the
// end of the chain can reach it, which gives one hit with the full 150.
TEST(ExplosiveObject, SetsOffTheNextAndAllIsPutDownToWhoBeganIt) {
    Object& barrels = Barrel();
    for (const float z : {1.0f, 2.5f, 4.0f}) CacheManager::Spawn(&barrels, {0, 0, z}, {});
    Target& last = MakeTargetAt(5);
    Weapon& weapon = MakeWeapon(ProjectileType::Raycast, Tracer());
    Object& holder = Object::Make();
    SetOff(Blast(), {&holder, &weapon, HitSource::Enemy, "Opponent"}, {0, 0, -0.4f});
    // Too short for burning down, as 0.2 seconds of fire take only 4 health. Each barrel has to be
    // blown up by the one before it.
    Play(0.2);
    ASSERT_EQ(last.hits.size(), 1u);
    const HitEventArgs& hit = last.hits[0];
    EXPECT_EQ(std::tuple(hit.hitter.get(), hit.shooter.get(), hit.source, hit.tag, hit.damage()),
              std::tuple(&holder, &weapon, HitSource::Enemy, "Opponent", 150.0f));
    EXPECT_TRUE(Active<Fire>().empty());
}

TEST(ExplosiveObject, ThatIsKilledOutrightDoesNotBurnAfterwards) {
    Object& barrel = *CacheManager::Spawn(&Barrel(), {}, {});
    // Raises the event without touching the health. The blast must be there when the call returns,
    // with no time played.
    barrel.Need<EventManager>().RaiseDie(nullptr);
    EXPECT_EQ(Active<Explosion>().size(), 1u);
    EXPECT_TRUE(Active<Fire>().empty());
}

// The killed barrel still has its removal ahead, 1 second after the explosion. If that outlived
// the early return to the pool, it would take away the next barrel that uses the same object.
TEST(ExplosiveObject, ThatIsClearedAwayEarlyIsNotRemovedInItsNextLife) {
    Object& barrels = Barrel();
    Object& barrel = *CacheManager::Spawn(&barrels, {}, {});
    barrel.Need<Health>().Kill();
    CacheManager::DestroyCache(&barrel);
    // Without this the test would prove nothing, since another object would have no old removal
    // waiting.
    ASSERT_EQ(CacheManager::Spawn(&barrels, {}, {}), &barrel);
    Play(2);
    EXPECT_TRUE(barrel.active());
}

TEST(ExplosionSpread, ThrowsUpAFewPiecesAndSeldomMany) {
    Object& piece = Pooled([](Object& object) { object.Add<Body>(); });
    EventManager& events = Object::Make().Add<EventManager>();
    events.object().Add<ExplosionSpread>([&](ExplosionSpread& spread) {
        spread.explosive = &events;
        spread.spreadObjects = {&piece};
    });
    std::map<size_t, int> counts;
    for (int i = 0; i < 1000; ++i) {
        events.RaiseDie(nullptr);
        // Its own list, so the pieces can go back to their pool while the loop runs. They must all
        // go, or the next round would count them again.
        const std::vector<Body*> pieces = Active<Body>();
        ++counts[pieces.size()];
        for (Body* body : pieces) {
            EXPECT_GE(body->place().position().y, 0.2f);
            EXPECT_GT(body->velocity().y, 0);
            CacheManager::DestroyCache(&body->object());
        }
    }
    // Comes before the shares are looked up, because operator[] would add a missing count as zero.
    // With four counts and four shares that match, no other number of pieces occurred.
    EXPECT_EQ(counts.size(), 4u);
    for (const auto& [pieces, share] : {std::pair(3u, 8 / 32.0), {4u, 12 / 32.0}, {5u, 9 / 32.0}, {6u, 3 / 32.0}}) {
        // In 1,000 rounds a share of 12 / 32 = 0.375 strays by about 0.015, so 0.05 leaves room
        // for more than three times that.
        EXPECT_NEAR(counts[pieces] / 1000.0, share, 0.05) << pieces;
    }
}

TEST(ExplosionGUIIndicator, MarksItsObjectOrPointsToItFromTheEdge) {
    Object::Make().Add<Camera>().object().setTag(Camera::MainTag);
    auto& indicator = Object::Make().Add<ExplosionGUIIndicator>();
    indicator.explosion = Assets::Create<Texture>(4, 4);
    indicator.arrow = Assets::Create<Texture>(4, 4);
    // A reference to the live list, which shows the new shapes after each step without being
    // fetched again.
    const std::vector<DeveloperShape>& shapes = DeveloperScreen::shapes();

    indicator.place().setPosition({0, 0, 25});
    Steps(2);
    ASSERT_EQ(shapes.size(), 1u);
    EXPECT_EQ(shapes[0].place.center(), Vector2(960, 540));
    EXPECT_FLOAT_EQ(shapes[0].place.width, 30);
    EXPECT_EQ(shapes[0].color, Color(1, 0.5f, 0.5f));

    // A plain projection mirrors a point behind the camera and would send the arrow to the left
    // edge. Both positions must give the same picture.
    for (const float z : {5.0f, -5.0f}) { // far to the right, in front of the camera and behind it
        indicator.place().setPosition({100, 0, z});
        Steps();
        ASSERT_EQ(shapes.size(), 2u);
        EXPECT_LT((shapes[0].place.center() - Vector2(1920 - 33, 540)).length(), 0.01);
        EXPECT_LT((shapes[1].place.center() - Vector2(1920 - 15, 540)).length(), 0.01);
        EXPECT_NEAR(shapes[1].toScreen.TransformDirection({0, 1, 0}).x, 1, 0.001); // its lower end points to the right
    }
    Global::cutSceneEnable = true;
    Steps();
    EXPECT_TRUE(shapes.empty());
}

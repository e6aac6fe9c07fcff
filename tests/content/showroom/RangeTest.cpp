// Tests the showroom's shooting range: weapons, targets, cameras and triggers.
#include "content/showroom/range/Range.h"

#include <malloc.h>

#include "content/showroom/range/Finale.h"
#include "engine/picture/Light.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/storage/Files.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/gameplay/cameras/CameraLimitPlane.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "framework/gameplay/weapons/WeaponFlame.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"
#include "tests/Allocations.h"
#include "tests/content/showroom/Visitor.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Content::Range {
namespace {

using Lines = std::vector<std::string>;

// Records the damage that the targets take.
struct Wounds : Component {
    struct Wound {
        Vector3 point;
        float amount;
        // Compares point and amount exactly, without a tolerance. TheSameSeedGivesTheSameHits
        // relies on this to compare whole lists.
        bool operator==(const Wound&) const = default;
    };
    std::vector<Wound> all;

    // One recorder listens to all the given targets, so their hits end up in a single list, in the
    // order in which they happen. It lives on its own object in the current world, so it has to be
    // made after the scene is loaded.
    static Wounds& Of(const std::vector<Target*>& targets) {
        auto& wounds = Object::Make().Add<Wounds>();
        for (Target* target : targets) target->health().damage.Add(&wounds, &Wounds::Note);
        return wounds;
    }
    void Note(const Vector3& point, float amount, HitEventArgs&) { all.push_back({point, amount}); }
};

// Records the turrets in the order in which they fire.
struct Turns : Component {
    std::vector<const Weapons::Weapon*> order;
    // Shots of the same weapon in a row count as one turn: A A B B A is recorded as A B A.
    void Note(Weapons::Weapon& weapon, const Weapons::WeaponShootEventArgs&) {
        if (order.empty() || order.back() != &weapon) order.push_back(&weapon);
    }
};

// Finds targets by the name of their object. Deactivated ones are left out, unlike in the searches
// with true below, so a barrel that has blown up is no longer listed.
std::vector<Object*> AllNamed(std::string_view name) {
    std::vector<Object*> found;
    for (Target* target : World::Current().FindAll<Target>()) {
        if (target->object().name == name) found.push_back(&target->object());
    }
    return found;
}

// Each TEST_P runs twice, once with a finger and once with a mouse; Visitor turns the same steps
// into the input of one or the other.
class RangeTest : public testing::TestWithParam<Pointer>, public Visitor {
protected:
    RangeTest() : Visitor(GetParam()) {}
    // Runs after each test's body, so a complaint anywhere during the test makes it fail.
    void TearDown() override { EXPECT_EQ(Complaints(), Lines()); }

    static Target& TargetNamed(std::string_view name) { return Named(name).Need<Target>(); }

    // Expects that all copies have returned to their pools. The turrets never stop firing, so they are deactivated
    // first.
    void ExpectAllPutAway() {
        for (Object* sentry : AllNamed("Sentry")) sentry->setActive(false);
        // Gives the slowest effects time to fade and return.
        Wait(12);
        // Searches inactive objects as well, because a copy that has been put away is deactivated.
        // It counts as out if its flag says so or if it is still active. The barrels are copies
        // too, but they stand on the range, so they and no others must be out.
        for (const CacheBehavior* copy : World::Current().FindAll<CacheBehavior>(true)) {
            const bool isOut = !*copy->isCached || copy->object().active();
            EXPECT_EQ(isOut, copy->object().name == "Barrel") << copy->object().name;
        }
        for (const Weapons::WeaponFlame* flame : World::Current().FindAll<Weapons::WeaponFlame>(true)) {
            EXPECT_FALSE(flame->emitters.front()->emitting || flame->activers.front()->active());
        }
        EXPECT_EQ(Light::all().size(), 1u); // only the sun is left
        // Lights of shots are counted while they burn. A rest here would mean that one was not
        // signed off.
        EXPECT_EQ(Global::maxActiveLight, 0);
    }

    // Steers along the path with the stick until the film starts, and calls eachFrame after each
    // step. It stops after 2000 frames at the latest, so callers have to check that the film has
    // really begun.
    void WalkThePath(const std::function<void()>& eachFrame) {
        WalkTo({PathX, 0, -5});
        TurnTo({PathX, 0, 50});
        const Vector2 stick = MiddleOf("Stick");
        Down(stick);
        for (int frames = 0; frames < 2000 && !Global::cutSceneEnable; ++frames) {
            // In the view from above the stick moves in the directions of the screen.
            const Vector3 way = Vector3(PathX - position().x, 0, 4).normalized();
            // Takes the camera's turn about the vertical axis out of the direction, because the
            // stick is understood as seen by the camera, which changes along the path.
            const Vector3 seen = Quaternion::Euler(0, -The<Cameras>().place().eulerAngles().y, 0) * way;
            MoveTo(stick + Vector2(seen.x, seen.z) * 95);
            eachFrame();
        }
        Up();
    }
};

// Names the runs by pointer, as in By/RangeTest.AHoldCallsTheMortar/Finger.
INSTANTIATE_TEST_SUITE_P(By, RangeTest, testing::Values(Pointer::Finger, Pointer::Mouse),
                         [](const auto& info) { return info.param == Pointer::Finger ? "Finger" : "Mouse"; });

TEST_P(RangeTest, EveryWeaponHurtsAsItsValuesSay) {
    const struct {
        const char* gun;
        int slot;
        float damage; // of each hit; an explosion beside the target does less
        size_t hits;  // for one pull of the trigger; 0: as many as possible in the time
    } cases[] = {{"Rifle", 0, 20, 0},   {"Rifle", 1, 90, 1},   {"Handgun", 0, 50, 1},  {"SMG", 0, 17, 3},
                 {"SMG", 1, 12, 0},     {"Shotgun", 0, 15, 9}, {"Sniper", 0, 120, 1},  {"Flamer", 0, 12, 0},
                 {"Minigun", 0, 14, 0}, {"RPG", 0, 200, 1},    {"Missiles", 0, 60, 3}, {"Launcher", 0, 110, 1},
                 {"Grenade", 0, 130, 1}};
    CollectWeapons();
    // The table names 11 different guns, two of them with a second slot. Drawing one that is
    // missing would make the cases below pointless.
    ASSERT_EQ(shooter().gunCount(), 11);
    WalkTo({0.85f, 0, 1});
    Target& target = TargetNamed("Near target");
    // So much health that the target survives all 13 cases.
    target.health().Reset(1e5f, 1e5f);
    Wounds& wounds = Wounds::Of({&target});
    Pick(target);

    for (const auto& each : cases) {
        SCOPED_TRACE(each.gun + std::to_string(each.slot));
        Draw(each.gun);
        // The button switches to the gun's other projectile, so it is clicked just when the wrong
        // one is selected.
        if (shooter().gun()->selectedProjectileIndex() != each.slot) Click("Weapon");
        // Cleared after drawing, so that the list holds the hits of this case alone.
        wounds.all.clear();
        // A short pull where hits are counted exactly, a long one where the gun goes on firing.
        Fire(each.hits ? 0.1 : 1.5);
        // Lets slow projectiles arrive and explode, so that none of their hits is taken for the
        // next case's.
        Wait(3.5);

        // With 0 hits in the table, at least 8 are expected; otherwise the number must be exact,
        // such as 9 for the shotgun.
        each.hits ? [&] { EXPECT_EQ(wounds.all.size(), each.hits); }() : [&] { EXPECT_GE(wounds.all.size(), 8u); }();
        const bool isThrown = shooter().gun()->selectedProjectile().type == Weapons::ProjectileType::Curve;
        for (const Wounds::Wound& wound : wounds.all) {
            EXPECT_LE(wound.amount, each.damage);
            // Together with the line above, a straight shot must do exactly its damage: 20 for the
            // rifle. A thrown one may lie beside the target: 65 to 130 for the grenade.
            EXPECT_GE(wound.amount, isThrown ? each.damage / 2 : each.damage);
        }
    }
    ExpectAllPutAway();
}

TEST_P(RangeTest, BulletsAndFlamesStopAtTheWallButAGrenadeGoesOver) {
    CollectWeapons();
    WalkTo({-9, 0, 4});
    Target& hidden = TargetNamed("Hidden target");
    const Health& wall = Named("Wall").Need<Health>();
    Pick(hidden);
    for (const char* gun : {"Rifle", "Shotgun", "Sniper", "RPG"}) {
        Draw(gun);
        // The count is compared for each gun, so one that misses the wall can't hide behind the
        // hits of another.
        const int before = wall.hitCount();
        Fire(0.5);
        EXPECT_GT(wall.hitCount(), before) << gun;
    }

    Draw("Flamer");
    // The target has to be within the flame's range, or it would stay unhurt even without a wall.
    ASSERT_LT(Vector3::Distance(position(), hidden.center()), shooter().gun()->selectedProjectile().range);
    // Held down instead of using Fire, so that the flame is still burning when its particles are
    // looked at.
    Down(MiddleOf("Fire"));
    Wait(1.5);
    const ParticleSystem& fire = *shooter().gun()->selectedProjectile().flameParticle->emitters.front();
    // Makes sure that there are particles to check.
    EXPECT_GT(fire.particles().size(), 10u);
    // The wall stands between him and the target, so no particle may be further along z than the
    // wall, apart from 0.3 for its thickness.
    for (const Particle& particle : fire.particles()) EXPECT_LT(particle.position.z, wall.place().position().z + 0.3f);
    Up();
    // Covers the four guns as well as the flame, as the hits have been counted since the start.
    EXPECT_EQ(hidden.health().hitCount(), 0);

    // Steps back 5, to throw the grenade over the wall.
    WalkTo({-9, 0, -1});
    Draw("Grenade");
    Pick(hidden);
    Fire(0.1);
    EXPECT_TRUE(WaitUntil([&] { return hidden.health().hitCount() > 0; }, 4));
    ExpectAllPutAway();
}

TEST_P(RangeTest, TargetsCountAndComeBackAndOneBulletBlowsUpTheDump) {
    Target& target = TargetNamed("Near target");
    Pick(target);
    Type(KeyCode::Space, 0.8);
    // A target that has fallen must also be let go, so that he no longer aims at it.
    EXPECT_FALSE(target.isStanding() || shooter().picked);
    EXPECT_EQ(Tally::instance()->score(), target.points);
    Type(KeyCode::R);
    EXPECT_TRUE(WaitUntil([&] { return target.isStanding(); }, 5));
    // The clip is full again after the reload, which ran while the target was coming back.
    EXPECT_EQ(shooter().gun()->selectedProjectile().clipAmmo(), 30);

    const size_t barrels = AllNamed("Barrel").size();
    Pick(AllNamed("Barrel").front()->Need<Target>());
    // Pulled for a single frame, so that one bullet has to set off the whole chain.
    Fire(0.02);
    EXPECT_TRUE(Named("Lid").activeInTree());
    // Right after the shot the barrels are still there; they go up one after another within the
    // next 6 s.
    EXPECT_EQ(AllNamed("Barrel").size(), barrels);
    EXPECT_TRUE(WaitUntil([] { return AllNamed("Barrel").empty(); }, 6));
    // The chain counts for the player's streak, with at least one for each barrel.
    EXPECT_GE(Tally::instance()->streak(), static_cast<int>(barrels));
    ExpectAllPutAway();
}

TEST_P(RangeTest, AHoldCallsTheMortar) {
    Target& target = TargetNamed("Near target");
    Hold(OnScreen(target.place().position()), 0.7);
    EXPECT_FALSE(shooter().picked); // a long press is no tap
    // The shell needs time to arrive, so the target must not fall at once.
    EXPECT_TRUE(target.isStanding());
    EXPECT_TRUE(WaitUntil([&] { return !target.isStanding(); }, 4));
    ExpectAllPutAway();
}

TEST_P(RangeTest, ADroppedWeaponCanBeTakenUpOrGoesBackToItsPad) {
    Click("Drop");
    // He starts with one gun, and dropping the last one has no effect.
    EXPECT_EQ(shooter().gunCount(), 1);
    const Vector3 pad = Named("Pad Handgun").place().position();
    WalkTo(pad);
    // The reference stays valid while the gun is dropped and taken up, as it is the same object
    // throughout.
    Gun& handgun = *shooter().gun();
    ASSERT_EQ(handgun.object().name, "Handgun");

    WalkTo({0, 0, -3});
    Click("Drop");
    Wait(1);
    // Without the handgun he is back to the rifle.
    EXPECT_EQ(shooter().gun()->object().name, "Rifle");
    // After a second the gun has fallen to the ground.
    EXPECT_LT(handgun.place().position().y, 0.3f);
    WalkTo(handgun.place().position());
    EXPECT_EQ(shooter().gun(), &handgun);

    Click("Drop");
    // Left alone for 9 s, the gun returns to its pad; the second drop above was ended earlier by
    // walking to it.
    Wait(9);
    EXPECT_LT(Vector3::Distance(handgun.place().position(), pad), 1);
}

TEST_P(RangeTest, TheTurretsTakeTurnsAndFireAtWhoStepsOntoTheirGround) {
    auto& turns = Object::Make().Add<Turns>();
    const std::vector<Object*> sentries = AllNamed("Sentry");
    // Both turrets report to the same recorder, so its list shows how they alternate.
    for (Object* sentry : sentries) sentry->Need<Weapons::Weapon>().shoot.Add(&turns, &Turns::Note);
    const auto bothFire = [&] {
        return sentries[0]->Need<Weapons::Weapon>().isFiring() && sentries[1]->Need<Weapons::Weapon>().isFiring();
    };
    // WaitUntil gives false when the time runs out, so this expects that in 20 s there is no frame
    // in which both fire.
    EXPECT_FALSE(WaitUntil(bothFire, 20));
    EXPECT_GE(turns.order.size(), 5u);
    EXPECT_GT(Named("Steel plate").Need<Health>().hitCount(), 20);
    EXPECT_EQ(shooter().health().hitCount(), 0);

    WalkTo({18, 0, -2});
    WalkTo({18.5f, 0, 7});
    // Forgets the turns at the steel plate, so that the number below counts those after he came.
    turns.order.clear();
    EXPECT_FALSE(WaitUntil(bothFire, 8));
    EXPECT_GE(turns.order.size(), 3u);
    EXPECT_GT(shooter().health().hitCount(), 10);

    // A turret that is shot during its turn must not block the other one.
    WaitUntil([&] { return sentries[0]->Need<Weapons::Weapon>().isFiring(); }, 5);
    // Killed in the middle of its turn, when the other turret is waiting for it to finish.
    sentries[0]->Need<Health>().Kill();
    turns.order.clear();
    Wait(4);
    // A single entry, though the other one fires for 4 s: Note joins shots of the same weapon, and
    // no shot of the dead turret comes between them.
    EXPECT_EQ(turns.order, std::vector<const Weapons::Weapon*>{&sentries[1]->Need<Weapons::Weapon>()});

    WalkTo({18, 0, 0});
    // Shots that are still in the air may hit him for a moment after he has left, so the count
    // starts later.
    Wait(2);
    const int hits = shooter().health().hitCount();
    Wait(8);
    EXPECT_EQ(shooter().health().hitCount(), hits);
    // 8 s without a hit are enough to heal him, and the turret that was killed stands again.
    EXPECT_EQ(shooter().health().currentHealth(), 100);
    EXPECT_TRUE(sentries[0]->Need<Target>().isStanding());
}

TEST_P(RangeTest, EachCameraShowsHimAndLetsHimWalkAndShoot) {
    Target& target = TargetNamed("Near target");
    target.health().Reset(1e5f, 1e5f);
    Click("Quality"); // so that taps have to be converted to the smaller picture
    EXPECT_LT(Modules::ScreenQualityCamera::instance()->width(), Display::width());
    std::vector<Vector3> viewpoints;
    for (const char* view : ViewNames) {
        SCOPED_TRACE(view);
        Click(view);
        Wait(1);
        // Taken a second after the change of view, when the camera has settled.
        const Vector3 from = position();
        Down(MiddleOf("Stick"));
        // Pushes the stick straight up, which must lead him away from the camera in each view.
        MoveTo(MiddleOf("Stick") + Vector2(0, 90));
        Wait(0.2);
        Up();
        Wait(1);
        EXPECT_GT(Vector3::Dot(position() - from, The<Cameras>().place().forward()), 0.5f);
        EXPECT_TRUE(Display::area().Contains(OnScreen(position() + Vector3::Up)));
        // Relative to him, so that his own walking doesn't make two views look different.
        const Vector3 viewpoint = The<Cameras>().place().position() - position();
        // Each view has to differ from the earlier ones by more than 1, otherwise a button might
        // have changed nothing.
        for (const Vector3& other : viewpoints) EXPECT_GT(Vector3::Distance(viewpoint, other), 1);
        viewpoints.push_back(viewpoint);

        // Picks the target through this view's camera, so a wrong conversion from screen to world
        // would show as missing hits.
        Tap(OnScreen(target.center()));
        const int before = target.health().hitCount();
        Fire(0.3);
        EXPECT_GT(target.health().hitCount(), before);
        Tap({640, 560});
    }
}

TEST_P(RangeTest, HeZoomsAndTurnsTheView) {
    const Camera& camera = *Camera::Main();
    // A mouse zooms with its wheel, as double clicks aren't recognised.
    if (pointer == Pointer::Mouse) Input::Scroll({0, 1});
    // Two quick taps in the same place make the double tap that zooms for a finger.
    for (int taps = 0; taps < 2; ++taps) {
        Down({900, 500});
        Up();
        Wait(0.1);
    }
    Wait(1);
    // A smaller field of view means a closer picture.
    EXPECT_LT(camera.fieldOfView, 35);

    Click("Orbit");
    const OrbitCamera& orbit = The<OrbitCamera>();
    const float radius = orbit.radius(), around = orbit.aroundAngle();
    if (pointer == Pointer::Mouse) {
        // Both kinds of input must reach the same result: three notches equal a pinch by half, and
        // a stroke of 160 pixels equals a turn by 45 degrees.
        Input::Scroll({0, 3});
        Stroke({640, 400}, {160, 0});
    } else { // two fingers move apart by half, and turn by 45 degrees
        const Vector2 middle(640, 400);
        Input::PutFinger(0, middle - Vector2(100, 0));
        Input::PutFinger(1, middle + Vector2(100, 0));
        // In ten steps the arm grows from 100 to 150 and turns from 0 to 45 degrees. The fingers
        // stay opposite each other, so the middle doesn't move.
        for (float step = 1; step <= 10; ++step) {
            Frame();
            const Vector2 arm = (Quaternion::Euler(0, 0, 4.5f * step) * Vector3(100 + 5 * step, 0, 0)).xy();
            Input::MoveFinger(0, middle - arm);
            Input::MoveFinger(1, middle + arm);
        }
        // The loop runs its frame before moving the fingers, so the last move needs one more.
        Frame();
    }
    // Fingers 1.5 times as far apart bring the camera 1.5 times closer.
    EXPECT_NEAR(orbit.radius(), radius / 1.5f, 0.1);
    EXPECT_NEAR(orbit.aroundAngle(), around + 45, 1);
}

TEST_P(RangeTest, TheControlsCanBeMovedAndItRains) {
    const Vector2 before = MiddleOf("Fire");
    Click("Layout");
    // While the layout is being changed, a click on the button selects it and must not shoot.
    Click("Fire");
    Stroke(before, {-200, 150});
    // The clip is still full and he has not turned, so neither the click nor the stroke went
    // through to the game.
    EXPECT_EQ(shooter().gun()->selectedProjectile().clipAmmo(), 30);
    EXPECT_EQ(shooter().place().eulerAngles().y, 0);
    Click("Layout");
    EXPECT_LT(Vector2::Distance(MiddleOf("Fire"), before + Vector2(-200, 150)), 1);
    // Fire looks up where the button is now, so this shows that it works in its new place.
    Fire(0.3);
    EXPECT_LT(shooter().gun()->selectedProjectile().clipAmmo(), 30);

    const Light& sun = Named("Sun").Need<Light>();
    const float fair = sun.intensity;
    Click("Rain");
    Wait(3);
    EXPECT_LT(sun.intensity, fair / 2);
    EXPECT_GT(The<Framework::Effects::RainController>().particle->particles().size(), 300u);
    // Rain has dimmed the sun to less than half, so more than its fair value can only be a flash.
    EXPECT_TRUE(WaitUntil([&] { return sun.intensity > fair; }, 10)); // lightning
    Click("Rain");
    Wait(3);
    // Must be exactly the old value, not one that drifts with each shower.
    EXPECT_EQ(sun.intensity, fair);

    Click("Photo");
    EXPECT_EQ(Files::List(Files::persistentFolder() + "/Screenshots", "*.png").size(), 1u);
}

TEST_P(RangeTest, ThePathLeadsThroughEveryTriggerToTheFilm) {
    std::set<std::string> seen;
    const Vector3 carrier = Named("Carrier").place().position();
    // Notes what is happening in this frame. Many effects are short, so they are looked for in
    // each frame and gathered in a set, where repeats don't count.
    const auto look = [&] {
        const auto note = [&](const char* name, bool happens) {
            if (happens) seen.insert(name);
        };
        const auto& beam = The<Framework::Effects::LaserBeam>();
        note("beam on him", beam.isHit() && beam.hitDistance() < 4);
        note("carrier", Vector3::Distance(Named("Carrier").place().position(), carrier) > 1);
        note("burn", shooter().health().currentHealth() < 100);
        note("quake", The<CameraShake>().isShaking());
        note("slow motion", Time::scale() < 1);
        note("dash", The<Framework::Effects::CharacterTrail>().isActive());
        note("from above", The<Cameras>().view() == View::Isometric && The<IsometricCamera>().fastTarget);
        note("swing", The<IsometricCamera>().aroundAngle < 30);
        note("iso", The<IsoCamera>().look < 30);
        note("limit", CameraLimitPlane::instance()->limits.size() == 2);
    };
    WalkThePath(look);
    // One entry for each of the ten notes; if one is missing, the message prints those that were
    // seen.
    EXPECT_EQ(seen.size(), 10u) << testing::PrintToString(seen);
    ASSERT_TRUE(Global::cutSceneEnable);

    const auto& track = The<Sequence::EventTrack>();
    std::set<std::string> kinds;
    // typeid tells the actual type of each key, so the set has one name for each kind of event on
    // the track.
    for (int i = 0; i < track.keyCount(); ++i) kinds.insert(typeid(track.key(i)).name());
    EXPECT_EQ(kinds.size(), 19u);
    // Searched below the prize, because "Lid" is also the name of another object on the range.
    const Object& lid = *Named("Prize").FindNamed("Lid");
    // The lid's upward direction points down once it has been thrown over.
    EXPECT_TRUE(WaitUntil([&] { return lid.place().up().y < 0; }, 10));
    EXPECT_LT(lid.place().position().y, 1);
    EXPECT_TRUE(WaitUntil([] { return !Global::cutSceneEnable; }, 4));
    EXPECT_LT(Vector3::Distance(position(), StartPlace), 0.5f);

    // The sequence can be started again and again. This time Escape skips it.
    for (int walks = 0; walks < 2; ++walks) {
        Wait(1);
        WalkThePath([] {});
        Wait(1);
        // The lid is upright again, so the sequence has put the scene back before it started anew.
        EXPECT_GT(lid.place().up().y, 0.9f);
        EXPECT_TRUE(Global::cutSceneEnable);
        Type(KeyCode::Escape);
        Wait(1);
        // Skipping must clean up as the end of the film does: no film, no helicopter, and he is
        // back at the start.
        EXPECT_FALSE(Global::cutSceneEnable || Named("Helicopter").active());
        EXPECT_LT(Vector3::Distance(position(), StartPlace), 0.5f);
    }
    ExpectAllPutAway();
}

TEST(Range, TheSameSeedGivesTheSameHits) {
    Visitor visitor(Pointer::Mouse);
    const auto play = [&](uint64_t seed) {
        visitor.Enter(seed);
        // Made after Enter, which loads the scene with the targets that it listens to.
        const Wounds& wounds = Wounds::Of(World::Current().FindAll<Target>());
        visitor.WalkTo(Visitor::Named("Pad Minigun").place().position());
        visitor.Pick(AllNamed("Barrel").front()->Need<Target>());
        visitor.Fire(3);
        visitor.Hold(Visitor::OnScreen({3, 0, 12}), 0.7);
        visitor.Wait(4);
        // Returns a copy, which outlives the recorder when the next call enters the scene again.
        return wounds.all;
    };
    const auto first = play(7);
    // Two empty lists would be equal as well, so there must be enough hits to compare.
    EXPECT_GT(first.size(), 15u);
    EXPECT_EQ(play(7), first);
    // Another seed has to change the hits, otherwise chance would play no part and the equality
    // would say little.
    EXPECT_NE(play(8), first);
}

TEST(Range, FiftyLoadsDoNotGrowMemory) {
    Visitor visitor(Pointer::Finger);
    const auto visit = [&](int times) {
        for (int i = 0; i < times; ++i) { // the scene is left while everything is running
            Scenes::Load("Range");
            visitor.Frame();
            Visitor::The<Framework::Effects::RainController>().StartRain();
            Visitor::shooter().CallMortar({0, 0, 10});
            Visitor::shooter().Dash();
            visitor.Type(KeyCode::Space, 0.2);
        }
        // The number of bytes that malloc has handed out at this moment.
        return static_cast<long>(mallinfo2().uordblks); // 0 under the sanitizers, which find leaks on their own
    };
    // The first ten loads fill caches and pools that are meant to stay, so they are not counted as
    // growth.
    const long warm = visit(10);
    // Less than 16,000 bytes for 50 loads is under 320 for each, so even a small object left
    // behind by each load would show.
    EXPECT_LT(visit(50) - warm, 16'000);
    EXPECT_EQ(Visitor::Complaints(), Lines());
}

} // namespace
} // namespace Olvex::Content::Range

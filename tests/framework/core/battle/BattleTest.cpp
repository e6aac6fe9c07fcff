// Tests that a whole fight runs the same at any frame rate.
#include <gtest/gtest.h>

#include "engine/math/Ray.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Controller.h"
#include "framework/core/battle/Spawner.h"
#include "framework/core/battle/SpawnerFeed.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/scenes/Loading.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/ui/FadeScreen.h"
#include "tests/framework/core/battle/Dummy.h"

using Engine::Object;
using Engine::Scenes;
using Engine::Vector3;
using namespace Olvex::Framework;

namespace {

// Keeps the record of a fight. Recruits, the director and the listener all write to the one shared
// report, and whatever goes into a life or the story also goes into the course. Comparing the
// courses of two fights therefore compares their events and the order of these across recruits.
struct Report {
    std::map<int, std::string> lives; // the events in each recruit's life
    std::string story;                // a summary of the whole battle
    std::string course;               // all events
    int figures = 0;                  // how many figures were created for the recruits
    int fallen = 0;

    void Say(int recruit, const std::string& what) {
        lives[recruit] += what + " ";
        course += std::to_string(recruit) + " " + what + "\n";
    }
    void Tell(const std::string& what) {
        story += what + ", ";
        course += what + "\n";
    }
} report;

class Recruit : public Controller {
public:
    void Created() override {
        Controller::Created();
        // Counted when a figure is created, not when it comes back from the pool, so the number
        // shows how many were reused.
        ++report.figures;
        health()->kevlarChange.Add(this, &Recruit::LoseArmour);
        health()->healthChange.Add(this, &Recruit::LoseHealth);
    }
    void FrameStep() override {
        // The timer runs from the death on. It is ended before the recruit leaves, as the same
        // figure may live again.
        if (!leaves_.isEnabledAndOver()) return;
        leaves_.End();
        // The head's height tells whether the body has really fallen by now.
        report.Say(controllerId, Find<AnimatorRagdoller>()->head->place().position().y < 0.6f ? "lay" : "stood");
        DestroySelf();
    }

protected:
    // Prepares a figure for a life, perhaps not its first: it gets new armour, and its animator is
    // switched on again after the ragdoll.
    void Reboot() override {
        health()->setKevlar(40);
        Find<Engine::Animator>()->setEnabled(true);
    }
    void HandleDie(EventManager::Sender sender) override {
        Controller::HandleDie(sender);
        report.Say(controllerId, "died");
        ++report.fallen;
        auto* ragdoller = Find<AnimatorRagdoller>();
        // The fall comes before the push, which needs bodies that physics moves. The change of
        // velocity doesn't depend on mass.
        ragdoller->setIsRagdolled(true);
        ragdoller->rootChildBody->AddForce({0, 0, 3}, Engine::ForceMode::VelocityChange);
        // Leaves 2.2 seconds for the fall before the figure goes back.
        leaves_.Begin(2.2f);
    }

private:
    void LoseArmour(Health&, const HealthChangeEventArgs& args) {
        // Just losses are written down, so that filling up the armour for a new life leaves no
        // trace. Health is treated alike.
        if (args.deltaHealth > 0) report.Say(controllerId, "armour");
    }
    void LoseHealth(Health&, const HealthChangeEventArgs& args) {
        if (args.deltaHealth > 0) report.Say(controllerId, "health");
    }

    TimeWatch leaves_;
};

// Hands out the same figure at the camp's next location, with a new number for each recruit. The
// number names a life in the report, as the figures themselves are reused.
class Roster : public SpawnerFeed {
public:
    Engine::Ref<Object> figure;
    uint16_t nextId = 1;

    SpawnData GetNext() override {
        SpawnData next = GetNextLocation();
        next.templateObject = figure;
        next.controllerId = nextId++;
        return next;
    }
};

class Barracks : public Spawner {
protected:
    void InitializeSpawnedObject(Object& recruit, const SpawnData& data) override {
        // A figure that is still limp from its last life would be reported as crawling, which the
        // expected life doesn't contain.
        report.Say(data.controllerId, recruit.Find<AnimatorRagdoller>()->isRagdolled() ? "crawls" : "comes");
    }
};

// Uses slow motion when the first recruit falls, changes the music, and ends the battle's scene.
class Director : public Engine::Component {
public:
    Engine::Ref<AudioController> music;

    // Counts the armies, so it must be called for both before one of them can be beaten.
    void Watch(Barracks& barracks) {
        barracks.allDead.Add(this, &Director::EndBattle);
        ++armies_;
    }
    void Started() override {
        // Both events share a handler, which asks the controller which of them it was. The
        // instances must exist by now; BuildBattle makes them along with the director.
        SlowMotionController::instance()->startSlowMotion.Add(this, &Director::SeeSlowMotion);
        SlowMotionController::instance()->endSlowMotion.Add(this, &Director::SeeSlowMotion);
        FadeScreen::instance()->fadeOutCompleted.Add(this, &Director::SeeDark);
    }
    void FrameStep() override {
        // The flag is touched only once somebody has fallen, because the first condition ends the
        // test before. The first frame after that finds it false and goes on, and later ones
        // return here.
        if (report.fallen == 0 || std::exchange(isSerious_, true)) return;
        music->trigger("Battle")->Set();
        SlowMotionController::RaiseSlowAll(this, {.freez = 0.7f, .duration = 1.5f});
    }

private:
    void EndBattle(Spawner&) {
        // The battle isn't over until the second of the two armies is beaten.
        if (--armies_ > 0) return;
        report.Tell("victory");
        music->trigger("Calm")->Set();
        SceneLoadManager::instance()->Loading({"Camp"});
    }
    void SeeSlowMotion(SlowMotionController& controller) {
        report.Tell(controller.isSlowingMotion() ? "time stands still" : "time goes on");
    }
    void SeeDark() { report.Tell("darkness"); }

    int armies_ = 0;
    bool isSerious_ = false;
};

// Records which music is played.
class Listener : public Engine::Component {
public:
    // The music goes on while the scenes change, so the record must go on as well.
    void Created() override { object().SurviveSceneChanges(); }
    void FrameStep() override {
        std::string heard;
        for (const AudioState& state : Find<AudioController>()->states) {
            // A sound can be playing by name while its start still lies ahead on the sound clock,
            // so it counts only from then on.
            if (state.isPlaying() && state.startDspTime() <= Engine::Sound::now()) heard += " " + state.name;
        }
        // Written when the set of sounds changes, not at each frame, or the course would depend on
        // the frame rate. Names follow the order of the states, so Calm precedes Battle even when
        // it is the newcomer.
        if (heard != heard_) report.Tell("music:" + heard);
        heard_ = heard;
    }

private:
    std::string heard_;
};

// Fires at the recruits once a second, and sometimes throws a grenade.
class Gun : public Engine::Component {
public:
    // One gun serves both camps, so their recruits are hit in the same frame.
    std::vector<Engine::Ref<Barracks>> barracks;

    void Started() override { start_ = Engine::Time::now(); }
    void FrameStep() override {
        // Shots are due 0.2, 1.2, 2.2 seconds after the start and so on. Reckoning from the start
        // and not from the last shot keeps the delay of single frames from adding up, which would
        // differ between frame rates.
        if (Engine::Time::now() < start_ + 0.2f + static_cast<float>(shots_)) return;
        ++shots_;
        for (const Engine::Ref<Barracks>& each : barracks) {
            if (each->aliveObjects().empty()) continue;
            const Vector3 target =
                each->aliveObjects()[0]->Find<AnimatorRagdoller>()->rootChildBody->place().position();
            // The count has gone up already, so the fourth, eighth and so on are grenades.
            shots_ % 4 ? Shoot(target) : Throw(target);
        }
    }

private:
    void Shoot(const Vector3& target) {
        // Begins five units in front of the hips and runs through them. If nothing is struck, the
        // check fails and returns before the result is used.
        const auto struck = Engine::Physics::CastRay({target - Vector3::Forward * 5, Vector3::Forward});
        ASSERT_TRUE(struck);
        Strike(*struck->collider, HitType::Bullet, 25);
    }
    void Throw(const Vector3& target) {
        // The centre is half a unit above the hips. Each collider in reach gets its own hit, so
        // one body could be struck more than once.
        for (Engine::Collider* struck : Engine::Physics::FindInSphere(target + Vector3::Up * 0.5f, 0.3f)) {
            Strike(*struck, HitType::Explosion, 30);
        }
    }
    void Strike(Engine::Collider& struck, HitType type, float damage) {
        HitEventArgs hit(&object(), nullptr, type, HitSource::Enemy, nullptr);
        hit.setDamage(damage);
        // Colliders without events, such as the ground's, take no damage.
        if (auto* events = struck.Find<EventManager>()) events->RaiseHit(this, hit);
    }

    float start_ = 0;
    int shots_ = 0;
};

AudioController& MakeMusic() {
    return Object::Make("music").Add<AudioController>([](AudioController& music) {
        music.object().Add<Listener>();
        for (const auto& [name, other] : {std::pair{"Calm", "Battle"}, {"Battle", "Calm"}}) {
            AudioState& state = music.states.emplace_back();
            state.name = name;
            // Ten minutes outlast the 65 seconds of a fight, so music changes because of a trigger
            // and not because a clip ends.
            state.clip = Engine::Assets::Create<Engine::SoundClip>(600.0);
            AudioTransition& away = state.transitions.emplace_back();
            // The trigger has the name of the state it leads to, so setting Battle moves from Calm
            // to Battle.
            away.destination = away.trigger = other;
            away.waitForBreakPoint = false;
            away.crossFade = true;
            // The old music fades for longer than the new one, so for a while both are heard, as
            // the story expects.
            away.fadeOut = 1;
            away.fadeIn = 0.6f;
            music.triggers.push_back(name);
        }
        music.defaultState = "Calm";
    });
}

void BuildBattle() {
    // The template for the pool: a complete dummy that can be reused and reports its life. It dies
    // 0.15 seconds after its health is gone.
    Object& figure = Engine::Templates::Make([] {
        Object& recruit = MakeDummy(MakeDummyController());
        recruit.Need<Health>().dieDelay = 0.15f;
        recruit.Add<CacheBehavior>();
        recruit.Add<Recruit>();
    });
    Object::Make("ground").Add<Engine::BoxCollider>([](Engine::BoxCollider& box) {
        box.setCenter({0, -0.5f, 0});
        box.setSize({100, 1, 100});
    });
    Object::Make("pools").Add<CacheGroup>([&](CacheGroup& group) {
        group.caches.emplace_back().templateObject = &figure;
        // Fewer than the ten recruits, so the fight depends on the fallen coming back.
        group.caches[0].cacheSize = 4;
    });
    Object::Make("scenes").Add<SceneLoadManager>();
    Object::Make("fade screen").Add<FadeScreen>().startValue = 0;
    Object::Make("slow motion").Add<SlowMotionController>();
    Director& director = Object::Make("director").Add<Director>();
    director.music = &MakeMusic();
    Gun& gun = Object::Make("gun").Add<Gun>();
    // The camps differ in place, in the recruits' numbers and in their timing, so both ways of
    // spacing arrivals are tried in one fight.
    for (const float x : {-10.0f, 10.0f}) {
        Object& camp = Object::Make("camp");
        Roster& roster = camp.Add<Roster>();
        roster.figure = &figure;
        roster.nextId = x < 0 ? 101 : 201;
        // Five recruits share three locations, so the fourth begins again at the first.
        roster.cycleLocations = true;
        for (const float beside : {0.0f, 2.0f, 4.0f}) {
            Object& location = camp.MakeChild();
            location.place().setPosition({x + beside, 0, 0});
            roster.locations.push_back(&location);
        }
        Barracks& barracks = camp.Add<Barracks>();
        barracks.feed = &roster;
        barracks.interval = x < 0 ? 2 : 1.4f;
        barracks.spawnCount = 5;
        // True for the right camp alone, which has the shorter interval too.
        barracks.deadInterval = x > 0;
        gun.barracks.push_back(&barracks);
        director.Watch(barracks);
    }
}

void BuildLoading() {
    report.Tell("the loading scene");
    Object::Make("loading").Add<Loading>();
}

void BuildCamp() { report.Tell("the camp"); }

// Runs one fight from an empty report to the end of the world and returns a copy, so a later fight
// can't change it. Nothing waits for real time: at 30 frames a second, 65 seconds are 1950 frames.
Report Fight(int framesPerSecond) {
    report = {};
    Scenes::Register("Battle", &BuildBattle);
    Scenes::Register("Loading", &BuildLoading);
    Scenes::Register("Camp", &BuildCamp);
    Scenes::Load("Battle");
    Engine::ManualClock clock;
    for (int frame = 0; frame < 65 * framesPerSecond; ++frame) {
        // The clock moves by the same step as the world, so what follows the clock and what
        // follows the frames stay together.
        clock.Advance(1.0 / framesPerSecond);
        Engine::World::Current().RunFrame(1.0 / framesPerSecond);
    }
    // Ends what the fight has left, the music that outlives its scene included, before the next
    // one begins.
    Engine::World::Current().End();
    return report;
}

// Timers that don't end together are at least a tenth of a second apart, so that the frame rate makes no difference.
TEST(Battle, TakesTheSameCourseAtAnyFrameRate) {
    const Report slow = Fight(30);
    // Five recruits from each of the two camps.
    EXPECT_EQ(slow.lives.size(), 10u);
    for (const auto& [recruit, life] : slow.lives) {
        // Two hits use up the armour, five more take the health, and the body is found lying when
        // it leaves.
        EXPECT_EQ(life, "comes armour armour health health health health health died lay ") << recruit;
    }
    EXPECT_LT(slow.figures, 10) << "the fallen come back";
    // Both names appear together while one music fades into the other. The last change ends before
    // the screen is dark.
    EXPECT_EQ(slow.story,
              "music: Calm, time stands still, music: Calm Battle, music: Battle, time goes on, "
              "victory, music: Calm Battle, music: Calm, darkness, the loading scene, the camp, ");
    for (const int rate : {50, 60}) {
        const Report other = Fight(rate);
        // The number of figures isn't compared, as it is no part of the course.
        EXPECT_EQ(other.course, slow.course) << rate;
    }
}

} // namespace

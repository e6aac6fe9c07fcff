// Tests the areas that hurt whoever stands in them.
#include "framework/gameplay/triggers/DamageTrigger.h"

#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HealthCollider.h"
#include "tests/Allocations.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Rehearsal;

namespace {

// Stands for a body that can be hurt. Hits on its parts arrive through the one EventManager beside
// it, so the count is for the whole body.
class Victim : public StaticBehaviour {
public:
    int hits = 0;
    HitEventArgs last;
    std::vector<Ref<Collider>> parts;
    std::function<void()> onHit;

protected:
    void HookEvents() override { events()->hit.Add(this, &Victim::HandleHit); }

private:
    void HandleHit(EventManager::Sender, HitEventArgs& hit) {
        ++hits;
        // Kept as a copy, since the event is handed over by reference. onHit comes last, so a hit
        // is counted even if the test destroys the fire in it.
        last = hit;
        if (onHit) onHit();
    }
};

class DamageTriggerTest : public testing::Test {
protected:
    DamageTriggerTest() {
        fire.object().setTag("Opponent");
        BoxCollider& volume = fire.object().Add<BoxCollider>();
        // Reaches 10 units from the centre in each direction, which holds the victims until a test
        // moves them by 50.
        volume.setSize({20, 20, 20});
        volume.setTrigger(true);
        fire.object().Add<Body>().setKinematic(true);
        // With no tags the fire hurts anybody; the victims here carry none.
        fire.tags.clear();
    }

    // Creates a victim with colliders at these distances from the centre of the fire.
    static Victim& MakeVictim(std::initializer_list<float> distances = {1}) {
        Object& body = Object::Make();
        EventManager& events = body.Add<EventManager>();
        Victim& victim = body.Add<Victim>();
        for (const float distance : distances) {
            Object& part = body.MakeChild();
            // The half unit is half the width of a box, so the distance is that of its near face:
            // 1.5 puts the centre at 2.
            part.place().setLocalPosition({distance + 0.5f, 0, 0});
            part.Add<EventManager>();
            // Points past the part's own EventManager to that of the body, which makes several
            // colliders one victim.
            part.Add<HealthCollider>().health = &events;
            victim.parts.push_back(&part.Add<BoxCollider>());
        }
        return victim;
    }

    DamageTrigger& fire = Object::Make().Add<DamageTrigger>();
};

TEST_F(DamageTriggerTest, HitsABodyAtOnceAndThenOnceInEachInterval) {
    Victim& victim = MakeVictim({1, 2});
    Object::Make("a stone").Add<BoxCollider>();
    Pass(0.125);
    EXPECT_EQ(victim.hits, 1);
    // Taken after the first hit, so that just the steady running is measured, and that must not
    // allocate.
    const size_t before = allocations();
    Pass(2.25);
    EXPECT_EQ(allocations(), before);
    EXPECT_EQ(victim.hits, 3);

    // The body has a second collider in the fire and stays a victim until that one has left too.
    victim.parts[0]->place().Move({0, 50, 0});
    Pass(0.125);
    EXPECT_FALSE(fire.Contains(*victim.parts[0]));
    EXPECT_TRUE(fire.Contains(*victim.events()));
    victim.place().Move({0, 50, 0});
    Pass(0.125);
    EXPECT_FALSE(fire.Contains(*victim.events()));
    victim.place().Move({0, -50, 0});
    Pass(0.125);
    // About 2.75 seconds have passed, and the next regular hit was due at 3, so the fourth can
    // come just from the return.
    EXPECT_EQ(victim.hits, 4) << "who comes back is hit at once";
    EXPECT_EQ(Logged(), Lines());
}

TEST_F(DamageTriggerTest, HitsTheNearestPartWeakerWithTheDistance) {
    fire.decreaseByDistance = true;
    fire.hitType = HitType::Flame;
    fire.userData = &fire;
    // The nearest part is neither the first nor the last, so a search that stops early or keeps
    // the last one would be caught.
    Victim& near = MakeVictim({2, 1.5f, 1.75f});
    Victim& far = MakeVictim({4});
    Pass(1.125);
    EXPECT_FLOAT_EQ(near.last.damage(), 50);
    EXPECT_EQ(near.last.affectedCollider, near.parts[1]);
    EXPECT_EQ(near.last.normal, Vector3::Left);
    EXPECT_EQ(near.last.hitType(), HitType::Flame);
    EXPECT_EQ(near.last.source, HitSource::Enemy);
    EXPECT_EQ(near.last.tag, "Opponent");
    EXPECT_EQ(near.last.userData, &fire);
    // A hit whose damage has fallen to zero is still delivered and counted.
    EXPECT_EQ(far.hits, 2);
    EXPECT_EQ(far.last.damage(), 0);

    // The next nearest is now the part at 1.75, not the one at 2 that comes first in the list.
    near.parts[1]->object().Destroy();
    Pass(1);
    EXPECT_EQ(near.last.affectedCollider, near.parts[2]);
}

TEST_F(DamageTriggerTest, RestsWhileItsOwnerIsDeadOrTheGameIsPaused) {
    fire.owner = &Object::Make().Add<EventManager>().object().Add<Health>();
    fire.owner->Kill();
    Victim& victim = MakeVictim();
    Pass(1.5);
    EXPECT_EQ(victim.hits, 0);
    fire.owner->Reset(1);
    Pass(0.125);
    EXPECT_EQ(victim.hits, 1);
    Global::isGamePaused = true;
    // Three more hits would fall due in this time.
    Pass(3);
    EXPECT_EQ(victim.hits, 1);
}

TEST_F(DamageTriggerTest, ForgetsThoseWhoVanishAndGoesOnWithTheOthers) {
    Victim& gone = MakeVictim();
    Victim& hidden = MakeVictim();
    Victim& stays = MakeVictim();
    Pass(0.125);
    gone.object().Destroy();
    hidden.parts[0]->setEnabled(false);
    Pass(1.75);
    // One of those who vanished is dropped in each round of hits: the index is 1 after the round
    // at one second and 0 after that at two. The one who stays must not miss a hit when the list
    // shifts.
    EXPECT_EQ(fire.IndexOf(*stays.events()), 1);
    Pass(0.5);
    EXPECT_EQ(fire.IndexOf(*stays.events()), 0);
    EXPECT_EQ(stays.hits, 3);
}

TEST_F(DamageTriggerTest, AHitMaySwitchItOffOrDestroyIt) {
    Victim& first = MakeVictim();
    Victim& second = MakeVictim();
    Pass(0.125);
    first.onHit = [&] { fire.object().setActive(false); };
    Pass(1);
    // Two hits come from the first round. In the second the first victim switches the fire off,
    // and the other must no longer be hit.
    EXPECT_EQ(first.hits + second.hits, 3);
    EXPECT_FALSE(fire.Contains(*second.events()));

    // Must come before the fire is switched on again, since both are then hit at once and the
    // handler would switch it off anew.
    first.onHit = nullptr;
    fire.object().setActive(true);
    Pass(0.125);
    EXPECT_EQ(first.hits + second.hits, 5);
    first.onHit = [&] { fire.object().Destroy(); };
    Pass(3);
    // One more hit, the one that destroys the fire; the rest of the three seconds brings none.
    EXPECT_EQ(first.hits + second.hits, 6);
    EXPECT_EQ(Logged(), Lines());
}

} // namespace

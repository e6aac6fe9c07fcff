// Tests what the computer's commander notices: units, grenades and whoever hunts him.
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "tests/content/battle/ai/Duel.h"

using namespace Duelling;
using Found = OpponentSensor::Units;

namespace {

class OpponentSensorTest : public Duel {
protected:
    OpponentSensorTest() { OpenForHandlers(); }

    OpponentSensor& sensor() const { return *opponent->Find<OpponentSensor>(); }
    // The filter accepts every unit, so the result is the sensor's whole list of hunters in its
    // own order.
    Found hunters() const {
        return sensor().GetHunters([](const UnitActor&) { return true; });
    }
};

TEST_F(OpponentSensorTest, FindsTheLivingUnitsOfEachSideByKindAndDistance) {
    Dummy& distant = AddDummy(Rusher, {0, 0, -9});
    Dummy& veteran = AddDummy(UnitNames::VeteranSWAT, {0, 0, 6}); // an extra unit that rushes
    Dummy& drone = AddDummy(Drone, {0, 30, 1});
    Dummy& grenadier = AddDummy(Grenadier, {0, 0, -14});
    Dummy& own = AddDummy(Rusher, {0, 0, 10}, false);
    AddDummy(Rusher, {0, 0, 10}).health()->Kill();

    // The commander stands at z = 11, so the veteran is 5 m away and `distant` 20 m. The dead
    // rusher would be nearest of all, but doesn't count.
    EXPECT_EQ(sensor().GetEnemies(UnitCategory::Rusher, true), (Found{&veteran, &distant}));
    EXPECT_NEAR(distant.distance, 20, 0.5f);
    EXPECT_EQ(sensor().GetFriends(UnitCategory::Rusher, false), Found{&own});
    EXPECT_EQ(sensor().GetExpWeaponTargetUnits(true), (Found{&drone, &grenadier}));
    Play(0.7f);
    // This list is renewed only now and then, hence the wait. The drone comes before `distant`
    // although it's 30 m up: height doesn't count.
    EXPECT_EQ(sensor().closestEnemies, (std::vector<Ref<UnitActor>>{&veteran, &drone, &distant}));

    hero->place().setPosition({-12, 0, 9});
    // The hero is 12 m to the side, but only the 2 m along the field are measured.
    EXPECT_NEAR(sensor().distanceToOpponent(), 2, 0.5f);
}

TEST_F(OpponentSensorTest, FollowsGrenadesThatRoll) {
    GrenadeBullet& first = DropGrenade({0, 0, 2});
    GrenadeBullet& second = DropGrenade({0, 0, 6});
    EXPECT_EQ(sensor().GetClosestGrenade(), &second);
    EXPECT_EQ(hero->Find<OpponentSensor>()->GetClosestGrenade(), nullptr) << "the player's sensor sleeps";

    first.place().setPosition({0, 0, 9});
    // The new order needs a refresh, while a grenade that is switched off is skipped at once.
    Play(0.7f);
    EXPECT_EQ(sensor().GetClosestGrenade(), &first);
    first.object().setActive(false); // like a grenade in its pool
    EXPECT_EQ(sensor().GetClosestGrenade(), &second);
}

TEST_F(OpponentSensorTest, KeepsAHunterForAsLongAsItIsADanger) {
    Dummy& fallen = AddDummy(Rifleman, {0, 0, -4});
    Dummy& fickle = AddDummy(Rifleman, {0, 0, -3});
    Dummy& sniper = AddDummy(Sniper, {0, 0, -2});
    Dummy& rifleman = AddDummy(Rifleman, {0, 0, -1});
    // The rifleman hunts twice but must be listed once.
    for (Dummy* unit : {&fallen, &fickle, &sniper, &rifleman, &rifleman}) unit->Hunt(*opponent);
    Play(0.7f);
    EXPECT_EQ(hunters(), (Found{&rifleman, &sniper, &fickle, &fallen}));

    fallen.health()->Kill();
    fickle.setTargetActor(hero.get());
    // A sniper who stops aiming is forgotten; a rifleman who does so stays a hunter.
    for (Dummy* unit : {&sniper, &rifleman}) unit->Find<WalkerInput>()->setIsAim(false);
    Play(0.7f);
    EXPECT_EQ(hunters(), Found{&rifleman});
}

} // namespace

// Tests the spawners: their queues, covers and pools, and what they do on the guest's device.
#include "engine/picture/Light.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitCache.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/Units.h"
#include "tests/content/battle/maps/OnAMap.h"
#include "tests/game/net/NotingRelay.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Olvex::Framework;

namespace {

constexpr uint8_t RiflemanId = 9, SniperId = 2, TankId = 21;

class Spawning : public OnAMap {
protected:
    // The sides start unswitched, with the player's end at negative z. The test of the side switch
    // counts from there.
    Spawning() {
        GameBoard::ValidateOpponent();
        Load(BattleScene::Village);
    }

    // The answer may change from call to call, because a unit can have several spawners and those
    // without a free cover are left out. A test that needs one spawner throughout keeps the
    // reference.
    static UnitSpawner& SpawnerOf(uint8_t unit, bool player = true) {
        return *Ref(SceneSpawners::instance()->GetSpawner(unit, player));
    }
    static UnitEntity& EntityOf(uint8_t unit) { return *Units::instance()->GetUnit(unit); }
    static uint16_t IdOf(const Object& unit) { return unit.Need<Actor>().controllerId; }
};

TEST_F(Spawning, OrderedUnitsComeOneInEachIntervalWithTheirSideAndIdsOfTheirOwn) {
    UnitSpawner& foot = SpawnerOf(RiflemanId, false);
    // The generator is shared by all actors, so without this the ids would depend on what was
    // created earlier.
    Actor::ResetIdGenerator();
    EXPECT_EQ(foot.SpawnUnit(EntityOf(RiflemanId), ActorType::EnemyFriend, 2), 2);
    // The energy of both units counts as alive from the order on, before either of them has
    // appeared.
    EXPECT_EQ(SceneUnitState::instnace()->opponentUnitsAlive(), 2 * EntityOf(RiflemanId).energyCost);

    // The first unit comes almost at once and the second only after the interval, so there is one
    // after 0.3 s and both are there after 2.3 s.
    Play(0.3f);
    EXPECT_EQ(foot.aliveObjects().size(), 1u);
    Play(2);
    ASSERT_EQ(foot.aliveObjects().size(), 2u);
    EXPECT_EQ(IdOf(*foot.aliveObjects()[0]), 102);
    EXPECT_EQ(IdOf(*foot.aliveObjects()[1]), 103);
    EXPECT_EQ(foot.aliveObjects()[1]->Need<Actor>().actorType(), ActorType::EnemyFriend);
}

TEST_F(Spawning, AKindThatItDoesNotSupportIsNeitherQueuedNorPaid) {
    UnitSpawner& foot = SpawnerOf(RiflemanId);
    EXPECT_EQ(foot.SpawnUnit(EntityOf(TankId), ActorType::PlayerFriend, 2), 0);
    // This looks at the newest entry, so it has to come before the next refused order.
    EXPECT_EQ(Log::recent().back().message, "invalid spawner feed for unit id: 21");
    // The form that takes an id and a place, which the guest uses, refuses the unit as well.
    EXPECT_EQ(foot.SpawnUnit(TankId, 200, {}, {}, ActorType::PlayerFriend), 0);
    EXPECT_EQ(foot.spawnCount, 0);
    EXPECT_EQ(SceneUnitState::instnace()->playerUnitsAlive(), 0);
    // Nothing was queued, so a direct call has nothing to spawn.
    EXPECT_FALSE(foot.Spawn());
}

TEST_F(Spawning, AnUnknownUnitIsSkippedAndHoldsNobodyUp) {
    UnitSpawner& foot = SpawnerOf(RiflemanId);
    // Listing the id as supported gets it past the check of the feed, so that it fails only later,
    // when the unit is looked up.
    foot.spawnerFeed()->supportedUnits.push_back(200);
    foot.SpawnUnit(200, 1);
    foot.SpawnUnit(UnitNames::DefenderRifleSoldier, 1);
    Play(1);
    // Exactly one message shows that the unknown unit is dropped and not tried again. The rifleman
    // queued behind it still comes out within the second.
    EXPECT_EQ(std::ranges::count(Log::recent(), "can not find unit id: 200", &LogEntry::message), 1);
    EXPECT_EQ(foot.aliveObjects().size(), 1u);
}

TEST_F(Spawning, TheHostReportsItsUnitsAndTheGuestSpawnsThemWhereHeSays) {
    const NotingRelay& relay = Object::Make().Add<NotingRelay>();
    UnitSpawner& foot = SpawnerOf(RiflemanId);
    // With 1 and 2 this device is the host. Further down the swapped numbers make it the guest.
    BattleManager::SetGameMode(GameMode::FriendBattle, 1, 2, false, false);
    Actor::ResetIdGenerator();
    foot.SpawnUnit(RiflemanId, 1);
    ASSERT_TRUE(foot.Spawn());
    // The report holds the unit, the id of its controller and the spawner, which is what the guest
    // needs to spawn the same one.
    const std::string report = "UnitSpawned 9 102 " + std::to_string(foot.spawnerId) + "; ";
    EXPECT_EQ(relay.told, report);

    BattleManager::SetGameMode(GameMode::FriendBattle, 2, 1, false, false);
    // The guest takes the id 777 from the host instead of drawing one from its own generator. The
    // turn of 90 degrees points the unit along the x axis.
    foot.SpawnUnit(RiflemanId, 777, {3, 0, -7}, Quaternion::Euler(0, 90, 0), ActorType::PlayerFriend);
    ASSERT_TRUE(foot.Spawn());
    const Object& unit = *foot.aliveObjects().back();
    EXPECT_EQ(IdOf(unit), 777);
    EXPECT_LT(Vector3::Distance(unit.place().position(), {3, 0, -7}), 0.1f);
    EXPECT_GT(unit.place().forward().x, 0.99f);
    // Two units have been spawned in this test, but the count holds the energy of one.
    EXPECT_EQ(SceneUnitState::instnace()->playerUnitsAlive(), EntityOf(RiflemanId).energyCost);
    // The text hasn't grown, so the guest reports nothing back.
    EXPECT_EQ(relay.told, report);
}

TEST_F(Spawning, ASpawnerIsNotOfferedWhileAllItsCoversAreTaken) {
    // Each round asks for the spawner anew, because the choice of the spawner is part of what is
    // being counted.
    const auto terraces = [] {
        int count = 0;
        for (int i = 0; i < 100; ++i) count += SpawnerOf(SniperId).GetRandomFreeCover() == &CoverWith(12);
        return count;
    };
    // Cover 12 should come up about every second time. In 100 rounds the standard deviation is 5,
    // so a margin of 20 is four times that.
    EXPECT_NEAR(terraces(), 50, 20);

    // Any controller can occupy a cover, so an empty one is enough here.
    CoverWith(12).actor = &Object::Make().Add<Controller>();
    // If the taken cover were still offered half of the time, 20 rounds would all pass only about
    // once in a million runs.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(&SpawnerOf(SniperId), &SpawnerOf(RiflemanId));
    EXPECT_FALSE(SceneSpawners::instance()->GetSpawner(200, true));
}

TEST_F(Spawning, VehiclesTakeTheTwoPathsInTurn) {
    // A bare cart takes the place of the tank's model. It has just the parts that let it be
    // steered and moved, so the test depends on no real figure.
    Templates::Register(EntityOf(TankId).gamePath(), [] {
        Object& cart = Object::Make("cart");
        cart.Add<EventManager>();
        cart.Add<VehicleInput>();
        cart.Add<VehicleLocomotion>();
    });
    UnitSpawner& road = SpawnerOf(TankId, false);
    // Three are queued at once and then spawned by direct calls, without waiting for the interval.
    // The third shows that the turn comes back to the first path.
    road.SpawnUnit(TankId, 3);
    for (const float x : {3.5f, -9.0f, 3.5f}) {
        ASSERT_TRUE(road.Spawn());
        const Object& cart = *road.aliveObjects().back();
        EXPECT_LT(Vector3::Distance(cart.place().position(), {x, 0, 30}), 0.01f);
        // The opponent's vehicles start at z = 30 and must face the player's end, which is towards
        // negative z.
        EXPECT_LT(cart.place().forward().z, -0.99f);
        EXPECT_TRUE(cart.Need<VehicleLocomotion>().isMoving());
    }
}

TEST_F(Spawning, ASideSwitchHandsTheOtherEndToThePlayerAndASecondOneHandsItBack) {
    SceneSideSwitcher& switcher = *SceneSideSwitcher::instance();
    switcher.sunLight = &Object::Make().Add<Light>();
    switcher.sunLightIntensity = 0.25f;
    // The number of covers is taken before the first switch, to show that switching neither loses
    // covers nor lists them twice.
    const size_t listed = CoverHost::GetCovereds(true).size();

    for (const bool switched : {true, false}) {
        // True means "switch" and not "be switched", so the second call undoes the first.
        switcher.ValidateScene(true);
        // Ids at the far end are 100 higher than their counterparts. After the first switch the
        // player starts at 103, 104 and 125 and the opponent at 3, 4 and 25. After the second it
        // is the other way round.
        const int own = switched ? 100 : 0, other = 100 - own;
        const PlayerStart& starts = *PlayerStart::instance();
        EXPECT_EQ(std::vector<int>({starts.player->coverId, starts.playerFriend->coverId, starts.playerInvader->coverId,
                                    starts.opponent->coverId, starts.opponentFriend->coverId,
                                    starts.opponentInvader->coverId}),
                  std::vector({own + 3, own + 4, own + 25, other + 3, other + 4, other + 25}));
        EXPECT_EQ(CoverHost::GetCovereds(true).size(), listed);
        EXPECT_EQ(CoverHost::GetCovereds(true).front()->coverId, own + 1);

        for (const bool player : {true, false}) {
            const Spawner* spawners[] = {&SpawnerOf(RiflemanId, player),
                                         SceneSpawners::instance()->GetScoreBoxSpawner(player)};
            for (const Spawner* spawner : spawners) {
                EXPECT_EQ(spawner->object().tag(), player ? "Player" : "Opponent");
                // The far end has positive z. It belongs to the player while switched and to the
                // opponent otherwise, which is why the two flags are compared.
                EXPECT_EQ(spawner->place().position().z > 0, player == switched);
            }
        }
    }
    // The intensity must be the configured one even after two switches.
    EXPECT_EQ(switcher.sunLight->intensity, 0.25f);
}

TEST_F(Spawning, EachSideHasItsOwnPools) {
    EXPECT_EQ(UnitCache::GetGroup(ActorType::PlayerFriend)->object().tag(), "Player");
    EXPECT_EQ(UnitCache::GetGroup(ActorType::Enemy)->object().tag(), "Opponent");
    // An actor of no side gets no pool, so callers must expect null.
    EXPECT_FALSE(UnitCache::GetGroup(ActorType::None));
}

} // namespace

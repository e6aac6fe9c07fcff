// The rules of missions and invasions, tested with enemies that stand still and die when the test wants it.
#include "engine/storage/Assets.h"
#include "framework/core/battle/DamageModifier.h"
#include "framework/text/Localization.h"
#include "game/battle/actors/DamageModifierLoader.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using namespace Olvex::Framework;
using enum DailyMissionBattleType;

namespace {

using Ids = std::vector<uint8_t>;
using Fill = DailyMissionManager::Display::Fill;

bool Has(const std::string& text, const char* part) { return text.find(part) != std::string::npos; }

// Places a dummy for each enemy that the mission orders.
class Barracks : public Engine::Component {
public:
    // The ids in the order in which they were requested. The dead stay in it, so its size counts
    // orders and not the living.
    Ids sent;
    std::string waves; // for example "Started Ended "

    // Also called without an order, to put an enemy on the field that the mission did not ask for.
    static Dummy& Make(uint8_t id) {
        Object& object = Object::Make("enemy");
        object.setTag(OpponentTag);
        object.Add<EventManager>();
        object.Add<UnitHealth>();
        return object.Add<Dummy>([id](Dummy& unit) {
            unit.kind = UnitNames{id};
            unit.controllerId = Actor::GetNewId();
        });
    }

    void Created() override {
        GameEvents::unitSpawn.Add(this, &Barracks::OnOrder);
        GameEvents::waveStarted.Add(this, &Barracks::OnWaveStarted);
        GameEvents::waveEnded.Add(this, &Barracks::OnWaveEnded);
    }

private:
    // Answers an order at once, so the dummy stands on the field in the same call that adds its id
    // to sent.
    void OnOrder(UnitEntity& unit, ActorType, int) {
        sent.push_back(unit.unitId);
        Make(unit.unitId);
    }
    void OnWaveStarted() { waves += "Started "; }
    void OnWaveEnded() { waves += "Ended "; }
};

// Orders are sent only for kinds that the feed supports, so it is filled with 1 to 59, while the
// spawner itself may have nobody alive. The Barracks hear the same orders through
// GameEvents::unitSpawn and place the dummies.
class ModesTest : public Directed {
protected:
    ModesTest() {
        UnitSpawner& spawner = *SceneSpawners::instance()->GetSpawner(static_cast<uint8_t>(Rifleman), false);
        spawner.maxAlive = 0; // no real units are spawned
        feed = spawner.spawnerFeed();
        for (uint8_t id = 1; id < 60; ++id) feed->supportedUnits.push_back(id);
        barracks = &Object::Make("Barracks").Add<Barracks>();
    }

    // std::erase removes every copy of the id, including one that the feed had before the
    // constructor added its own.
    void Refuse(uint8_t id) { std::erase(feed->supportedUnits, id); }
    // Also true before the battle has begun, so it tells something only after Fight().
    static bool IsOver() { return !BattleManager::battleEnable; }
    static int Alive() { return ActorManager::enemyFriendAliveCount(); }
    static void KillAll() { ActorManager::KillAllEnemyFriends(true); }
    // The count is taken when the lambda is made, so orders given before the call do not end the
    // wait.
    double SecondsUntilNextUnit() {
        return SecondsUntil([&, before = barracks->sent.size()] { return barracks->sent.size() > before; });
    }

    Ref<UnitSpawnerFeed> feed;
    Ref<Barracks> barracks;
};

// ---- Missions ----

class MissionTest : public ModesTest {
protected:
    MissionTest() { mission->units = Ids{9, 1, 14, 25, 5, 2}; }

    // A coopId of 0 means a battle alone, 1 the host and 2 the guest, whose mode replaces the one
    // just set. The mode must be set before the manager is added, as a manager stays out of
    // battles that aren't its own.
    void Open(DailyMissionBattleType type, int unitCount, int duration = 0, uint16_t coopId = 0) {
        mission->battleType = type;
        mission->unitCount = unitCount;
        mission->duration = duration;
        BattleManager::SetGameMode(mission, coopId != 0);
        if (coopId == 2) BeGuest(GameMode::CoopDaily);
        manager = &Object::Make("Mission").Add<DailyMissionManager>();
        Fight();
    }

    const DailyMissionManager::Display& shown() const { return manager->display(); }
    void ExpectEnd(bool won) {
        EXPECT_TRUE(IsOver());
        EXPECT_EQ(board().results.isLocalPlayerWon, won);
        EXPECT_EQ(mission->state(), won ? DailyMissionState::Played : DailyMissionState::Open);
        EXPECT_TRUE(shown().state.empty() && shown().bar == 0);
    }

    // Kills before it asks, at each check, so newcomers cannot gather on the field during the
    // wait.
    double SlayUntil(const std::function<bool()>& done) {
        return SecondsUntil([&] {
            KillAll();
            return done();
        });
    }
    // The log is emptied first, or the end of an earlier wave would stop the wait at once. The
    // number covers only enemies ordered during the call; those already standing die as well but
    // aren't counted.
    size_t ClearWave() { // kills all enemies of a wave and returns how many there were
        const size_t before = barracks->sent.size();
        barracks->waves.clear();
        SlayUntil([&] { return barracks->waves.ends_with("Ended ") || IsOver(); });
        return barracks->sent.size() - before;
    }
    // Two ordinary waves come before the boss's, and a unitCount of 1 keeps them short.
    void ReachBossWave(UnitNames boss) {
        profile().dailyMissions.heroicBoss = boss;
        Open(SurviveWavesAndBoss, 1);
        ClearWave();
        ClearWave();
    }

    std::shared_ptr<DailyMissionData::Mission> mission = std::make_shared<DailyMissionData::Mission>();
    Ref<DailyMissionManager> manager;
};

TEST_F(MissionTest, AnEliminationIsWonByItsLastKillAndOnlyPaidEnemiesCount) {
    Open(EliminateUnits, 4, 120);
    SlayUntil([&] { return shown().state == "Units left: 1"; });
    EXPECT_FLOAT_EQ(shown().bar, 0.25f);
    // One unit is left, so if either of these two deaths counted, the battle would be over.
    AddUnit(Rifleman, true).health()->Kill();
    AddUnit(UnitNames::Turret, false).health()->Kill();
    SecondsUntil([] { return Alive() > 0; });
    EXPECT_FALSE(IsOver());

    KillAll();
    Run(1 / 32.0);
    ExpectEnd(true);
}

TEST_F(MissionTest, TheShotThatWinsItBelongsToItsResult) {
    Open(EliminateUnits, 1, 120);
    Actor& last = AddUnit(Rifleman, false);
    // The blow of 60 meets only 40 health, hence the 40 points below. The kill ends the battle
    // without another frame, and its points and accolades must already be in the results.
    last.health()->Reset(40, 40);
    Strike(last, {.damage = 60, .bone = HitBone::Head});
    ExpectEnd(true);
    EXPECT_EQ(board().results.gaindedXP, 40);
    EXPECT_EQ(board().results.playerAccolads.Read(AccoladParameter::Headshot), 1);
    EXPECT_EQ(board().results.playerAccolads.Read(AccoladParameter::Kill), 1);
}

TEST_F(MissionTest, AnEliminationIsLostWhenItsTimeIsUp) {
    // The field is static and may be left over from an earlier battle; opening a mission resets
    // it.
    DailyMissionManager::isPlayerWon = true;
    Open(EliminateUnits, 4, 20);
    EXPECT_FALSE(DailyMissionManager::isPlayerWon);
    EXPECT_NEAR(SecondsUntil(&IsOver), 21.1, 0.2);
    // Comes too late: the loss already stands.
    manager->End(true);
    ExpectEnd(false);
}

TEST_F(MissionTest, SurvivalIsWonByTheClockEvenWithoutAKnownUnit) {
    mission->units = Ids{31, 200};
    Open(SurviveDuration, 1, 20);
    // Whole seconds count: after 5.5 there are 20 - 5 = 15 left, and the bar is 15 / 20 = 0.75.
    // The end comes at about 20.1 seconds, one second sooner than in an elimination of the same
    // length.
    Run(5.5);
    EXPECT_EQ(shown().state, "Survive: 15s");
    EXPECT_TRUE(shown().bar == 0.75f && shown().fill == Fill::White);
    EXPECT_NEAR(SecondsUntil(&IsOver), 14.6, 0.2);
    ExpectEnd(true);
    EXPECT_EQ(barracks->sent, Ids{});
}

struct Crowd {
    DailyMissionBattleType type;
    int rank;
    Ids kinds;
    Ids sent; // the enemies sent while none of them dies
};

class MissionCrowd : public MissionTest, public testing::WithParamInterface<Crowd> {};

TEST_P(MissionCrowd, FillsTheFieldInTurn) {
    SetRank(GetParam().rank);
    mission->units = GetParam().kinds;
    Open(GetParam().type, 10, 100);
    // Nobody dies, so the orders stop at the number that may live at once. Ten units and 100
    // seconds keep the mission from ending before that.
    Run(32);
    EXPECT_EQ(barracks->sent, GetParam().sent);
}

// The limit in these rows is 2 at rank 7, 3 at 20, 4 at 32 and 5 at 70. Id 31 is passed over, and
// so is a machine too many: the elimination at rank 20 takes 10 and 4 but not 21. The 17 in the
// last place isn't listed by the mission.
INSTANTIATE_TEST_SUITE_P(ByRankAndType, MissionCrowd,
                         testing::Values(Crowd{EliminateUnits, 7, {9, 31, 1, 14}, {9, 1}},
                                         Crowd{EliminateUnits, 20, {10, 4, 21, 9, 1}, {10, 4, 9}}, // two machines
                                         Crowd{SurviveWaves, 20, {10, 4, 21, 9, 1}, {10, 9, 1}},   // one machine
                                         Crowd{SurviveDuration, 20, {9, 1, 14}, {9, 1, 17}}, // a grenadier comes last
                                         Crowd{
                                             SurviveDuration, 32, {9, 22, 1, 14, 2}, {9, 22, 1, 14}}, // none is needed
                                         Crowd{SurviveDuration, 70, {9, 1, 14, 2, 5, 25}, {9, 1, 14, 2, 17}}));

TEST_F(MissionTest, TheHostSendsFasterForTwo) {
    Open(EliminateUnits, 10, 100, 1);
    Run(0.25);
    SecondsUntilNextUnit();
    KillAll();
    EXPECT_NEAR(SecondsUntilNextUnit(), 3.1, 0.15);
}

TEST_F(MissionTest, TheGuestSendsNobodyAndDecidesByWhatHeSees) {
    Open(EliminateUnits, 1, 100, 2);
    Run(6);
    EXPECT_EQ(barracks->sent, Ids{});
    // Stands for an enemy sent by the host; its death is enough for the guest to win.
    AddUnit(Rifleman, false).health()->Kill();
    Run(0.1);
    ExpectEnd(true);
}

// The host's report of a death in the last moment may still be on its way.
TEST_F(MissionTest, TheGuestsTimeIsUpOnlyWhenHeHasHeardHowItEndedAtTheHosts) {
    Open(EliminateUnits, 1, 20, 2);
    // A player alone would have lost at about 21.1 seconds. The guest still waits at 21.5, so the
    // kill counts.
    Run(21.5);
    AddUnit(Rifleman, false).health()->Kill();
    Run(0.1);
    ExpectEnd(true);
}

TEST_F(MissionTest, TheGuestHasSurvivedOnlyWhenTheHostHas) {
    Open(SurviveDuration, 1, 20, 2);
    // A player alone would have won at about 20.1 seconds; the guest wins a second later, at 20.5
    // + 0.6.
    Run(20.5);
    EXPECT_FALSE(IsOver());
    EXPECT_NEAR(SecondsUntil(&IsOver), 0.6, 0.2);
    ExpectEnd(true);
}

TEST_F(MissionTest, ThreeWavesGrowAndAreAnnounced) {
    // The waves have 2, 4 and 6 units: the unitCount times the number of the wave.
    Open(SurviveWaves, 2);
    barracks->sent.clear();
    EXPECT_NEAR(SecondsUntil([&] { return barracks->waves == "Started "; }), 3.1, 0.2);
    EXPECT_EQ(shown().waveCenter, "<color=#FF0000>Wave 1</color> has begun!");
    EXPECT_EQ(shown().state, "Units: 0/2");
    ClearWave();
    EXPECT_EQ(barracks->sent.size(), 2u);

    EXPECT_NEAR(SecondsUntil([&] { return shown().waves[0].isPassed; }), 2.1, 0.2);
    EXPECT_EQ(shown().waveLeft, "Wave 1");
    EXPECT_TRUE(Has(shown().waveRight, "cleared!"));
    EXPECT_EQ(shown().waveCenter, "Wave 2 in <color=#FF0000>8</color>");
    EXPECT_NEAR(SecondsUntil([&] { return shown().waves[1].isShown; }), 7.1, 0.2);
    EXPECT_EQ(hud->shown, "FirstWave NextWave Tick Tick Tick Tick Resume ");
    EXPECT_EQ(barracks->sent.size(), 2u) << "nobody comes between two waves";
    EXPECT_EQ(ClearWave(), 4u);
    EXPECT_EQ(barracks->waves, "Started Ended ");

    // The field fills up to 3 while nobody dies. These were ordered before ClearWave, which
    // therefore counts only the other 3 of the 6.
    Run(30);
    EXPECT_EQ(Alive(), 3) << "one more than in the waves before";
    EXPECT_EQ(ClearWave(), 3u);
    ExpectEnd(true);
}

TEST_F(MissionTest, TheBannerIsMirroredInPersian) {
    Localization::setSelectedLanguage(Language::Persian);
    Open(SurviveWaves, 1);
    ClearWave();
    // The banner appears about two seconds after the wave is cleared. Persian runs from right to
    // left, so the coloured part belongs on the left.
    Run(3);
    EXPECT_TRUE(Has(shown().waveLeft, "<color") && !Has(shown().waveRight, "<color"));
}

TEST_F(MissionTest, AUnitThatNoSpawnerTookDoesNotHoldUpItsWave) {
    // Id 1 is second in the mission's list. Its turn passes to the next kinds, so the wave still
    // gets its three units and can end.
    Refuse(1);
    Open(SurviveWaves, 3);
    ClearWave();
    EXPECT_EQ(barracks->sent, (Ids{9, 14, 25}));
}

TEST_F(MissionTest, OnlyTheBossesDeathWinsHisWave) {
    // The highest level, 60, stands in the middle of the list, so the boss's level is neither the
    // first nor the last one.
    mission->unitLevels = mission->unitAbLevels = Ids{50, 55, 60, 52, 51, 58};
    ReachBossWave(UnitNames::HeavyDrone);
    SecondsUntil([&] { return shown().waves[2].isShown; });
    EXPECT_TRUE(shown().waves[2].isBoss && shown().waveNumber.empty() && shown().bossIcon->Load());
    // Half of the ten seconds for which the boss is announced; he is ordered after another 5.1.
    Run(5);
    EXPECT_TRUE(shown().state == "Boss incoming!" && shown().fill == Fill::White);
    EXPECT_NEAR(shown().bar, 0.5, 0.03);
    EXPECT_NEAR(SecondsUntilNextUnit(), 5.1, 0.2);
    EXPECT_EQ(barracks->sent.back(), 40);

    // The order alone is not enough: boss() has to be set before the test can use it.
    SecondsUntil([&] { return manager->boss(); });
    const Ref<UnitActor> boss = manager->boss();
    EXPECT_EQ(boss->info().level, 60) << "he is no weaker than who came before him";
    EXPECT_GT(boss->health()->maxHealth, 2 * boss->info().health) << "nor like the drone of a warcard";
    // Takes a quarter of his health, so the bar must still show 0.75 after the others have died.
    Strike(*boss, {boss->health()->maxHealth / 4});
    SecondsUntil([&] {
        for (Dummy* unit : ActorManager::GetEnemyFriends<Dummy>(true)) {
            if (boss != unit) unit->health()->Kill();
        }
        return barracks->sent.size() > 12; // more than the wave has
    });
    EXPECT_TRUE(!IsOver() && shown().state == "Boss Health" && shown().fill == Fill::Red);
    EXPECT_FLOAT_EQ(shown().bar, 0.75f);

    boss->health()->Kill();
    Run(1 / 32.0);
    ExpectEnd(true);
}

TEST_F(MissionTest, ABossWaitsForASpawnerAndIsNotMistakenForWhoWasThereBefore) {
    ReachBossWave(UnitNames::HelicopterRopeSoldier);
    // Id 45 is the boss, whom no spawner takes for now. The straggler of the same kind is there
    // first, and his death must not win the battle.
    Refuse(45);
    const Ref<Dummy> straggler = &Barracks::Make(45);
    // Longer than the ten seconds of the announcement, so the order is overdue and goes out as
    // soon as 45 is supported again.
    Run(25);
    feed->supportedUnits.push_back(45);
    EXPECT_LT(SecondsUntilNextUnit(), 0.3);
    Run(1);
    straggler->health()->Kill();
    Run(1);
    EXPECT_FALSE(IsOver());

    manager->boss()->health()->Kill();
    Run(0.1);
    ExpectEnd(true);
}

TEST_F(MissionTest, ABossWhoFallsAfterTheBattleDoesNotTurnItsLoss) {
    ReachBossWave(UnitNames::HeavyDrone);
    SecondsUntil([&] { return manager->boss(); });
    // The battle is broken off while the boss lives and is lost with that; his death afterwards
    // must not change the result.
    BattleManager::instance()->BreakBattle();
    manager->boss()->health()->Kill();
    Run(0.5);
    EXPECT_FALSE(DailyMissionManager::isPlayerWon);
    EXPECT_NE(mission->state(), DailyMissionState::Played);
}

// ---- Invasions ----

class InvasionTest : public ModesTest {
protected:
    // The manager is added disabled because it would otherwise send units during the intro and
    // upset the timings that the tests count from the end of Fight().
    void Prepare(int squadRank = 2) {
        InvadeWith(1, squadRank);
        manager = &Object::Make("Invasion").Add<InvasionManager>([](auto& added) { added.setEnabled(false); });
    }
    // The invader's units are spawned from now on.
    void Open(int squadRank = 2) {
        Prepare(squadRank);
        Fight();
        manager->setEnabled(true);
    }

    const InvasionManager::Display& shown() const { return manager->display(); }

    Ref<InvasionManager> manager;
};

TEST_F(InvasionTest, DamageCountsOnceTheInvaderIsLetInAndUntilTheTimeIsUp) {
    // Both fields are static, so a battle may find old values in them; the new one has to start
    // with no damage and a locked-out invader.
    InvasionManager::deltDamage = 500;
    InvasionManager::invaderEnable = true;
    Open();
    Run(5);
    // Falls into the ten seconds in which the invader is still disabled, so it adds nothing.
    Strike(*opponent, {100});
    EXPECT_TRUE(shown().isIncomingShown && !shown().isDamageShown && shown().damage == "0");
    EXPECT_NEAR(shown().incoming, 0.5, 0.03);
    EXPECT_FALSE(opponent->enabled());

    EXPECT_NEAR(SecondsUntil([] { return InvasionManager::invaderEnable; }), 5.1, 0.2);
    EXPECT_TRUE(opponent->enabled() && !shown().isIncomingShown && shown().isDamageShown);
    // The kevlar swallows 30 of the 120.75 points, which leaves 90.75; the display drops the
    // fraction.
    opponent->health()->setKevlar(30);
    Strike(*opponent, {100.75f});
    Strike(*opponent, {20});
    EXPECT_EQ(shown().damage, "90");

    Run(165);
    EXPECT_NEAR(SecondsUntil(&IsOver), 6, 0.3);
    // Leaves the end of the battle as the reason why the last blow doesn't count, rather than the
    // invader's invincibility.
    opponent->health()->invincible = false;
    Strike(*opponent, {20});
    EXPECT_EQ(InvasionManager::deltDamage, 90.75f);
    EXPECT_FALSE(board().results.isLocalPlayerWon);
}

TEST_F(InvasionTest, WithoutAnInvaderThereIsNoHold) {
    Prepare();
    // Sets the flag without the director, so there are no commanders. The manager stays disabled:
    // letting the invader in doesn't depend on its being enabled, as the sending of units does.
    BattleManager::battleEnable = true;
    Run(0.2);
    EXPECT_TRUE(InvasionManager::invaderEnable && shown().isDamageShown);
}

TEST_F(InvasionTest, HisUnitsDoNotWaitForTheIntro) {
    Prepare();
    Direct();
    manager->setEnabled(true);
    Run(0.2);
    EXPECT_TRUE(!BattleManager::battleEnable && barracks->sent == Ids{51});
}

struct Raid {
    int squadRank, playerRank;
    double interval; // seconds between two units while others are alive
    int maxAlive;
};

class InvasionCrowd : public InvasionTest, public testing::WithParamInterface<Raid> {};

TEST_P(InvasionCrowd, GrowsWithTheSquadAndHurriesForVeterans) {
    SetRank(GetParam().playerRank);
    Open(GetParam().squadRank);
    SecondsUntilNextUnit();
    // The pause is chosen when a unit is sent. The first came to an empty field, so the second
    // follows after ten seconds. The second found one alive, so the third takes the full interval,
    // although KillAll empties the field in between.
    EXPECT_NEAR(SecondsUntilNextUnit(), 10.1, 0.2) << "nobody lived when the first was sent";
    KillAll();
    EXPECT_NEAR(SecondsUntilNextUnit(), GetParam().interval, 0.3);
    // Long enough to reach the limit: at 20 seconds there would be 1 + 2 units against a limit of
    // 2, at 8 seconds 1 + 5 against 3 or 5.
    Run(45);
    EXPECT_EQ(Alive(), GetParam().maxAlive);
}

INSTANTIATE_TEST_SUITE_P(ByRanks, InvasionCrowd,
                         testing::Values(Raid{35, 44, 20, 2}, Raid{36, 45, 8, 3}, Raid{72, 70, 8, 5}));

TEST_F(InvasionTest, AKindWithoutASpawnerLosesItsTurnAndAGrenadierTakesTheLastPlace) {
    // After 51 the kinds 52 and 53 lose their turns and 54 comes second. Then 52 is accepted again
    // and takes the third place, the last one at squad rank 36.
    for (const uint8_t id : Ids{52, 53}) Refuse(id);
    SetRank(45);
    Open(36);
    SecondsUntil([&] { return barracks->sent.size() == 2; });
    feed->supportedUnits.push_back(52);
    SecondsUntilNextUnit();
    EXPECT_EQ(barracks->sent, (Ids{51, 54, 52}));
}

// ---- Other battles ----

TEST_F(ModesTest, BothStayOutOfARankedBattle) {
    // In a mode that isn't theirs the managers must neither run nor be found through instance().
    BeHost(GameMode::RankedBattle);
    EXPECT_FALSE(Object::Make("Mission").Add<DailyMissionManager>().running());
    EXPECT_FALSE(Object::Make("Invasion").Add<InvasionManager>().running());
    EXPECT_FALSE(DailyMissionManager::instance() || InvasionManager::instance());
}

TEST_F(ModesTest, DamageModifiersGoByTheLayerOnceTheBattleHasBegun) {
    const auto own = Engine::Assets::Create<DamageModifier>(), foreign = Engine::Assets::Create<DamageModifier>();
    const auto add = [&] {
        Object& object = Object::Make("target");
        auto& loader = object.Add<DamageModifierLoader>();
        loader.player = own;
        loader.opponent = foreign;
        return Ref(&object.Add<Health>());
    };
    const Ref<Health> ours = add(), theirs = add();
    // The loader must also get through the start of the battle on an object that has no Health to
    // give a modifier to.
    Object::Make("without health").Add<DamageModifierLoader>();
    Run(2.5);
    BattleManager::battleEnable = true;
    // No modifier is there yet after 1.25 seconds, so a layer set now still decides. The other
    // target keeps its default layer and gets the opponent's modifier.
    Run(1.25);
    EXPECT_FALSE(ours->modifier);
    ours->object().setLayer(Layer::Player);
    Run(0.5);
    EXPECT_TRUE(ours->modifier == own && theirs->modifier == foreign);
}

} // namespace

// Tests how both sides deploy units: the offers, their energy and automatic choice.
#include "engine/base/Log.h"
#include "game/battle/flow/spawning/OpponentUnitSpawner.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/database/army/Units.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;

namespace {

// Stands for the player's bar of units.
class Bar : public AutoUnitSpawner {
public:
    int offers = 0;
    int announced = -1; // the unit about to be chosen automatically

protected:
    bool fightForPlayer() const override { return true; }
    float GetAutoSelectDelay() override { return 10; }
    void OnCandidated(const Candidates&) override { ++offers; }
    void OnAutoSelectUnit(int index, float) override { announced = index; }
    // Deploys the chosen group as soon as it is ready, so that a test needs only SelectUnit.
    void SpawnReady() override { Spawn(); }
};

class DeploymentTest : public Directed {
protected:
    static UnitEntity* Kind(UnitNames name) { return Units::instance()->GetUnit(name); }
    static SceneUnitState& energy() { return *SceneUnitState::instnace(); }
    static std::array<int, 4> Energies() {
        return {energy().playerUnits(), energy().playerUnitsAlive(), energy().opponentUnits(),
                energy().opponentUnitsAlive()};
    }

    static void BuyAllUnits() {
        for (const Ref<UnitEntity>& unit : *Units::instance()) unit->UpdateState(unit->GetState());
    }
    static std::vector<uint8_t> ArmyOf(std::initializer_list<UnitNames> units) {
        std::vector<uint8_t> ids;
        for (const UnitNames unit : units) ids.push_back(static_cast<uint8_t>(unit));
        ids.resize(UserData::UnitSlots);
        return ids;
    }
    static std::set<UnitEntity*> KindsOf(const UnitCandidator::Candidates& candidates) {
        std::set<UnitEntity*> kinds;
        for (const UnitCandidate& candidate : candidates) kinds.insert(candidate.entity.get());
        return kinds;
    }

    // Begins the battle with this offer for the player.
    Bar& Offer(UnitCandidator::Candidates candidates) {
        auto& bar = Object::Make("Bar").Add<Bar>();
        // The offer has to be in place before Fight starts the battle, or the bar would make its
        // own first draw. It holds for that one draw; later offers are drawn as usual.
        bar.ForceNextCandidate(std::move(candidates));
        Fight();
        Run(0.125);
        return bar;
    }
};

} // namespace

// ---- The draw ----

TEST_F(DeploymentTest, HowManyMayComeGrowsWithWhatThePlayerHasBought) {
    const auto most = [](UnitNames kind, bool player = false) {
        return UnitCandidator::GetAvailableToSpawn(*Kind(kind), player, 2);
    };
    Kind(Rifleman)->maxAlive = 5;
    EXPECT_EQ(most(Rifleman), 1);
    BuyAllUnits();
    AddUnit(Rifleman, false);
    // The living Rifleman takes one of the five places, but only on the opponent's side: 5 - 1 = 4
    // there, still 5 for the player.
    EXPECT_EQ(std::pair(most(Rifleman), most(Rifleman, true)), std::pair(4, 5));

    // The Drones use up the places of the Tank because their mode is Mechanical: two of them leave
    // none, and a death frees one at once.
    AddUnit(Drone, false, {}, UnitFightMode::Mechanical);
    EXPECT_EQ(most(Tank), 1);
    Actor& second = AddUnit(Drone, false, {}, UnitFightMode::Mechanical);
    EXPECT_EQ(most(Tank), 0);
    second.health()->Kill();
    EXPECT_EQ(most(Tank), 1);
}

TEST_F(DeploymentTest, MachinesAreOfferedFromTheSecondDrawOn) {
    opponentRecord->selectedUnits = ArmyOf({Gunner, Drone});
    opponentRecord->covertSlot = static_cast<uint8_t>(Sniper);
    opponentRecord->rank = 17;
    // Draws are counted per object, so the second call has to go to the same one. The first leaves
    // out the Drone. Rank 17 keeps the Sniper of the covert slot out, and rank 18 lets him in.
    UnitCandidator draws(false, 3);
    const auto first = draws.GetCandidates(3);
    EXPECT_EQ(first.size(), 3u);
    EXPECT_EQ(KindsOf(first), std::set{Kind(Gunner)});
    EXPECT_EQ(KindsOf(draws.GetCandidates(3)), std::set({Kind(Gunner), Kind(Drone)}));

    opponentRecord->rank = 18;
    EXPECT_EQ(KindsOf(UnitCandidator(false, 3).GetCandidates(3)), std::set({Kind(Gunner), Kind(Sniper)}));
    profile().bootcamp = BootcampState::Camp3;
    // In the boot camp the Rifleman takes the Sniper's place, though the rank is still 18.
    EXPECT_EQ(KindsOf(UnitCandidator(false, 3).GetCandidates(3)), std::set({Kind(Gunner), Kind(Rifleman)}));
}

TEST_F(DeploymentTest, OnlyTheCheapestComeInGroups) {
    BuyAllUnits();
    opponentRecord->selectedUnits = ArmyOf({Rifleman});
    Kind(Rifleman)->maxAlive = 5;
    // Each case holds a cost, a limit and the group sizes that may occur. At a cost of 0 or 1
    // groups reach the limit, from 2 on units come singly. Forty draws make it very unlikely that
    // a possible size never turns up.
    const std::tuple<int, int, std::set<int>> cases[] = {
        {1, 3, {1, 2, 3}}, {1, 2, {1, 2}}, {0, 3, {1, 2, 3}}, {2, 3, {1}}, {5, 3, {1}}};
    for (const auto& [cost, limit, expected] : cases) {
        Kind(Rifleman)->energyCost = cost;
        std::set<int> sizes;
        for (const UnitCandidate& group : UnitCandidator(false, limit).GetCandidates(40)) sizes.insert(group.count);
        EXPECT_EQ(sizes, expected) << cost;
    }
}

// ---- The cycle ----

TEST_F(DeploymentTest, AChosenGroupComesOneByOneAndItsEnergyGoesToWhoKillsIt) {
    Bar& bar = Offer({{Kind(Gunner), 1}, {Kind(Rifleman), 2}});
    bar.SelectUnit(1);
    // This comes too late: the first choice stands.
    bar.SelectUnit(0);
    SecondsUntil([] { return energy().playerUnitsAlive() == 1; }, 1.2);
    EXPECT_NEAR(SecondsUntil([] { return energy().playerUnitsAlive() == 2; }), 0.6, 0.1);
    EXPECT_NEAR(SecondsUntil([&] { return bar.offers == 2; }), Kind(Rifleman)->cooldown * 2 + 0.7, 0.2);
    ASSERT_EQ(ActorManager::playerFriendAliveCount(), 2);
    EXPECT_EQ(ActorManager::PlayerFriends()[0]->controllerId, 102);
    // Both sides begin with 6. Two Riflemen at 1 each leave the player 4, and the kill then takes
    // one from his living units and adds one to the opponent's energy: 6 + 1 = 7.
    EXPECT_EQ(Energies(), (std::array{4, 2, 6, 0}));

    ActorManager::PlayerFriends()[0]->health()->Kill();
    EXPECT_EQ(Energies(), (std::array{4, 1, 7, 0}));
}

TEST_F(DeploymentTest, ChanceChoosesForThePlayerOnceHeCanAffordAll) {
    // With 6 energy the single Rifleman is affordable and the group of seven is not, so 15 seconds
    // pass without an automatic choice. The killed enemy brings the seventh point, and the delay
    // of ten seconds begins.
    Bar& bar = Offer({{Kind(Rifleman), 1}, {Kind(Rifleman), 7}});
    Run(15);
    EXPECT_TRUE(bar.IsAnySelectable() && !bar.IsAllSelectable());
    EXPECT_EQ(bar.announced, -1);

    AddUnit(Rifleman, false).health()->Kill();
    SecondsUntil([&] { return bar.announced >= 0; }, 1.2);
    EXPECT_NEAR(SecondsUntil([] { return energy().playerUnitsAlive() > 0; }), 10, 0.1);
    EXPECT_EQ(bar.announced, -1);
}

TEST_F(DeploymentTest, WithoutAutoDeployTheOfferStandsUntilTheBattleEnds) {
    Bar& bar = Offer({{Kind(Rifleman), 1}});
    bar.EnableAutoDeploy(false);
    // Nothing has been chosen yet, so this is refused with a message. The 15 seconds that follow
    // would be enough for an automatic choice, and the selection after the opponent's death comes
    // to nothing because the battle is over.
    bar.Spawn();
    EXPECT_EQ(Engine::Log::recent().back().message, "You must call spawn when selected unit candidate ready to spawn");
    Run(15);
    opponent->health()->Kill();
    bar.SelectUnit(0);
    Run(2);
    EXPECT_EQ(energy().playerUnitsAlive(), 0);
}

TEST_F(DeploymentTest, AUnitThatNoSpawnerTakesIsSkipped) {
    // MakeSide lets its spawners take DefenderRifleSoldier alone. The Tank must be dropped without
    // costing energy, and a new offer must follow, or the cycle would stand still.
    Bar& bar = Offer({{Kind(Tank), 1}});
    bar.SelectUnit(0);
    SecondsUntil([&] { return bar.offers == 2; });
    EXPECT_TRUE(Engine::Log::recent().back().message.starts_with("Player UnitSpawners does not support unit type: "));
    EXPECT_EQ(Energies(), (std::array{6, 0, 6, 0}));
}

TEST_F(DeploymentTest, AGuestAsksTheHostForEachUnit) {
    BattleManager::SetGameMode(GameMode::FriendBattle, 2, 1, false, false);
    Offer({{Kind(Rifleman), 2}}).SelectUnit(0);
    Run(3);
    EXPECT_EQ(relay->told, "BattleSceneLoaded; SpawnUnit 9 1; SpawnUnit 9 1; ");
    EXPECT_TRUE(ActorManager::PlayerFriends().empty());
}

// ---- The opponent ----

TEST_F(DeploymentTest, TheOpponentDeploysWhatHeCanAfford) {
    opponentRecord->selectedUnits = ArmyOf({Rifleman});
    // The opponent's single point pays for one Rifleman. The limits are raised later, which leaves
    // energy as the reason why 20 more seconds bring no second one.
    energy().SetEnergy(11, 1);
    Fight();
    // Keeps the deployed unit from ending the battle. Fight has switched the opponent's spawner
    // off, so it has to be switched on again next.
    hero->health()->invincible = true;
    opponent->Find<OpponentUnitSpawner>()->setEnabled(true);
    const double delay = SecondsUntil([] { return ActorManager::enemyFriendAliveCount() == 1; });
    EXPECT_TRUE(delay > 3 && delay < 9.5) << delay;

    Kind(Rifleman)->maxAlive = 5;
    BuyAllUnits();
    Run(20);
    EXPECT_EQ(Energies(), (std::array{11, 0, 0, 1}));
}

namespace {

// An empty answer means that nothing is to be chosen. Two Tanks beside three Gunners call for
// Explosive, beside four no longer; two Drones that are just Mechanical lose that answer one
// Gunner earlier.
struct Threat {
    int soldiers;       // machine gunners
    UnitNames kind;     // two units of this kind come with them
    UnitFightMode mode; // theirs
    std::optional<UnitCategory> answer;
};

class Onlooker : public OpponentUnitSpawner {
public:
    std::optional<UnitCategory> chosen;

protected:
    void OnCandidateSelected(int index) override { chosen = GetUnitCandidate(index)->category; }
    // Does nothing, so that the choice is recorded but no unit appears that would change the
    // field.
    void SpawnReady() override {}
};

} // namespace

TEST_F(DeploymentTest, TheOpponentAnswersWhatThePlayerHasOnTheField) {
    using enum UnitFightMode;
    const Threat threats[] = {
        {3, Tank, Vehicle | Mechanical, UnitCategory::Explosive},
        {4, Tank, Vehicle | Mechanical, {}},
        {2, Drone, Mechanical, UnitCategory::Explosive},
        {3, Drone, Mechanical, {}},
        {3, Drone, InAir, UnitCategory::Explosive},
        {4, Drone, InAir, UnitCategory::Defender},
        {0, Rusher, Soldier, UnitCategory::Defender},
        {0, Sniper, Soldier, {}},
    };
    Fight();
    for (const Threat& threat : threats) {
        ActorManager::KillAllFriends(false);
        for (int i = 0; i < threat.soldiers; ++i) AddUnit(Gunner, true);
        for (int i = 0; i < 2; ++i) AddUnit(threat.kind, true, {}, threat.mode);
        auto& army = opponent->object().Add<Onlooker>();
        army.EnableAutoDeploy(false);
        army.ForceNextCandidate({{Kind(Gunner), 1}, {Kind(Tank), 50}, {Kind(Grenadier), 1}, {Kind(Rifleman), 1}});
        Run(1.5);
        // The distance from the start of the array gives the number of the failing case. This
        // needs the loop variable to be a reference to the element; a copy would lie elsewhere.
        EXPECT_EQ(army.chosen, threat.answer) << &threat - threats;
    }
}

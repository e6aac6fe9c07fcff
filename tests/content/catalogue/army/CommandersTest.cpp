// Tests the commanders in the catalogue: names, health and power.
#include "game/database/EntityCurves.h"
#include "game/database/army/PlayerEntity.h"
#include "game/database/army/Soldiers.h"
#include "game/state/SoldierNames.h"
#include "game/wire/service/Enumerations.h"
#include "tests/content/catalogue/army/Army.h"

using namespace Olvex::Game;
using Zub::Service::InvadeType;

namespace {

// This fixture gives the commander a made-up health range and a straight growth curve, so the
// tests can work out the expected health themselves instead of copying catalogue values.
class CommandersTest : public Army {
protected:
    // Uses round numbers, to be independent of the balancing.
    CommandersTest() {
        // Lowest and highest health. With the straight curve below, rank 35 of 70 lies half way,
        // at 1,800.
        commander().health = {900, 2'700};
        commander().object().Need<EntityCurves>().defaultCurve = Engine::Curve::Linear(0, 0, 1, 1);
    }

    static Soldiers& soldiers() { return *Soldiers::instance(); }
    static PlayerEntity& commander() { return *PlayerEntity::instance(); }

    // Repeats the expected growth independently of the tested code: 900 at rank 0, 2,700 at rank
    // 70.
    static float HealthAt(double rank) { return static_cast<float>(900 + 1'800 * rank / 70); }
};

} // namespace

TEST_F(CommandersTest, AnUnknownSoldierBecomesTheFirst) {
    MultipartEntity& second = *soldiers().GetItem(SoldierNames::Dervoli);
    second.Equip();
    EXPECT_TRUE(second.isEquipped());
    // No soldier has the id 10. The selection must then read as 1, an unlocked soldier, rather
    // than leave the second one equipped or nobody at all.
    player().selectedCharacter = 10;
    EXPECT_FALSE(second.isEquipped());
    EXPECT_EQ(player().selectedCharacter(), 1);
    EXPECT_FALSE(soldiers().equippedCharacter().isLocked());
    EXPECT_EQ(second.parts(), 4);
    EXPECT_EQ(soldiers().GetItem(SoldierNames::MainChar04)->parts(), 20);
}

TEST_F(CommandersTest, OnlyInvadersHaveNames) {
    const SoldierEntity& invader = *soldiers().GetInvader(InvadeType::HandGunner);
    EXPECT_EQ(invader.localId, 57);
    EXPECT_EQ(invader.uiName() + ", " + invader.uiTitle(), "Cobra, The Fastest Hand");
    EXPECT_EQ(invader.gamePath(), "Soldiers/Game/IVHandGunner");
    // Cut to eight bits, 257 would become 1 and find the first soldier. An unknown invader has to
    // give null instead.
    EXPECT_EQ(soldiers().GetInvader(InvadeType{207}), nullptr) << "257 is not 1";
    EXPECT_EQ(soldiers().GetItem(SoldierNames::Tolvaren)->uiName(), "");
}

// The opponent's rank counts within a band around the player's: 60 against 10 counts as 15, and 20
// against 60 counts as 50. In the second row 1,671.4 * 0.875 = 1,462.5 stays inside the band. With
// equal settings both sides fight at the lower of the two ranks.
TEST_F(CommandersTest, TheOpponentsHealthStaysNearThePlayersRank) {
    const struct {
        int ownRank;
        uint8_t rank;
        bool equalSettings;
        float own, opponents;
    } cases[] = {
        {10, 0, false, HealthAt(10), HealthAt(0)},            // half of the player's health would be less
        {20, 30, false, HealthAt(20), HealthAt(30) * 0.875f}, // below rank 40 the opponent gets only a part of it
        {10, 60, false, HealthAt(10), HealthAt(15)},
        {60, 20, false, HealthAt(60), HealthAt(50)},
        {70, 70, false, HealthAt(70), HealthAt(70)},
        {25, 20, true, HealthAt(20), HealthAt(20)},
        {20, 60, true, HealthAt(20), HealthAt(20)},
    };
    for (const auto& each : cases) {
        SetRank(each.ownRank);
        player().rank = static_cast<uint8_t>(each.ownRank);
        MeetOpponent(each.rank);
        BattleManager::equalSettings = each.equalSettings;
        SCOPED_TRACE(std::to_string(each.ownRank) + " against " + std::to_string(each.rank));
        EXPECT_NEAR(commander().playerHealth(), each.own, 0.01);
        EXPECT_NEAR(commander().opponentHealth(), each.opponents, 0.01);
        // The friend's health follows the met rank directly, in the rows with equal settings too.
        EXPECT_NEAR(commander().coopFriendHealth(), HealthAt(each.rank), 0.01);
    }
}

TEST_F(CommandersTest, Soldier99IsTougherButTheBarEndsAtFull) {
    SetRank(35);
    // The bar measures the way from lowest to highest health, not the share of the maximum: (1,800
    // - 900) / 1,800 is 0.5, while 1,800 / 2,700 would be 0.67.
    EXPECT_NEAR(commander().healthFillAmount(), 0.5, 1e-5);
    soldiers().GetItem(SoldierNames::Ozbelin)->localId = 99;
    player().selectedCharacter = 99;
    SetRank(70);
    // Soldier 99 has a tenth more, 2,700 * 1.1. That would fill the bar to 1.15, so the fill has
    // to be limited to 1.
    EXPECT_NEAR(commander().playerHealth(), 2'970, 0.01);
    EXPECT_EQ(commander().healthFillAmount(), 1);
}

TEST_F(CommandersTest, HealthInMissionsChangesEvenlyFromRowToRow) {
    for (const Engine::Curve& factor : commander().healthInMission) {
        const std::vector<Engine::CurveKey>& rows = factor.keys();
        // With a single row the loop below would compare nothing and the test would pass without
        // checking.
        ASSERT_GT(rows.size(), 1u);
        for (size_t i = 1; i < rows.size(); ++i) {
            const auto& [from, to] = std::pair{rows[i - 1], rows[i]};
            // A quarter of the way is tested because an eased curve also passes through the middle
            // of a straight line. At a quarter, one with flat ends would give about 0.16 of the
            // step instead of 0.25.
            EXPECT_NEAR(factor.at(std::lerp(from.time, to.time, 0.25f)), std::lerp(from.value, to.value, 0.25f), 1e-4)
                << "after rank " << from.time;
        }
    }
}

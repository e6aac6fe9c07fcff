// Tests the health and armour of commanders and units.
#include "game/battle/flow/cards/TimedCards.h"
#include "game/database/army/PlayerEntity.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using Olvex::Framework::Health;

namespace {

// Measures one blow at a time: TollOf resets a victim's health, strikes once and returns the
// health lost together with the experience the player gained by it. The tests vary the victim, the
// source, the bone and the state of the battle around that call. Two of them also set rank, mode
// or health power before the commander is made and then read his health.
class ActorHealthTest : public Directed {
protected:
    // The health lost by the victim, and the experience gained by the player.
    using Toll = std::pair<float, int>;
    static Toll TollOf(Actor& victim, const Blow& blow, float health = 100) {
        victim.health()->Reset(health, 100);
        const int64_t xp = player().xp();
        Strike(victim, blow);
        return {health - victim.health()->currentHealth(), static_cast<int>(player().xp() - xp)};
    }
};

} // namespace

TEST_F(ActorHealthTest, WhatTheOtherSidesUnitsLoseIsExperience) {
    Actor& his = AddUnit(Gunner, false);
    // Experience comes in whole points, so 12.75 of lost health pays 12.
    EXPECT_EQ(TollOf(his, {12.75f}), Toll(12.75f, 12));
    // Only health that was there counts: a blow of 80 against 50 costs 50 and pays 50.
    EXPECT_EQ(TollOf(his, {80}, 50), Toll(50, 50));
    EXPECT_EQ(TollOf(AddUnit(Gunner, true), {10, HitSource::Enemy}), Toll(10, 0));
}

TEST_F(ActorHealthTest, WhatIsDealtAfterTheBattleIsExperienceToo) {
    Fight();
    Actor& unit = AddUnit(Gunner, false);
    opponent->health()->Kill();
    ASSERT_FALSE(BattleManager::battleEnable);
    EXPECT_EQ(TollOf(unit, {10}), Toll(10, 10));
}

// Whatever is set for the time of a hit must not outlast it.
TEST_F(ActorHealthTest, AListenerThatFailsDuringAHitLeavesTheVictimMortal) {
    struct Failing : Engine::Component {
        void Fail(const Vector3&, float, Olvex::Framework::HitEventArgs&) { throw Engine::InvalidOperation("test"); }
    };
    OpenForHandlers();
    BeHost(GameMode::FriendBattle);
    hero->Find<HumanHealth>()->spongeChance = 0.001f;
    for (Actor* victim : {static_cast<Actor*>(hero.get()), static_cast<Actor*>(&AddUnit(Gunner, false))}) {
        Health& health = *victim->health();
        auto& failing = Object::Make().Add<Failing>();
        health.damage.Add(&failing, &Failing::Fail);
        EXPECT_THROW(Strike(*victim, {10}), Engine::InvalidOperation);
        // The listener goes before the kill below, so that its exception cannot disturb the last
        // checks.
        failing.object().Destroy();
        Pass(0.1);
        EXPECT_EQ(health.minHealth(), 0);
        health.Reset(1);
        health.Kill();
        EXPECT_TRUE(victim->isDead());
    }
}

TEST_F(ActorHealthTest, HeadsUpCountsOnThePlayersHeadshotsAndOnAllOfTheOpponents) {
    using enum HitSource;
    struct Case {
        bool playersCard;
        HitSource source;
        HitBone bone;
        float lost;
    };
    // The card adds half to a blow of 10. The player's needs a hit to the head from his own side,
    // the opponent's works on a foot too, and a hit by the environment gains nothing.
    const Case cases[] = {
        {true, Player, HitBone::Head, 15},       {true, PlayerFriend, HitBone::Head, 15},
        {true, Player, HitBone::Neck, 10},       {true, Enemy, HitBone::Head, 10},
        {false, Player, HitBone::Head, 10},      {false, EnemyFriend, HitBone::LeftFoot, 15},
        {false, Environment, HitBone::Head, 10},
    };
    Actor& unit = AddUnit(Gunner, false);
    for (const Case& c : cases) {
        HeadsUp::Cast(c.playersCard, 1);
        EXPECT_EQ(TollOf(unit, {10, c.source, HitType::Bullet, c.bone}).first, c.lost) << &c - cases;
        // Outlasts the card, which was cast for one second, so that the cases don't add up.
        Pass(2);
    }
}

TEST_F(ActorHealthTest, ACommanderLosesAQuarterAtMostAndASpongeNothing) {
    OpenForHandlers();
    // The limit is a quarter of the maximum of 100, as a quarter of the 90 left would be 22.5. The
    // experience still counts the whole blow of 60.
    EXPECT_EQ(TollOf(*opponent, {60}, 90), Toll(25, 60));
    opponent->Find<HumanHealth>()->spongeChance = 1;
    EXPECT_EQ(TollOf(*opponent, {60}), Toll(0, 0));
}

TEST_F(ActorHealthTest, TheCommanderHasMoreHealthInLateSoloMissionsAlone) {
    const auto shareAt = [this](int rank, GameMode mode) {
        SetRank(rank);
        BeHost(mode);
        BattleManager::dailyMission = std::make_shared<DailyMissionData::Mission>();
        // Rank, mode and mission are set before the commander is added, so that he is made under
        // them.
        AddPlayer();
        Pass(0.1);
        return hero->health()->maxHealth / PlayerEntity::instance()->playerHealth();
    };
    EXPECT_LE(shareAt(10, GameMode::SoloDaily), 1);
    EXPECT_GT(shareAt(60, GameMode::SoloDaily), 1.2f);
    EXPECT_FLOAT_EQ(shareAt(60, GameMode::RankedBattle), 1);
    EXPECT_FLOAT_EQ(shareAt(60, GameMode::CoopDaily), 1) << "the other device counts on his rank";
}

TEST_F(ActorHealthTest, ThePlayersCommanderHasHisRankAndHisPowerBand) {
    SetRank(30);
    profile().AddHealthPower(1, 20);
    OpenForHandlers();
    EXPECT_FLOAT_EQ(hero->health()->currentHealth(), PlayerEntity::instance()->playerHealth() * 1.2f);
    EXPECT_FLOAT_EQ(hero->smartFactor, 0.5f);

    const float chest = hero->GetTargetPosition(HitBone::Chest).y;
    const float neck = hero->GetTargetPosition(HitBone::Neck).y;
    EXPECT_TRUE(chest < neck && neck < hero->GetTargetPosition(HitBone::Head).y) << neck;

    // Winning shields the commander himself, whereas a unit can still be hurt after the battle.
    opponent->health()->Kill();
    EXPECT_EQ(TollOf(*hero, {10, HitSource::EnemyFriend}).first, 0) << "he has won";
}

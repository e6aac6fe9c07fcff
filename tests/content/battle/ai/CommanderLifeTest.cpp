// Tests the computer's commander through a whole battle: his skill, his cards, and buddies, invaders and partners.
#include <set>

#include "game/battle/ai/commanders/BuddyController.h"
#include "game/battle/ai/commanders/CoopFriendController.h"
#include "game/battle/ai/commanders/InvaderController.h"
#include "game/battle/ai/commanders/OpponentWarcardPlayer.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/database/army/PlayerEntity.h"
#include "game/state/player/WarcardDeckData.h"
#include "tests/content/battle/ai/Duel.h"

using namespace Duelling;

namespace {

// Follows commanders through whole battles and checks their skill, health, weapons, covers and
// cards. Chronicle turns game events into a line of news and a list of card times, which the tests
// compare afterwards. The fixture's helpers add a buddy, an invader or a short-lived opponent.
// They draw on the shared records, so a test sets rank, weapons and game mode before it creates
// the commander.
class Chronicle : public Engine::Component {
public:
    std::string news;
    std::vector<float> cardTimes;

    void Created() override {
        GameEvents::opponentKilled.Add(this, &Chronicle::OnOpponentKilled);
        GameEvents::coopFriendKilled.Add(this, &Chronicle::OnFriendKilled);
        GameEvents::opponentHit.Add(this, &Chronicle::OnHit);
        GameEvents::warcardExecuted.Add(this, &Chronicle::OnCard);
    }

private:
    void OnOpponentKilled(OpponentController&) { news += "opponent killed; "; }
    void OnFriendKilled(CoopFriendController&) { news += "friend killed; "; }
    void OnHit(OpponentController&) { news += "hit; "; }
    void OnCard(WarcardEntity&, bool player) {
        // Keeps the time and not the kind, and leaves out the player's own cards.
        if (!player) cardTimes.push_back(Engine::Time::now());
    }
};

class CommanderLifeTest : public Duel {
protected:
    float SmartFactorOfANewOpponent() {
        Ref<OpponentController> added = &AddCommander<OpponentController>();
        // Gives the new commander a frame to set himself up before his factor is read. He is
        // destroyed afterwards, so that each call makes a fresh draw.
        Play(0.02f);
        const float factor = added->smartFactor();
        added->object().Destroy();
        return factor;
    }

    BuddyController& AddBuddy(const char* tag) {
        auto& buddy = AddCommander<BuddyController>(nullptr, tag);
        buddy.SetData(opponentRecord);
        Play(0.1f);
        return buddy;
    }

    InvaderController& AddInvader(float smartFactor) {
        Zub::Service::DivisionData division;
        player().squadId = division.playerSquad.squadId = "ours";
        division.playerSquad.xp = 100'000;
        division.playerSquad.invasion = {.invasionId = "raid",
                                         .invadeType = Zub::Service::InvadeType::Shotguner,
                                         .weaponType = opponentRecord->specialWeapon(),
                                         .hp = 5'000,
                                         .damage = 1'200,
                                         .smartFactor = smartFactor};
        // The squad has to be loaded before the invader is created, because he takes his health
        // and skill from its invasion.
        Load(squad(), division);
        BattleManager::gameMode = GameMode::Invasion;
        AddPlayer();
        auto& invader = AddCommander<InvaderController>([](InvaderController& added) { added.controllerId = 2; });
        Start();
        return invader;
    }

    // Created with the fixture, so it is listening before the test's first line. Each test gets
    // its own, with no news from another.
    Chronicle& chronicle = Object::Make("chronicle").Add<Chronicle>();
};

TEST_F(CommanderLifeTest, HisRankAndThePlayersRecordMakeHimSmart) {
    // Rank 30 is worth 0.5, and the player's extra is added to it: 0.5 + 0.25 = 0.75. Rank 24
    // gives 0.4 in the next test, so a rank is worth a sixtieth. Rank 70 would go beyond 1, and
    // the result stops there.
    for (const auto& [rank, extra, expected] :
         {std::tuple(0, 0.f, 0.f), {30, 0.f, 0.5f}, {30, 0.25f, 0.75f}, {70, 0.25f, 1.f}}) {
        opponentRecord->rank = static_cast<uint8_t>(rank);
        profile().extraSmartFactor = extra;
        EXPECT_FLOAT_EQ(SmartFactorOfANewOpponent(), expected) << rank;
    }
}

TEST_F(CommanderLifeTest, APlayerWhoWasAwayMeetsASmarterOneHalfOfTheTime) {
    opponentRecord->rank = 24;
    // Under two days away changes nothing. Four days can add 30 percent and twenty days 60, but
    // the plain 40 of rank 24 must turn up as well.
    for (const auto& [days, expected] : {std::pair(1.9, std::set{40}), {4, {40, 70}}, {20, {40, 100}}}) {
        profile().lastUpdateActivityTimeL = InHours(-24 * days);
        std::set<int> percents;
        // Rounding to whole percents lets the set compare exactly. With even chances, twelve
        // opponents miss one of the two values once in about 2,000 runs.
        for (int i = 0; i < 12; ++i) percents.insert(static_cast<int>(std::lround(SmartFactorOfANewOpponent() * 100)));
        EXPECT_EQ(percents, expected) << days;
    }
}

TEST_F(CommanderLifeTest, HeWaitsForTheBattleThenKillsAPlayerWhoStandsUp) {
    AddPlayer();
    opponent = &AddCommander<OpponentController>([](OpponentController& added) { added.controllerId = 2; });
    // The battle hasn't started, so he must neither rise nor leave his first cover.
    EXPECT_FALSE(Within(6, [&] { return opponent->walker().input().isAim(); }));
    EXPECT_EQ(opponent->walker().currentCover(), far.start.get());
    EXPECT_EQ(opponent->health()->currentHealth(), PlayerEntity::instance()->opponentHealth());
    EXPECT_EQ(Glance::WeaponOf(opponent.get())->object().tag(), "Opponent");

    Start();
    PlayerAimsWith(WeaponClassType::Primary);
    ASSERT_TRUE(Within(90, [&] { return hero->isDead(); }));
    // Once the player is dead, the winner can't be hurt any more.
    EXPECT_TRUE(opponent->health()->invincible);
}

TEST_F(CommanderLifeTest, HeMovesOnFromEveryCoverAndNeverStopsFighting) {
    opponentRecord->rank = 60;
    Open();
    // Keeps the battle going for all twelve rounds. Hits are still counted, and the loop relies on
    // that.
    hero->health()->invincible = true;
    PlayerAimsWith(WeaponClassType::Primary);
    for (int round = 0; round < 12; ++round) { // long enough to use up his ammunition
        const Cover* cover = opponent->walker().currentCover();
        const int hits = hero->health()->hitCount();
        ASSERT_TRUE(Within(30, [&] { return opponent->walker().currentCover() != cover; })) << round;
        ASSERT_TRUE(Within(30, [&] { return hero->health()->hitCount() > hits; })) << round;
    }
}

TEST_F(CommanderLifeTest, TheEndOfTheBattleStopsHisWeapon) {
    Arm(*opponentRecord, WeaponType::Shotgun, WeaponType::RocketLauncher);
    Open();
    const GameWeapon& rifle = *Glance::WeaponOf(opponent.get(), WeaponClassType::Primary);
    // Waits for a burst, so that the battle ends while his finger is on the trigger.
    ASSERT_TRUE(Within(30, [&] { return rifle.isFiring(); }));
    BattleManager::battleEnable = false;
    // Leaves a moment for the weapon to stop. The rounds are counted only after it.
    Play(0.1f);
    const int rounds = rifle.selectedProjectile().totalAmmo();
    Play(5);
    EXPECT_EQ(rifle.selectedProjectile().totalAmmo(), rounds);
}

TEST_F(CommanderLifeTest, AFriendsCommanderOnlyFollowsHisInput) {
    BattleManager::gameMode = GameMode::FriendBattle;
    Open();
    WalkerInput& input = opponent->walker().input();
    // For 20 seconds he neither aims nor picks another goal by himself.
    EXPECT_FALSE(Within(20, [&] { return input.isAim() || input.changeCover() != far.start.get(); }));

    input.setSelectedWeapon(WeaponClassType::Special);
    EXPECT_TRUE(Glance::Is(Glance::WeaponOf(opponent.get()), WeaponType::SniperRifle));
    // The flag names the side that is disarmed. True means the player's, so this opponent keeps
    // his rifle until the call with false.
    GameEvents::RaiseDisarm(true);
    EXPECT_TRUE(Glance::Is(Glance::WeaponOf(opponent.get()), WeaponType::SniperRifle));
    GameEvents::RaiseDisarm(false);
    EXPECT_TRUE(Glance::Is(Glance::WeaponOf(opponent.get()), WeaponType::Handgun));

    Hit(*opponent);
    opponent->health()->Kill();
    EXPECT_EQ(chronicle.news, "hit; opponent killed; ");
}

TEST_F(CommanderLifeTest, ABuddyFightsForTheSideOfHisTagAndDiesUnmourned) {
    OpenForHandlers();
    for (const bool player : {true, false}) {
        BuddyController& buddy = AddBuddy(player ? "Player" : "Opponent");
        const Cover* entry = (player ? near : far).entry.get();
        // A buddy gets three tenths of the commander's full health: 300 if that were 1,000.
        EXPECT_FLOAT_EQ(buddy.health()->currentHealth(), opponent->health()->maxHealth * 0.3f);
        EXPECT_LT(Vector3::Distance(buddy.place().position(), entry->place().position()), 2);

        ASSERT_TRUE(Within(30, [&] { return buddy.walker().input().isAim(); }));
        EXPECT_EQ(buddy.target(), player ? static_cast<Actor*>(opponent.get()) : hero.get());

        // Without his behaviour he stays where the next line puts him, and NeedFireTarget is asked
        // about that cover alone.
        buddy.setBehavior(nullptr);
        buddy.walker().setCurrentCover(buddy.startCover());
        EXPECT_EQ(buddy.NeedFireTarget(), !player) << "the player's never fires from where he enters";
        buddy.health()->Kill();
    }
    // Hits may be in the news, so it is searched for deaths instead of being compared with an
    // empty text.
    EXPECT_EQ(chronicle.news.find("killed"), std::string::npos);
}

TEST_F(CommanderLifeTest, AnInvaderBringsWhatTheInvasionGivesAndWaitsForHisCue) {
    Arm(*opponentRecord, WeaponType::Shotgun, WeaponType::Grenade);
    InvaderController& invader = AddInvader(0.1f);
    // At rank 1 the expected factor would be almost nothing, and the next check would say little
    // about the squad's rank.
    ASSERT_GT(squad().rank(), 1);
    EXPECT_FLOAT_EQ(invader.smartFactor(), 0.2f * static_cast<float>(squad().rank()) / 70);
    // The damage already done to him is taken off: 5,000 - 1,200 leaves 3,800, while his maximum
    // stays at 5,000.
    EXPECT_EQ(std::pair(invader.health()->currentHealth(), invader.health()->maxHealth), std::pair(3'800.f, 5'000.f));
    // The battle has started, but he waits at the entry until invaderEnable is set.
    EXPECT_FALSE(Within(5, [&] { return invader.walker().currentCover() != far.entry.get(); }));

    InvasionManager::invaderEnable = true;
    EXPECT_TRUE(Within(0.5f, [&] { return invader.walker().currentCover() == far.left.get(); }));
    ASSERT_TRUE(Within(10, [&] { return invader.walker().input().isFiring(); }));
    EXPECT_TRUE(Glance::Is(Glance::WeaponOf(&invader), WeaponType::Shotgun));
    EXPECT_TRUE(Within(25, [&] { return invader.walker().currentCover() == far.ahead.get(); })) << "he closes in";

    invader.health()->Kill();
    EXPECT_EQ(chronicle.news, "opponent killed; ");
}

TEST_F(CommanderLifeTest, ThePartnerOfAMissionSharesThePlayersFate) {
    BattleManager::gameMode = GameMode::CoopDaily;
    AddPlayer();
    auto& partner = AddCommander<CoopFriendController>();
    Start();
    EXPECT_EQ(partner.walker().currentCover(), near.right.get());
    EXPECT_EQ(partner.health()->currentHealth(), PlayerEntity::instance()->coopFriendHealth());

    GameEvents::RaiseDisarm(false);
    EXPECT_TRUE(Glance::Is(Glance::WeaponOf(&partner), WeaponType::AssaultRifle));
    GameEvents::RaiseDisarm(true);
    EXPECT_TRUE(Glance::Is(Glance::WeaponOf(&partner), WeaponType::Handgun));

    hero->health()->Kill();
    EXPECT_TRUE(partner.health()->invincible);
    // Kill works on him in spite of his being invincible, which stops ordinary harm.
    partner.health()->Kill();
    EXPECT_EQ(chronicle.news, "friend killed; ");

    BattleManager::playerId = 2; // on the other device the two have swapped places
    EXPECT_EQ(partner.startCover(), near.start.get());
}

TEST_F(CommanderLifeTest, HePlaysEachKindOfCardOnceAndOnlyInTheBattle) {
    constexpr uint8_t Unknown = 250;
    const auto idOf = [](WarcardNames card) { return static_cast<uint8_t>(card); };
    opponentRecord->warcardDeck = WarcardDeckData::CreateWarcardDeckData();
    // Two real cards with an empty slot and an unknown id between them. Neither of those may be
    // played or hold up the card behind.
    opponentRecord->warcardDeck()->warcards =
        std::vector{idOf(WarcardNames::TriggerHappy), uint8_t{0}, Unknown, idOf(WarcardNames::HeadsUp)};
    Object::Make("cards").Add<OpponentWarcardPlayer>();
    // The battle is enabled but its start hasn't been announced. That alone must not bring out a
    // card, even in a minute.
    BattleManager::battleEnable = true;
    NewPlayer::Play(60);
    EXPECT_TRUE(chronicle.cardTimes.empty());

    const float start = Engine::Time::now();
    GameEvents::RaiseBattleStarted();
    NewPlayer::Play(900);
    ASSERT_EQ(chronicle.cardTimes.size(), 2u);
    EXPECT_GE(chronicle.cardTimes[0] - start, 20);
    EXPECT_GE(chronicle.cardTimes[1] - chronicle.cardTimes[0], 20);
    // A played card leaves a 0 in its slot. The unknown id stays, and the deck keeps its length.
    EXPECT_EQ(opponentRecord->warcardDeck()->warcards(), (std::vector<uint8_t>{0, 0, Unknown, 0}));
}

} // namespace
